/** A points task that the user has received. */
export interface PointsTaskRecord {
  id: number
  /** The task that it belongs to. */
  task_id: number
}
