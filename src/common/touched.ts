import { pack, t } from '@/language/pack'
import { settle } from '@/rules/lostSave'
import { mergeRecord, type Clash, type IdOf, type Lists } from '@/rules/merging'
import { ownSteps } from './onward'
import { certain, type Answer } from './req/answer'
import { asSent } from './req/attempts'
import { watchSave } from './req/saves'

const texts = pack({
  gone: t('刚被别人删除，请返回重新查看', 'Somebody else has just deleted this. Please go back and look again'),
  held: t('同一处内容刚被别人改过。您填写的还在，再点一次就会替换对方的内容', 'Somebody else has just changed the same. What you entered is still here: tap again and it replaces theirs'),
})

/** The answer to a save that is held back once. */
export const HELD: Answer<never> = { code: -1, ok: false, message: texts.held, data: undefined as never }

/** The record that a form is about, out of an answer that holds more; without it somebody else has deleted it. */
export function recordIn<Data, Form>(read: Answer<Data>, find: (data: Data) => Form | undefined): Answer<Form> {
  const answer = certain(read)
  const data = answer.ok ? find(answer.data) : undefined
  return { ...answer, ...answer.ok && data === undefined ? { ok: false, code: -1, message: texts.gone } : {}, data: data as Form }
}

const copy = <Value>(value: Value) => JSON.parse(JSON.stringify(value)) as Value

/**
 * A three-way merge, for a form of which the server takes the whole record, though a person changes a part of it: `read`
 * brings that record as it is by now. What others saved since the form was filled in stays wherever nothing was touched here.
 * Where the same was touched, the save is held back once and its answer says so; the next tap saves.
 *
 * `recordIn` finds it where `read` brings more than that.
 *
 * `filled(form)` when the record has been loaded, then `saveTouched(form, whole => save('…', whole))` in place of `save`.
 * `renewed(form, record)` is for one that is read anew while the form is open, and gives the form with what came.
 * A field counts as a whole; a list in it whose rows count one by one is named: `useTouched(read, { visits: ({ id }) => id })`.
 */
export function useTouched<Form extends object>(read: () => Promise<Answer<Form>>, lists?: Lists<Form>) {
  let before: Form | undefined
  /** What went out since a save was answered, the last one first: it may have been saved. */
  let unsure: Form[] = []
  /** Changes elsewhere that the person knows of. */
  const told = new Set<string>()
  /** One came into the open form, and was not told yet. */
  let hidden = false

  /** The form holds the record as it is, or as it was just saved. */
  function filled(form: Form) {
    before = copy(form)
    unsure = []
    told.clear()
    hidden = false
  }

  /** The form with what was changed in it, over the record as it is by now. */
  function merged(form: Form, now: Form, clash: Clash) {
    const known = unsure.reduce((so, sent) => settle(so, sent, form, now, lists), before ?? now)
    return mergeRecord(known, form, now, clash, lists)
  }

  function renewed(form: Form, record: Form) {
    let clashed = hidden
    const whole = merged(form, copy(record), change => clashed ||= !told.has(change))
    const open = unsure
    filled(record)
    unsure = open
    hidden = clashed
    return whole
  }

  async function saveOver<Saved extends Answer<unknown>>(form: Form, send: (whole: Form) => Promise<Saved>): Promise<Saved | Answer<never>> {
    const own = ownSteps()
    const written = copy(form)
    const now = await read()
    if (!now.ok) return now as Answer<never>

    const clashes: string[] = []
    const whole = merged(copy(written), now.data, change => clashes.push(change))
    if (hidden || clashes.some(change => !told.has(change))) {
      for (const change of clashes) told.add(change)
      hidden = false
      return HELD
    }
    const opened = before
    const answer = await own(() => send(whole))
    // who shows the whole record by now has filled it in
    if (answer.ok && before === opened) filled(written)
    else if (answer.lost) unsure = [written, ...unsure]
    return answer
  }

  /** Hands the record to save to `send`; one that could not be read is not saved, and the answer says why. */
  const saveTouched = <Saved extends Answer<unknown>>(form: Form, send: (whole: Form) => Promise<Saved>) => watchSave(asSent(saveOver(form, send)))

  return { filled, renewed, saveTouched }
}

/**
 * The same where the server takes a whole list, such as the chapters of a course: `read` brings the list as it is by
 * now, and the rows that were added, changed, moved or removed here are carried over into it. `id` tells them from each
 * other: a row's own id or name, or the row itself where it is one. `lists` are those within a row.
 */
export function useTouchedRows<Row>(read: () => Promise<Answer<Row[]>>, id: IdOf<Row>, lists?: Lists<Row>) {
  const { filled, renewed, saveTouched } = useTouched<{ rows: Row[] }>(async () => {
    const answer = await read()
    return { ...answer, data: { rows: answer.data } }
  }, { rows: { id, lists } } as Lists<{ rows: Row[] }>)

  return {
    filled: (rows: Row[]) => filled({ rows }),
    renewed: (rows: Row[], now: Row[]) => renewed({ rows }, { rows: now }).rows,
    saveTouched: <Saved extends Answer<unknown>>(rows: Row[], send: (whole: Row[]) => Promise<Saved>) => saveTouched({ rows }, whole => send(whole.rows)),
  }
}
