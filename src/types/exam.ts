import { list, needed, number, optional, record, text, type Read, type Reader } from './reader'

/** 0 one choice, 1 several choices, 2 a text. */
type QuestionKind = 0 | 1 | 2

export const ExamQuestion = record({
  id: needed(number),
  name: text,
  typestatus: number as Reader<QuestionKind>,
  option: list(record({ id: needed(number), name: text })),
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
