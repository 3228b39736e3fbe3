import { pack, t } from './pack'

export const myinfo = pack({
  Avatar_settings: t('头像', 'Picture'),
  My_nickname: t('昵称', 'Name'),
  data: t('生日', 'Birthday'),
  change: t('请选择', 'Choose'),
  modify_nickname: t('修改昵称', 'Change your name'),
  cancel: t('取消', 'Cancel'),
  determine: t('确定', 'OK'),
})
