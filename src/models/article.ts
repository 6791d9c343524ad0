/** Ids of texts that pages link to. Articles, official texts and rules are numbered separately. */

export const ArticleId = {
  UserAgreement: 1,
  JobGuide: 20,
  Disclaimer: 22,
  Refunds: 23,
  SitterRefunds: 33,
  Payment: 36,
  Fraud: 37,
} as const

/** Ids of article categories. */
export const ArticleParent = { Help: 1, Fraud: 110 } as const

export const OfficialId = {
  ServiceAgreement: 29,
  BookingNotes: 30,
  IdentityAgreement: 31,
  PaymentAgreement: 32,
  JobAgreement: 33,
  ServiceQuestions: 34,
  JobSteps: 35,
  Privacy: 37,
  LogOff: 41,
  TransportQuestions: 42,
  LogOffNotes: 43,
} as const

/** Ids of rules. The rules for states of disputes and points refunds are defined with those states. */
export const RuleId = {
  Refunds: 9,
  Withdrawal: 11,
  Promotion: 12,
  SitterRefunds: 19,
  Safety: 33,
  PointsRefunds: 35,
  Lottery: 39,
} as const
