/*
 * Holds the texts of the operator's pages and wraps the one that is asked for in a small HTML
 * document with its own style. draw in index calls page with the file name without its ending.
 * Picture is imported as a type only, so the two modules don't load each other in a circle.
 */
import type { Picture } from './index'

/**
 * The keys are file names, such as service for pages/service.html, so renaming one changes its
 * address. Each entry of text becomes one paragraph, and both title and text enter the markup as
 * they stand.
 */
const PAGES: Record<string, { title: string, text: string[] }> = {
  'user-agreement': {
    title: '用户协议',
    text: ['欢迎使用栖禾店务。使用前请仔细阅读本协议；注册或登录即表示您同意以下内容。', '一、账号。您应妥善保管账号与密码，并对账号下的操作负责。门店管理者可为员工开通、调整或停用账号。', '二、内容。您录入的客户资料、照片与记录归所在商户所有，仅用于门店服务。请勿上传违法或侵犯他人权益的内容。', '三、服务。我们会尽力保证服务稳定；如需维护将提前在应用内通知。', '四、终止。您可以随时在设置中注销账号。'],
  },
  'privacy-policy': {
    title: '隐私政策',
    text: ['我们只收集提供服务所必需的信息。', '一、我们收集什么。手机号用于登录；相机与相册用于拍摄和上传护理照片；位置用于查找附近门店；推送标识用于发送消息提醒。', '二、我们怎样使用。信息仅用于您所在门店的服务，不会出售给第三方。', '三、您的权利。您可以查看、更正或删除自己的信息，也可以在系统设置中关闭任一权限。'],
  },
  'disclaimer': {
    title: '免责声明',
    text: ['应用中的护理建议与课程内容仅供门店员工参考，不构成医疗建议。', '客户如有皮肤疾病或过敏史，请先咨询专业医生。'],
  },
  'manual': {
    title: '使用手册',
    text: ['一、首页。查看今天的任务，点任务进入服务指引；完成后点左侧的圆圈。下拉首页可以看到门店的元气值和业绩。', '二、经营。客户、名片、门店与员工都从这里管理，能看到哪些入口取决于您的权限。', '三、素材库。挑选图文发到朋友圈，分享可获得元气值。', '四、学习。观看课程，完成训练打卡。', '五、元气值。完成工作就会获得元气值，等级随累计元气值提升；点右侧的小助手可以观看当前页面的讲解视频。'],
  },
  'table': {
    title: '活动报名',
    text: ['感谢您的关注。请把姓名、手机和方便到店的时间告诉门店顾问，由顾问为您登记。'],
  },
  'welcome': {
    title: '欢迎加入',
    text: ['您已加入门店。下载“栖禾店务”，用刚才填写的手机号和密码登录，就能看到门店的预约、客户和任务。', '看不到需要的内容？请让老板或店长在“员工账号”里为您开通。'],
  },
  'contact': {
    title: '添加微信好友',
    text: ['在微信里搜索“栖禾店务”，关注后发送您的门店名称，顾问会主动联系您。'],
  },
  'import': {
    title: '导入顾客',
    text: ['请在电脑上打开本页，用管理者账号登录后上传 Excel 表格。', '表格的第一行是表头：姓名、手机、客户类型、备注、余项。手机号相同的顾客只会保留一位。'],
  },
  'service': {
    title: '您好，有什么可以帮您？',
    text: ['什么时候发货？付款后 48 小时内发出，可以在“我的订单”里查看物流。', '怎样退换货？收货后 7 天内，在订单详情里点“申请售后”。', '退款退到哪里？原路退回，1 至 3 个工作日到账。', '没有找到答案？请拨打客服电话 0571-88002020，每天 9:00 至 21:00。'],
  },
}

/** A page of text, as the in-app web view shows it. */
export function page(name: string): Picture | undefined {
  // An unknown name gives undefined, which picture passes on to its caller.
  const known = PAGES[name]
  if (!known) return undefined
  return {
    type: 'text/html; charset=utf-8',
    body: `<!doctype html><html lang="zh"><meta charset="utf-8"><meta name="viewport" content="width=device-width,initial-scale=1"><title>${known.title}</title>
<style>body{margin:0;padding:24px 20px 48px;font:16px/1.8 sans-serif;color:#3b3431;background:#fff}h1{font-size:22px;color:#1d1b19}</style>
<h1>${known.title}</h1>${known.text.map(text => `<p>${text}</p>`).join('')}</html>`,
  }
}
