/** 0 one choice, 1 several choices, 2 a text. */
type QuestionKind = 0 | 1 | 2

export interface ExamQuestion {
  id: number
  name: string
  typestatus: QuestionKind
  option: { id: number; name: string }[]
  /** Paths on the CDN. */
  opimages?: string
  opvidefile?: string
}

/** A question with what the candidate has answered: a chosen id, several joined by ",", or a text. */
export interface AnsweredQuestion extends ExamQuestion {
  fldAnswer: string
}

/** A marked answer sheet, and how its paper is scored. */
export interface ExamResult {
  results: {
    nickname: string
    qtsname: string
    score: number
    allnum: number
    scoreall: number
    pingyucontent?: string
    rightnum: number
    errornum: number
    /** Accuracy as a text. */
    zhengquelu: string
    time: string
  }
  qtsdata: {
    /** 1 when the score is shown. */
    scorestatus: number
    singlescore: number
    mulitscore: number
    replyscore: number
    /** 1: nothing for an answer that lacks a choice. */
    mulitpartscore: number
  }
}
