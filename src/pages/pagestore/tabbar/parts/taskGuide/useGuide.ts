import type { GuideTemplateNode } from '@contract/guides'
import type { StaffTask } from '@contract/tasks'
import { computed, ref } from 'vue'
import { useLoad } from '@/common/loads'
import { post } from '@/common/req/network'
import { askPage, openPage } from '@/common/routes'
import { guideTabs } from '@/rules/guideTabs'

/** What opened the page: a task, a guide of the directory, or only the id of a guide. */
export type Opened = Partial<StaffTask> & { t_id?: number }

/** How a task is done. Another guide can be chosen for it. */
export function useGuide() {
  const task = ref<Opened>({})
  const template_id = ref<number | null>(null)
  const template_name = ref('')
  const current = ref(0)

  /** Brings the guide that is chosen now, whatever is chosen later. */
  const ask = computed(() => {
    const chosen = { id: task.value.t_id, template_id: template_id.value }
    return (forSave = false) => post('/api/mch/user/getTaskGuide', chosen, forSave)
  })
  const { data: guide, problem, load } = useLoad(() => ask.value())

  const parts = computed(() => guideTabs(guide.value?.item_data ?? [], task.value.task_key))
  /** Another guide may have fewer tabs. */
  const tab = computed(() => current.value < parts.value.length ? current.value : 0)

  function open(data = '{}') {
    task.value = JSON.parse(data) ?? {}
    template_id.value = task.value.template_id ?? null
  }

  async function more() {
    const picked = await askPage<GuideTemplateNode>('/pages/pagestore/tabbar/studyList', { data: task.value.t_id ?? '' })
    if (!picked) return
    template_id.value = picked.id
    template_name.value = picked.name
    await load()
  }

  /** Of the guide that shows. */
  const name = computed(() => template_name.value || task.value.name || task.value.task_title)
  const edit = () => openPage('/pages/pagestore/storeadmin/editProject', { product_id: template_id.value ?? 0, name: name.value, showId: 1 })

  return { task, name, template_id, current, guide, problem, parts, tab, open, ask, load, more, edit }
}
