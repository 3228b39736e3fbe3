/*
 * Texts for the profile and two titles of information pages.
 */
import { pack, t } from './pack'

/**
 * `nickname` holds three refusals, known by position: 0 for a name that is too long, 1 for an
 * unchanged one, 2 for an empty one.
 */
export const myinfo = pack({
  title: t('个人资料', 'Profile'),
  Avatar_settings: t('头像', 'Picture'),
  My_nickname: t('昵称', 'Name'),
  data: t('生日', 'Birthday'),
  change: t('请选择', 'Choose'),
  modify_nickname: t('修改昵称', 'Change your name'),
  cancel: t('取消', 'Cancel'),
  determine: t('确定', 'OK'),
  nickname: [
    t('昵称最多6个字', 'At most 6 characters'),
    t('新昵称与原昵称相同', 'That is your name already'),
    t('请输入昵称', 'Enter a name'),
  ],
  Tips: t('提示', 'Please note'),
  Tips_birthday: t('生日设置后不能修改，确定吗？', 'A birthday cannot be changed later. Go on?'),
  upload_seccess: t('头像已更新', 'Your picture is changed'),
})

export const aboutMe = pack({ title: t('关于我们', 'About us') })
export const gradeUse = pack({ title: t('使用说明', 'How it works') })
