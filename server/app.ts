import { Hono, type Context } from 'hono'
import { randomUUID } from 'node:crypto'
import { setTimeout } from 'node:timers/promises'
import { forShoppers, pageSize, refuse, Refusal, Reply, type Answerer } from './answers'
import { careless, ownSize } from './careless'
import { catchUp } from './catchUp'
import { inItsOwnWay } from './ownWays'
import { picture } from './pictures'
import { codePicture } from './pictures/codePicture'
import { posterPicture } from './pictures/poster'
import { Session } from './session'
import { readSettings, type Settings } from './settings'
import { cloudFiles } from './sites/cloudFiles'
import { instruments } from './sites/instruments'
import { map } from './sites/map'
import { payPages } from './sites/payPages'
import { wechatPage } from './sites/wechat'
import { writingPages } from './sites/writingPages'
import { actions, rest } from './subjects'
import { createWorld, type World } from './world'

/** What may be stored and shown again; anything a browser would run stays out. */
const FILE_TYPES = /^(image\/(png|jpeg|gif|webp|heic)|video\/|audio\/|application\/(pdf|msword|vnd\.|octet-stream))/
const LARGEST_FILE = 200 * 1024 * 1024

/** What the two interfaces differ in. */
const REST = { success: 0, refused: 500, nobody: 401 }
const ACTION = { success: 200, refused: 500, nobody: 404 }

export function createServer(world: World = createWorld(), settings: Settings = readSettings()) {
  const app = new Hono()
  // the reader of the contract is slow to load
  const terse = settings.terse ? import('./terse') : undefined
  const size = settings.careless ? ownSize(settings.careless) : (asked: number) => asked

  function sessionOf(context: Context, token: string) {
    const { protocol, host } = new URL(context.req.url)
    const proxied = context.req.header('x-forwarded-proto')
    return new Session(world, settings, `${proxied ?? protocol.replace(':', '')}://${context.req.header('host') ?? host}`, token)
  }

  /** The staff's interface is for people of a store. */
  function refuseShoppers({ shoppers }: Answerer, { person }: Session, codes: typeof REST) {
    if (codes === REST && !shoppers && !person.mch_id) refuse('您已不是门店员工，请联系门店重新邀请')
  }

  async function envelope(answerer: Answerer | undefined, fields: object, session: Session, codes: typeof REST) {
    if (!answerer) return { code: codes.refused, message: '接口不存在', data: null }
    try {
      catchUp(world)
      if (!answerer.open) refuseShoppers(answerer, session, codes)
      const result = await pageSize.run(size, () => answerer(fields, session))
      if (answerer.bare) return result as object
      const { data, more } = result instanceof Reply ? result : new Reply(result, {})
      return { code: codes.success, message: '', data, ...more }
    }
    catch (error) {
      if (!(error instanceof Refusal)) {
        console.error(error)
        return { code: codes.refused, message: '服务器开小差了，请稍后重试', data: null }
      }
      const code = error.code === 401 ? codes.nobody : error.code ?? codes.refused
      return { code, message: error.message, data: null, ...error.more }
    }
  }

  async function send(context: Context, call: string, answerer: Answerer | undefined, fields: object, session: Session, codes: typeof REST) {
    const extras = await terse
    extras?.overlook(call, fields)
    const answer = await envelope(extras?.isExtra(call) ? undefined : answerer, fields, session, codes)
    const said = extras ? extras.tersely(call, answer) : answer
    const sent = settings.careless ? careless(inItsOwnWay(call, fields, said), settings.careless) : said
    if (settings.late) await setTimeout(300 + 900 * Math.random())
    return context.json(sent)
  }

  /** Under a name of its own, unless it brings one. */
  async function keep(file: unknown, given = '') {
    if (!(file instanceof File)) throw new Refusal('没有收到文件')
    if (file.size > LARGEST_FILE) throw new Refusal('文件过大')
    if (!FILE_TYPES.test(file.type || 'application/octet-stream')) throw new Refusal('不支持的文件类型')
    const name = given || randomUUID() + (/\.\w{1,5}$/.exec(file.name)?.[0] ?? '')
    if (world.uploads.has(name)) throw new Refusal('文件已存在')
    world.uploads.set(name, { type: file.type, body: await file.arrayBuffer() })
    return name
  }

  const store = async (file: unknown, session: Session) => `${session.origin}/uploads/${await keep(file)}`

  app.use('*', async (context, next) => {
    await next()
    context.header('access-control-allow-origin', '*')
    context.header('x-content-type-options', 'nosniff')
  })
  app.options('*', context => context.body(null, 204, {
    'access-control-allow-headers': '*',
    'access-control-allow-methods': 'GET, POST',
  }))

  app.post('/api/aliOss/upload', async (context) => {
    const session = sessionOf(context, context.req.header('access-id') ?? '')
    const { file } = await context.req.parseBody()
    return send(context, '/api/aliOss/upload', forShoppers(async () => rest['/api/aliOss/upload']({ file: await store(file, session) }, session)), {}, session, REST)
  })

  app.all('/api/*', async (context) => {
    const url = context.req.path as keyof typeof rest
    const fields = context.req.method === 'GET' ? context.req.query() : await context.req.json().catch(() => ({}))
    return send(context, url, rest[url] as Answerer | undefined, fields, sessionOf(context, context.req.header('access-id') ?? ''), REST)
  })

  app.post('/index.php', async (context) => {
    const { action, app: byApp, m, access_id, ...fields } = await context.req.parseBody()
    const session = sessionOf(context, String(access_id ?? ''))
    const call = `${action}/${m ?? byApp ?? ''}` as keyof typeof actions
    const answerer = actions[call] as Answerer | undefined
    const sent = fields.image ?? fields.file
    if (!(sent instanceof File)) return send(context, call, answerer, fields, session, ACTION)
    // a file is kept first; whoever it is for gets its address
    return send(context, call, answerer && (async () => answerer({ ...fields, file: await store(sent, session) }, session)), {}, session, ACTION)
  })

  /** The first picture of a film. */
  const firstFrame = () => still('images/care/4.svg')

  app.get('/uploads/:name', (context) => {
    const upload = world.uploads.get(context.req.param('name'))
    if (!upload) return context.notFound()
    if (context.req.query('x-oss-process')) return firstFrame()
    return new Response(upload.body, { headers: { 'content-type': upload.type || 'application/octet-stream', 'accept-ranges': 'none' } })
  })

  // shared diaries have an address of their own
  app.get('/H5/*', context => context.redirect(`/#/${context.req.url.split('/H5/')[1]}`))

  app.get('/operator/wechat', (context) => {
    const page = wechatPage(world, context.req.query('redirect_uri') ?? '', context.req.query('state') ?? '')
    return page ? context.html(page) : context.notFound()
  })

  app.route('/operator/pay', payPages(world))
  app.route('/operator/instruments', instruments(world))
  app.route('/operator/map', map())
  app.route('/operator/cloud', cloudFiles(keep, context => sessionOf(context, '').origin))
  app.route('/operator/writing', writingPages(world))

  app.get('/operator/tables/*', () => still('pages/table.html'))

  app.get('/operator/*', (context) => {
    const path = context.req.path.slice('/operator/'.length)
    return context.req.query('x-oss-process') ? firstFrame() : still(path)
  })

  function still(path: string) {
    const found = codePicture(path) ?? posterPicture(path) ?? picture(path)
    if (!found) return new Response('not found', { status: 404 })
    return new Response(found.body, { headers: { 'content-type': found.type, 'cache-control': 'max-age=3600' } })
  }

  return { fetch: app.fetch, world }
}
