import { list, needed, number, optional, record, text, type Read, type Reader } from './reader'

/** Questions with one right choice, with several, and with a text as the answer. */
export const QuestionKind = { Single: 0, Multiple: 1, Text: 2 } as const
export type QuestionKind = (typeof QuestionKind)[keyof typeof QuestionKind]

export const ExamQuestion = record({
  id: needed(number),
  name: text,
  typestatus: number as Reader<QuestionKind>,
  option: list(record({ id: needed(text), name: text })),
  /** Paths on the CDN. */
  opimages: optional(text),
  opvidefile: optional(text),
})
export interface ExamQuestion extends Read<typeof ExamQuestion> {}

/** A question with the candidate's answer: the ids of the choices, joined by ",", or a text. */
export interface AnsweredQuestion extends ExamQuestion {
  fldAnswer: string
}

/** The result of an exam, and the scores of its questions. */
export const ExamResult = record({
  results: needed(
    record({
      nickname: text,
      qtsname: text,
      score: needed(number),
      allnum: number,
      scoreall: number,
      pingyucontent: text,
      rightnum: number,
      errornum: number,
      /** Accuracy as a text. */
      zhengquelu: text,
      time: text,
    }),
  ),
  qtsdata: record({
    /** 1 if the candidate can see the score. */
    scorestatus: number,
    singlescore: number,
    mulitscore: number,
    replyscore: number,
    /** 1 if an answer with a missing choice scores 0. */
    mulitpartscore: number,
  }),
})
export interface ExamResult extends Read<typeof ExamResult> {}
