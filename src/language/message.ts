/*
 * Texts for the list of messages and for a single message.
 */
import { pack, t } from './pack'

/**
 * `Messages` and `Unread` stand behind a count: 8 reads "8条消息" or "8 messages", 3 reads "3条未读" or
 * "3 unread".
 */
export const message = pack({
  title: t('消息', 'Messages'),
  share: t('共', ''),
  Messages: t('条消息', ' messages'),
  Yes: t('有', ''),
  Unread: t('条未读', ' unread'),
  One_read: t('全部已读', 'Mark all as read'),
  edit: t('编辑', 'Edit'),
  complete: t('完成', 'Done'),
  System_message: t('系统消息', 'News'),
  View_details: t('查看详情', 'Read on'),
  no_message: t('暂时没有消息', 'No messages'),
  Select_all: t('全选', 'All'),
  deletes: t('删除', 'Delete'),
  ask: t('确定删除选中的消息吗？', 'Delete the chosen messages?'),
  none: t('请先选择消息', 'Choose messages first'),
})

export const detailed = pack({ title: t('系统信息', 'Message') })
