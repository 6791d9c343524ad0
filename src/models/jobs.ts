/** Jobs that a user can take up on the platform. */

export const jobTitles: Record<number, string> = { 1: '宠托师', 2: '宠美师', 3: '训宠师', 4: '宠医师', 5: '清洁师' }

/** The id of the exam that comes before an application. */
export const examPaper = (jobid: number) => (jobid === 1 ? 28 : 29)

/** The score from which an exam needn't be taken again. */
export const PASSING_SCORE = 70
