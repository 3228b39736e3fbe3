import type { Answer } from './req/answer'
import { watchSave } from './req/saves'

/**
 * For a form of which the server takes the whole record, though a person changes a part of it: `read` brings that
 * record as it is by now. What others saved since the form was filled in stays wherever nothing was touched here.
 */
export function useTouched<Form extends object>(read: () => Promise<Answer<Form>>) {
  let before = new Map<string, string>()

  const written = (form: Form) => Object.entries(form).map(([name, value]) => ({ name, value, text: JSON.stringify(value) }))

  /** The form holds the record as it is, or as it was just saved. */
  function filled(form: Form) {
    before = new Map(written(form).map(({ name, text }) => [name, text]))
  }

  async function saveOver(form: Form, send: (whole: Form) => Promise<Answer<unknown>>) {
    const touched = written(form).filter(({ name, text }) => text !== before.get(name))
    const now = await read()
    return now.ok ? send({ ...now.data, ...Object.fromEntries(touched.map(({ name, value }) => [name, value])) }) : now
  }

  /** Hands the record to save to `send`; one that could not be read is not saved, and the answer says why. */
  const saveTouched = (form: Form, send: (whole: Form) => Promise<Answer<unknown>>) => watchSave(saveOver(form, send))

  return { filled, saveTouched }
}
