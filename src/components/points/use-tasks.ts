import { ref } from 'vue'
import { acceptTask, getTasks } from '@/api/points'
import { useEvent } from '@/common/events'
import { useAction } from '@/composables/use-action'
import { useLoad } from '@/composables/use-load'
import { address, open, trackTopPage } from '@/platform/pages'
import { storage } from '@/platform/storage'
import { loading, toast } from '@/platform/ui'
import { useUsertask } from '@/store/modules/usertask'
import { TaskState, type PointsTask, type PointsTasks } from '@/types/points'
import { number, read } from '@/types/reader'

/** The seconds that the online task requires the app to be in the foreground. */
const ONLINE_TIME = 60

const taskPages: Record<string, string> = {
  browseGood: '/pages/index',
  commentOrder: address('/pages/petservices/servicesorder/order', { ordertype: 'other', state: 0 }),
  completeAddres: '/pages/user/address/address',
  completePet: '/pages/user/pet/list',
  bindWeChat: '/pages/notice/wx-notice',
}

/** The points tasks with the actions of their buttons. `onPaid` is called whenever a task has earned its points. */
export function useTasks(onPaid: () => unknown) {
  const usertask = useUsertask()
  const isShareShow = ref(false)

  /** The task that was tapped last, until its record has loaded, and the task for which the user is sharing. */
  let tappedTask: { task: PointsTask; isOnTop: () => boolean } | undefined
  let sharedTask: PointsTask | undefined
  /** The one-time tasks that aren't done yet. */
  let unpaidIds: number[] = []

  const announcePoints = ({ integral }: PointsTask) => {
    toast(`任务完成 积分+${integral}`)
    void onPaid()
  }

  /** Loads the tasks. Also announces the points of one-time tasks, which may have been completed on another page. */
  async function load(): Promise<PointsTasks> {
    const response = await getTasks()
    const previousIds = unpaidIds
    unpaidIds = response.basis.filter(({ taskIsComplete }) => taskIsComplete !== TaskState.Done).map(({ id }) => id)
    response.basis.filter(({ id }) => previousIds.includes(id) && !unpaidIds.includes(id)).forEach(announcePoints)
    return response
  }
  const tasks = useLoad(load, { onShow: true })

  async function carryOut(task: PointsTask) {
    const { id, task_code } = task
    // A task without an open record is already completed.
    if (!usertask.tasklist.some(({ task_id }) => task_id === id)) return tasks.reload()
    const page = taskPages[task_code]
    if (page) return open(page)
    if (task_code === 'share') {
      sharedTask = task
      isShareShow.value = true
    } else if (task_code === 'browse') {
      const browsetime = read(number, storage.get('onlinetime')) ?? 0
      if (browsetime < ONLINE_TIME) return toast('时长不足，请继续完成任务')
      await usertask.taskcomplete({ id, task_code, browsetime })
      void onPaid()
      void tasks.reload()
    }
  }

  useEvent('tocomplete', () => {
    const { task, isOnTop } = tappedTask ?? {}
    tappedTask = undefined
    if (task && isOnTop?.()) void carryOut(task)
  })

  useEvent('updateintegrallist', () => {
    if (sharedTask) announcePoints(sharedTask)
    sharedTask = undefined
    void tasks.reload()
  })

  const [select] = useAction(async (task: PointsTask) => {
    if (task.taskIsComplete === TaskState.Done) return toast('该任务已完成')
    const isOnTop = trackTopPage()
    const endLoading = loading('请稍后')
    try {
      if (task.taskIsComplete === TaskState.Offered) {
        await acceptTask(task.id)
        toast('领取成功')
        void tasks.reload()
      }
      tappedTask = { task, isOnTop }
      await usertask.getlist(1)
    } finally {
      endLoading()
    }
  })

  async function completeShare() {
    if (sharedTask) await usertask.taskcomplete({ id: sharedTask.id, task_code: 'share', browsetime: 1 })
  }

  return { tasks, select, isShareShow, completeShare }
}
