import { computed, reactive, ref } from 'vue'
import { useAction } from '@/composables/use-action'
import { modal, toast } from '@/platform/ui'

interface ManagedList {
  /** The entries loaded so far. */
  rows: () => readonly { id: number }[]
  remove: (ids: number[]) => Promise<unknown>
  restart: () => unknown
}

/** Adds a manage mode to the user's favourites or history, to select and delete entries. */
export function useManageMode({ rows, remove, restart }: ManagedList) {
  const showSet = ref(false)
  const delList = reactive(new Set<number>())

  const allsel = computed(() => rows().length > 0 && rows().every(({ id }) => delList.has(id)))

  function toggleMode() {
    showSet.value = !showSet.value
    delList.clear()
  }

  function toggle(id: number) {
    if (!delList.delete(id)) delList.add(id)
  }

  function toggleAll() {
    const chosen = allsel.value ? [] : rows()
    delList.clear()
    for (const { id } of chosen) delList.add(id)
  }

  /** Asks the user, sends the request and reloads the list. After a failure, the selection stays. */
  const [change] = useAction(async (question: string, send: () => Promise<unknown>) => {
    if (!(await modal({ content: question }))) return
    await send()
    delList.clear()
    restart()
    toast('删除成功')
  })

  const deleteChosen = () => change('是否删除所选收藏', () => remove([...delList]))

  return reactive({ showSet, delList, allsel, toggleMode, toggle, toggleAll, change, deleteChosen })
}

export type ManageMode = ReturnType<typeof useManageMode>
