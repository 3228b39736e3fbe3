import { reactive } from 'vue'
import { settings } from './settings'

const TUTORIALS = [
  '首页功能视频讲解链接', '预约功能讲解视频', '如何创建训练营讲解链接', '素材库上传门店朋友圈素材', '如何创建课程', '学习频道的建立',
  '客户列表', '工作指南', '手艺人名片', '员工账号管理', '单店盈利模型工具', '员工绩效元气分配置',
  '门店管理', '顾客标签库管理', '课程打卡训练', '素材库标签自定义', '员工训练计划', '业绩目标规划',
]

/** The app's own record for one run; nothing of it is kept on the device. */
export const globalData = reactive({
  /** Unread staff messages, mirrored on the app badge. */
  msgReadNum: 0,
  /** A login is opening: no other one does, and the push registration rests until it stands there. */
  InhibitQequest: false,
  /** Merchant name, the first part of the staff pages' watermark. */
  userInfoName: '',
  wgtVersion: '2.5.1',
  /** The push registration, asked again until the server has it. */
  cidtimer: undefined as ReturnType<typeof setInterval> | undefined,
  /** Tutorial videos; a page names its own by the id. */
  videoArr: TUTORIALS.map((title, at) => ({ id: at + 1, url: `${settings.tutorials}${at + 1}.mp4`, title })),
})

export function stopCidTimer() {
  clearInterval(globalData.cidtimer)
  globalData.cidtimer = undefined
}
