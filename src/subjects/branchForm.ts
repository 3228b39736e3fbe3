/*
 * Drives the form of a store: it loads a record into flat fields, offers the map point and opening
 * hours as views of those fields, and sends the result. An id of 0 from `store` means a new store,
 * which is added; any other id takes the path of a change. Submitting goes through the caller's
 * check, the addresses of uploaded pictures and the position before the request, and the caller's
 * `saved` step follows only an accepted one.
 */
import type { BranchRecord } from '@contract/branches'
import type { Code } from '@contract/envelope'
import { computed, ref } from 'vue'
import { busy, toast } from '@/common/feedback'
import { tell } from '@/common/gate'
import { useLoad } from '@/common/loads'
import { ownShop } from '@/common/login'
import { pickPictures } from '@/common/picks'
import { ownSteps } from '@/common/onward'
import { act, commit, uploadStorePicture } from '@/common/req/action'
import { goBack } from '@/common/routes'
import { useSubmit } from '@/common/submits'
import { recordIn, useTouched } from '@/common/touched'
import { useUnsaved } from '@/common/unsaved'
import { sendAhead, withAddresses } from '@/common/uploads'
import { pointOf } from '@/rules/maps'

const EMPTY = {
  name: '', manager: '', manager_mobile: '', mobile: '', img: '', business_hours: '', business_status: '1' as Code | undefined,
  city_all: '', address: '', longitudeNum: '', latitudeNum: '', is_default: 0,
}

/** Where the wheels stand while the store has no hours. */
const LIKELY = ['12', '30', '0', '17', '30']

/**
 * Turns a record into the form's own shape. Only the first of the business hours is taken, and
 * empty parts of the region drop out before joining, so no stray dash is left.
 */
function formOf({ business_hours, business_status, sheng, shi, xian, longitude, latitude, name, manager, manager_mobile, mobile, img, address, is_default }: BranchRecord): typeof EMPTY {
  return {
    name, manager, manager_mobile, mobile, img, address, business_status,
    is_default: Number(is_default),
    business_hours: business_hours[0] ?? '',
    city_all: [sheng, shi, xian].filter(Boolean).join('-'),
    longitudeNum: longitude,
    latitudeNum: latitude,
  }
}

interface Ways {
  /** Why it cannot be saved yet. */
  fault?: (form: typeof EMPTY) => string
  /** What belongs to a store that was saved, before its form is left. */
  saved?: () => Promise<unknown>
  /** The form has no map. */
  mapless?: boolean
}

/** A new store, or with an id the one that is changed. */
export function useBranchForm(store: () => number, { fault, saved, mapless }: Ways = {}) {
  // A copy, so that typing into the form never alters EMPTY.
  const form = ref({ ...EMPTY })
  const own = () => ({ shop_id: ownShop() })

  const ask = () => act('mch/edit_store_page', { ...own(), id: store() })
  // The record asked for here passes through the same `formOf` as the one that fills the form, so
  // the two agree in fields and formats.
  const { filled, saveTouched } = useTouched(async () => recordIn(await ask(), ({ list }) => formOf(list)))

  const record = useLoad(
    () => busy('加载中...', ask),
    ({ list }) => {
      form.value = formOf(list)
      filled(form.value)
      // `begin` is declared at the end of this function, so it can be called only once the setup
      // has run through.
      begin()
    },
  )

  /** Where the store stands on the map: "longitude,latitude". */
  const point = computed({
    get: () => pointOf(`${form.value.longitudeNum},${form.value.latitudeNum}`) ? `${form.value.longitudeNum},${form.value.latitudeNum}` : '',
    // Expects both numbers with a comma between them; "120.1,30.2" sets the longitude to 120.1 and
    // the latitude to 30.2.
    set: text => [form.value.longitudeNum, form.value.latitudeNum] = text.split(','),
  })

  /** Opening and closing time, as the wheels hold them. */
  const time = computed(() => {
    // "09:00~18:30" gives 09, 00, 0, 18, 30, with a fixed 0 between the two times. Text in another
    // form, such as an hour of 24, falls back to LIKELY.
    const [, ...parts] = /^([01]\d|2[0-3]):([0-5]\d)~([01]\d|2[0-3]):([0-5]\d)$/.exec(form.value.business_hours) ?? []
    return parts.length ? [...parts.slice(0, 2), '0', ...parts.slice(2)] : LIKELY
  })

  async function choosePicture() {
    const [picked] = await pickPictures(1)
    if (!picked) return
    const before = form.value.img
    form.value.img = picked
    // Not awaited, so the picture shows at once. The callback restores the earlier one only while
    // this pick is still in the form; a later choice stays.
    void sendAhead(picked, () => {
      if (form.value.img === picked) form.value.img = before
    }, uploadStorePicture)
  }

  /** Where nobody can set it anew, the position does not outlive the address that it was for. */
  function placed(written: typeof EMPTY) {
    // Compares with the record as loaded, not with the last edit. Without a record nothing counts
    // as moved.
    const before = record.data.value && formOf(record.data.value.list)
    const moved = before && (before.city_all !== written.city_all || before.address !== written.address)
    return mapless && moved ? { ...written, longitudeNum: '', latitudeNum: '' } : written
  }

  async function send() {
    const step = ownSteps()
    const written = placed(await withAddresses(form.value))
    if (!store()) return step(() => commit('mch/add_store', { ...own(), ...written }))
    // The id stands last so that no field of the form can replace it.
    return saveTouched(written, whole => commit('mch/edit_store', { ...own(), ...whole, id: store() }))
  }

  const { submit, pending, done } = useSubmit(async () => {
    const missing = fault?.(form.value)
    if (missing) {
      toast(missing)
      return false
    }
    // A rejection becomes the answer itself, so refusals of either kind end in the one check
    // below.
    const answer = await busy('提交中....', send).catch(refused => refused as Awaited<ReturnType<typeof send>>)
    if (!answer.ok) {
      tell(answer)
      return false
    }
    toast(answer.message)
    await saved?.()
    return true
  }, goBack)
  const begin = useUnsaved(() => form.value, () => done.value)

  return { form, point, time, record, choosePicture, submit, pending }
}
