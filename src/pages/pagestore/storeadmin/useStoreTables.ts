/*
 * Keeps the tables of a store, the suppliers and the form for a new table. The form holds only
 * ids; supplier and item are looked up from them in the loaded suppliers.
 */
import { computed, reactive } from 'vue'
import { busy, toast } from '@/common/feedback'
import { tell } from '@/common/gate'
import { useLoad } from '@/common/loads'
import { post, save } from '@/common/req/network'
import { useSubmit } from '@/common/submits'

/** The tables of a store, and a new one. What was typed for it stays for the next. */
export function useStoreTables(store: () => number) {
  const tables = useLoad(() => post('/api/crm/seckill/seckillList', { store_id: store() }))
  const suppliers = useLoad(() => post('/api/mch/brandShop/brandShowData', {}))
  const form = reactive({ title: '', start: '', end: '', ps_id: 0, condition_id: 0 })

  const supplier = computed(() => suppliers.data.value?.find(({ brand_id }) => brand_id === form.ps_id))
  const item = computed(() => supplier.value?.class_items.find(({ item_id }) => item_id === form.condition_id))

  /** Another supplier has other items. */
  function chooseSupplier(ps_id: number) {
    // An item belongs to one supplier, so a new supplier sets it back to 0, which gap reports as
    // missing. Tapping the same supplier again keeps the item.
    if (ps_id !== form.ps_id) Object.assign(form, { ps_id, condition_id: 0 })
  }

  // Gives the text for the first field that is missing, or '' when the form is complete. A title
  // of spaces counts as missing, as does an id of 0.
  function gap() {
    if (!form.title.trim()) return '请填写名字'
    if (!form.start) return '请填写开始时间'
    if (!form.end) return '请填写结束时间'
    if (!form.ps_id) return '请选择供应商'
    return form.condition_id ? '' : '请选择品相'
  }

  const { submit, pending } = useSubmit(async (done: () => void) => {
    const missing = gap()
    if (missing) {
      toast(missing)
      return
    }
    const answer = await busy('', () => save('/api/crm/seckill/addOrModify', { ...form, mch_store_id: store() }))
    if (!answer.ok) {
      tell(answer)
      return
    }
    toast('提交成功')
    // Called before the tables are read again, so the caller does not wait for them; a refused
    // save never gets here.
    done()
    await tables.load()
  })

  return { tables, suppliers, form, supplier, item, chooseSupplier, submit, pending }
}
