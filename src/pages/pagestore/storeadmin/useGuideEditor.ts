import type { GuideItem, NewGuideItem } from '@contract/guides'
import { computed, ref } from 'vue'
import { busy, confirmed } from '@/common/feedback'
import { tell } from '@/common/gate'
import { useLoad } from '@/common/loads'
import type { Answer } from '@/common/req/answer'
import { post, save } from '@/common/req/network'

/** Sections that lead to what stands elsewhere: materials and courses. */
export const MATERIALS = 4
export const COURSES = 6

/** The guide of a service, or of a template of the directory, and what changes it. */
export function useGuideEditor() {
  const name = ref('')
  let product_id = 0
  let template = false

  const ask = (forSave = false) => post('/api/mch/user/getTaskGuide', template ? { id: '', template_id: product_id } : { product_id }, forSave)
  const guide = useLoad(() => ask())
  const sections = computed(() => guide.data.value?.item_data ?? [])
  const current = ref(0)
  /** A guide can come back with fewer sections than there were. */
  const tab = computed(() => current.value < sections.value.length ? current.value : 0)
  const section = computed(() => sections.value.length ? sections.value[tab.value] : undefined)
  const linked = computed(() => [MATERIALS, COURSES].includes(section.value?.type ?? 0))

  function open(query: Record<string, string | undefined> = {}) {
    product_id = Number(query.product_id)
    name.value = query.name ?? ''
    template = !!query.showId
  }

  /** Shows the guide as it is after a change that worked. */
  async function changed(answer: Answer<unknown>) {
    if (answer.ok) await guide.load()
    else tell(answer)
    return answer.ok
  }

  /** Completes with whether the guide has the new entry. */
  async function add(info: Pick<NewGuideItem, 'name' | 'content'> & Partial<NewGuideItem>) {
    const item_info = { type: section.value?.type ?? 1, at_day: '', ...info }
    return changed(await busy('加载中...', () => template && !item_info.link_id
      ? save('/api/mch/mchStore/addMchTemplateItem', { temp_id: product_id, item_info })
      : save('/api/mch/mchStore/addProductItem', { product_id, product_name: name.value, item_info })))
  }

  async function switchCourse({ id: item_id }: GuideItem, course: { id: number, content?: string }) {
    return changed(await busy('', () => save('/api/mch/user/submitCustomItem', { item_id, content: course.content ?? '', link_id: course.id })))
  }

  async function delProject({ id: item_id }: GuideItem) {
    if (await confirmed('是否解除该绑定')) await changed(await busy('加载中...', () => save('/api/mch/mchStore/delProductItem', { item_id, product_id })))
  }

  return { name, guide, sections, current, tab, section, linked, open, ask, add, switchCourse, delProject }
}
