import { expect, it, vi } from 'vitest'
import { useTouched } from './touched'

const done = { ok: true, code: 0, message: '', data: {} }

it('saves what was touched over the record as it is by now', async () => {
  let record = { name: '西湖店', phone: '1', tags: ['a'], hours: '' }
  const { filled, saveTouched } = useTouched(async () => ({ ...done, data: structuredClone(record) }))
  const form = structuredClone(record)
  filled(form)
  form.name = '湖滨店'
  form.tags.push('b')
  record = { name: '别的店', phone: '2', tags: [], hours: '09:00~18:00' }
  const send = vi.fn(async () => done)
  expect(await saveTouched(form, send)).toBe(done)
  expect(send).toHaveBeenCalledWith({ name: '湖滨店', phone: '2', tags: ['a', 'b'], hours: '09:00~18:00' })
})

it('saves nothing over a record that cannot be read', async () => {
  const lost = { ok: false, code: -1, message: '网络连接失败', data: undefined as never }
  const send = vi.fn()
  expect(await useTouched<{ name: string }>(async () => lost).saveTouched({ name: '湖滨店' }, send)).toBe(lost)
  expect(send).not.toHaveBeenCalled()
})
