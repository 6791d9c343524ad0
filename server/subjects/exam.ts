/*
 * Runs the written exam: it sends the questions without marking the right options, grades the
 * submitted answers and reports the result. Ids of questions and options are computed from the
 * paper and their positions, so the question list and the grading reach the same numbers without
 * storing them. Submitting saves the score, the count of right answers and the time taken. The
 * result page works out the other figures from that sheet and the paper, and refuses a user who
 * has no sheet yet.
 */
import { LONGEST_TEXT } from '../../src/common/limits'
import { formattimes } from '../../src/common/time'
import { PASSING_SCORE } from '../../src/models/jobs'
import { QuestionKind, type ExamQuestion, type ExamResult } from '../../src/types/exam'
import { nextId, ownRecord, refuse, MessageOnly, type Input } from '../base/call'
import { now } from '../base/time'
import type { Routes } from '../records/call'
import { newestSheet, sheets } from '../records/exam'
import { papers, type Paper, type PaperQuestion } from '../seeds/exam'

const findPaper = (id: number) => papers.find((paper) => paper.id === id) ?? refuse('试卷不存在')

const isRight = (option: string) => option.startsWith('*')
/**
 * On paper 3 the second question gets 3 * 100 + 1 + 1 = 302, and its third option 302 * 10 + 2 + 1
 * = 3023. Ids stay distinct up to 100 questions a paper and ten options a question. Moving a
 * question or an option changes its id.
 */
const questionId = (paper: Paper, at: number) => paper.id * 100 + at + 1
const optionId = (question: number, at: number) => question * 10 + at + 1

/**
 * The kind follows from the options: none means a text answer, and more than one marked with an
 * asterisk means multiple choice.
 */
function kindOf({ options }: PaperQuestion): QuestionKind {
  if (!options) return QuestionKind.Text
  return options.filter(isRight).length > 1 ? QuestionKind.Multiple : QuestionKind.Single
}

const examQuestions = (paper: Paper): ExamQuestion[] =>
  paper.questions.map((question, at) => {
    const id = questionId(paper, at)
    const option = (question.options ?? []).map((name, place) => ({
      id: String(optionId(id, place)),
      name: name.replace(/^\*/, ''),
    }))
    return { id, name: question.name, typestatus: kindOf(question), option, opimages: question.picture }
  })

/**
 * Returns 1 for a right answer, 0.5 if only some of the right options and no wrong ones are ticked, and 0 otherwise.
 */
function gradeAnswer({ options, text }: PaperQuestion, id: number, answer: string): number {
  // A text answer is tested against the question's pattern, and without a pattern it earns
  // nothing.
  if (!options) return text?.test(answer) ? 1 : 0
  // Empty parts are dropped before the conversion, as they would become 0, and the set ignores
  // repeated ids.
  const chosenOptions = new Set(answer.split(',').filter(Boolean).map(Number))
  const right = options.flatMap((option, at) => (isRight(option) ? [optionId(id, at)] : []))
  const hits = right.filter((option) => chosenOptions.has(option)).length
  // Fewer hits than ticks means that a wrong option was ticked. If 3021 and 3023 are right,
  // ticking 3021 alone earns 0.5, but 3021 and 3022 give one hit for two ticks and earn 0.
  if (!hits || hits < chosenOptions.size) return 0
  return hits === right.length ? 1 : 0.5
}

function gradePaper(paper: Paper, answers: Input) {
  let score = 0
  let rightnum = 0
  paper.questions.forEach((question, at) => {
    const id = questionId(paper, at)
    const share = gradeAnswer(question, id, answers.text(String(id), LONGEST_TEXT))
    if (share === 1) rightnum++
    // A half share counts only on papers that allow it: a question worth 4 points then adds 2. It
    // does not raise `rightnum`.
    if (share === 1 || paper.hasPartPoints) score += share * paper.points[kindOf(question)]
  })
  return { score, rightnum }
}

function comment(score: number): string {
  if (score >= 90) return '非常出色！您对宠物照护和服务规范都很熟悉。'
  return score >= PASSING_SCORE
    ? '考试合格，继续保持细心和耐心。'
    : '这次没有合格。如果审核没有通过，复习服务规范后可以再考一次。'
}

export const routes: Routes = {
  'GET /qts/Common/qtsBegin': ({ input, user: _ }) => examQuestions(findPaper(input.number('id'))),

  'GET /qts/Common/qtsResult': ({ input, user }) => {
    const paper = findPaper(input.number('id'))
    const answers = input.record('data') ?? refuse('答卷不完整，请重新提交')
    // The start time comes from the request and may lie ahead of this clock, so a negative
    // duration becomes 0.
    const seconds = Math.max(0, now() - input.number('starttime'))
    const id = nextId()
    sheets().unshift({ id, user_id: user.id, paper: paper.id, seconds, ...gradePaper(paper, answers) })
    return new MessageOnly('交卷成功')
  },

  'GET /qts/Common/resultData': ({ input, user }): ExamResult => {
    const paper = findPaper(input.number('id'))
    const sheet = input.text('answer_id')
      ? ownRecord(sheets(), input.number('answer_id'), user)
      : (newestSheet(user, paper.id) ?? refuse('您还没有参加考试'))
    // Half-right answers count among the errors here. With 7 of 9 right, `errornum` is 2 and the
    // rate is 78%.
    const allnum = paper.questions.length
    const [singlescore, mulitscore, replyscore] = paper.points
    return {
      results: {
        nickname: user.nickname,
        qtsname: paper.title,
        score: sheet.score,
        allnum,
        scoreall: paper.questions.reduce((total, question) => total + paper.points[kindOf(question)], 0),
        pingyucontent: comment(sheet.score),
        rightnum: sheet.rightnum,
        errornum: allnum - sheet.rightnum,
        zhengquelu: `${Math.round((sheet.rightnum / allnum) * 100)}%`,
        time: formattimes(sheet.seconds * 1000),
      },
      qtsdata: { scorestatus: 1, singlescore, mulitscore, replyscore, mulitpartscore: paper.hasPartPoints ? 0 : 1 },
    }
  },
}
