/** Jobs for which users can apply on the platform. */

export const jobTitles: Record<number, string> = { 1: '宠托师', 2: '宠美师', 3: '训宠师', 4: '宠医师', 5: '清洁师' }

/** Returns the id of the exam for a job. */
export const examPaper = (jobid: number) => (jobid === 1 ? 28 : 29)

/** The minimum score to pass an exam. */
export const PASSING_SCORE = 70
