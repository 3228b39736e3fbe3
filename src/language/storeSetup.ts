import { pack, t } from './pack'

/** The merchant's own record. */
export const storeSetup = pack({
  title: t('商户信息设置', 'Merchant'),
  setUp: t('店铺头像', 'Logo'),
  shopName: t('店铺名称', 'Shop name'),
  storeTitle: t('店铺简介', 'About'),
  storeRange: t('经营范围', 'What it sells'),
  status: t('营业状态', 'Open or closed'),
  businessArr: [t('已打烊', 'Closed'), t('营业中', 'Open')],
  userName: t('联系人', 'Contact'),
  userPhone: t('联系电话', 'Phone'),
  userAdd: t('联系地址', 'Address'),
  cancel: t('取消', 'Cancel'),
  confirm: t('确定', 'OK'),
  cancellation: t('关闭店铺', 'Close the shop for good'),
  and: t('，', ','),
  ask: t('？', '?'),
  Tips: {
    0: t('修改店铺简介', 'About the shop'),
    1: t('用一句话介绍店铺', 'The shop in one sentence'),
    2: t('修改经营范围', 'What the shop sells'),
    3: t('如护肤、彩妆、身体护理', 'Such as skin care and make-up'),
    4: t('修改联系电话', 'Change the phone number'),
    5: t('关闭后，商品不再出售', 'Its goods will no longer be sold'),
    6: t('重新开店需要再次申请', 'Opening it again takes a new application'),
    7: t('确定关闭店铺吗', 'Close the shop for good'),
    8: t('修改成功', 'Changed'),
    9: t('上传失败，请重试', 'The upload failed, please try again'),
    11: t('请输入11位电话号码', 'Enter the 11 digits of the number'),
    12: t('店铺还有余额，关闭后仍可以提现', 'There is still money, which can be withdrawn later'),
    13: t('商品将不再出售，重新开店需要再次申请', ' the goods will no longer be sold, and opening again takes a new application'),
    14: t('确定关闭店铺吗', ' close the shop for good'),
  },
})

export const storeModifyAdress = pack({
  title: t('修改联系地址', 'Address'),
  area: t('所在地区', 'Region'),
  areaplacehold: t('请选择省市区', 'Choose the region'),
  address: t('详细地址', 'Street'),
  addressPlacehold: t('街道、楼栋、门牌号', 'Street, building, number'),
  missing: t('请选择地区并填写详细地址', 'Choose the region and enter the street'),
  save: t('保存', 'Save'),
})
