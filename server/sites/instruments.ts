/*
 * Serves one POST route that finds an instrument by its sn, counts a start when it is online, and
 * answers code 0, or code 1 with a reason.
 */
import { Hono } from 'hono'
import type { InstrumentsApi } from '../../contract/instruments'
import type { World } from '../world'

type Start = InstrumentsApi['/api/instrument/send/appScanQrCode']

/** The server of the stores' instruments. It knows codes, not people. */
export function instruments(world: World) {
  return new Hono().post('/api/instrument/send/appScanQrCode', async (context) => {
    const { data, status }: Partial<Start['fields']> = await context.req.json().catch(() => ({}))
    const instrument = world.instruments.find(({ sn }) => sn === data?.sn)
    // A status other than 1 gets the same answer as an unknown sn, and so does a body that is not
    // JSON, read as {}.
    const refused = !instrument || status !== 1 ? '未找到该仪器，请核对二维码' : instrument.online ? '' : '仪器不在线，请检查电源和网络'
    if (instrument && !refused) instrument.starts++
    return context.json<Start['answer']>(refused ? { code: 1, error: refused } : { code: 0 })
  })
}
