import { list, needed, number, optional, record, text, type Read, type Reader } from './reader'

/** How a question is answered: by one choice, by several, or by a text. */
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

/** A question with what the candidate has answered: a chosen id, several joined by ",", or a text. */
export interface AnsweredQuestion extends ExamQuestion {
  fldAnswer: string
}

/** A marked answer sheet, and how its paper is scored. */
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
    /** 1 when the score is shown. */
    scorestatus: number,
    singlescore: number,
    mulitscore: number,
    replyscore: number,
    /** 1: nothing for an answer that lacks a choice. */
    mulitpartscore: number,
  }),
})
export interface ExamResult extends Read<typeof ExamResult> {}
