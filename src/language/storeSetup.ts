import { pack, t } from './pack'

/** The merchant's own record. */
export const storeSetup = pack({
  title: t('商户信息设置', 'Merchant'),
  shopName: t('店铺名称', 'Shop name'),
  status: t('营业状态', 'Open or closed'),
  businessArr: [t('已打烊', 'Closed'), t('营业中', 'Open')],
  userName: t('联系人', 'Contact'),
  userPhone: t('联系电话', 'Phone'),
  userAdd: t('联系地址', 'Address'),
  cancel: t('取消', 'Cancel'),
  confirm: t('确定', 'OK'),
  Tips: {
    4: t('修改联系电话', 'Change the phone number'),
    8: t('修改成功', 'Changed'),
    9: t('上传失败，请重试', 'The upload failed, please try again'),
    11: t('请输入11位电话号码', 'Enter the 11 digits of the number'),
  },
})

export const storeModifyAdress = pack({
  title: t('修改联系地址', 'Address'),
  area: t('所在地区', 'Region'),
  areaplacehold: t('请选择省市区', 'Choose the region'),
  address: t('详细地址', 'Street'),
  addressPlacehold: t('街道、楼栋、门牌号', 'Street, building, number'),
  save: t('保存', 'Save'),
})
