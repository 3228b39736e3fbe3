import { globalData, stopCidTimer } from '@/common/globalData'
import { post } from '@/common/req/network'
import { openGiven } from '@/common/routes'
import { stored } from '@/common/storage'
import { setMsgReadNum } from './badge'
import { isIos } from './device'
import { openedPage } from './pages'

// #ifdef APP-PLUS
const ENTRY = 'pages/index/privacy'

interface PushPayload {
  /** Route that opens when the message is tapped. */
  url?: string
  body?: string
}

interface PushMessage {
  title?: string
  payload?: PushPayload | string
  /** Only on iOS: the system has shown the message already. */
  aps?: unknown
  type?: string
}

/** The payload arrives as a record or as its text, depending on the push channel. */
function payloadOf({ payload }: PushMessage): PushPayload {
  if (typeof payload !== 'string') return payload ?? {}
  try {
    return Object(JSON.parse(payload))
  }
  catch {
    return {}
  }
}

/** The tap may have started the app: it has no page yet, then its entry leads on, and would take the message's page away with it. */
function opened(message: PushMessage) {
  if ([undefined, ENTRY].includes(openedPage()?.route)) return void setTimeout(opened, 300, message)
  openGiven(payloadOf(message).url || '/pages/pagestore/message/message?isAppVue=1')
}

/** The app is in front, where the system shows nothing by itself. */
function received(message: PushMessage) {
  if (isIos() && (message.aps || message.type !== 'receive')) return
  const payload = payloadOf(message)
  plus.push.createMessage(payload.body ?? '', JSON.stringify(payload), { title: message.title, cover: true })
  setMsgReadNum(globalData.msgReadNum + 1)
}
// #endif

/** From the app's start on, messages are shown and lead to what they are about. */
export function attachPush() {
  // #ifdef APP-PLUS
  // the framework switches them off right after the start
  setTimeout(() => plus.push.setAutoNotification(true))
  plus.push.addEventListener('click', message => opened(message as PushMessage))
  plus.push.addEventListener('receive', message => received(message as PushMessage))
  // #endif
}

/** Tells the server where this person's messages go, until it knows: the id may take a while to come. */
export function getCidTimer() {
  stopCidTimer()
  // #ifdef APP-PLUS
  if (globalData.InhibitQequest) return
  globalData.cidtimer = setInterval(async () => {
    const { cidtimer } = globalData
    const { clientid } = plus.push.getClientInfo()
    // a phone that is not registered yet says so in a text
    const cid = clientid && clientid !== 'null' ? clientid : ''
    stored.set('cid', cid)
    if (!cid) return
    const { ok } = await post('/api/mch/home/updateCid', { cid }, true)
    if (ok && globalData.cidtimer === cidtimer) stopCidTimer()
  }, 5000)
  // #endif
}
