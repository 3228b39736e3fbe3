/*
 * Gives the address list, and the form where an address is entered or changed, their wording in
 * two languages. Texts are pairs, Chinese first and English second, grouped with `pack` as the
 * module loads and found by key, so renaming a key means changing those who read it.
 */
import { pack, t } from './pack'

export const receivingAddress = pack({
  title: t('收货地址', 'Addresses'),
  management: t('管理', 'Manage'),
  complete: t('完成', 'Done'),
  defaults: t('默认', 'Default'),
  defaultaddress: t('默认地址', 'Default address'),
  edit: t('编辑', 'Edit'),
  deletes: t('删除', 'Delete'),
  add_address: t('添加收货地址', 'Add an address'),
  addnewaddress: t('新增收货地址', 'New address'),
  confirm_delete: t('这是默认地址，确定删除吗？', 'This is your default address. Delete it?'),
  delete_success: t('删除成功', 'Deleted'),
  cancel: t('取消', 'Cancel'),
  confirm: t('确定', 'OK'),
})

/**
 * `title` and `add_success` go with a new address, `title1` and `modify_success` with one that is
 * edited. Here `defaultaddress` is, in Chinese, the act of making it the default.
 */
export const addAddress = pack({
  title: t('添加地址', 'New address'),
  title1: t('编辑地址', 'Edit address'),
  consignee: t('收货人', 'Name'),
  consignee_placeholder: t('请输入收货人姓名', 'Who receives it'),
  contactinfo: t('手机号', 'Phone'),
  contactinfo_placeholder: t('请输入手机号', 'Phone number'),
  region: t('所在地区', 'Region'),
  region_placeholder: t('请选择省市区', 'Province, city, county'),
  addressinfo: t('详细地址', 'Street'),
  addressinfo_placeholder: t('街道、楼牌号等', 'Street, house, flat'),
  defaultaddress: t('设为默认地址', 'Default address'),
  saveBtn: t('保存', 'Save'),
  complete_info: t('请填写完整信息', 'Fill in every field'),
  Receiving_verification: t('收货人只能包含中文、字母、数字和下划线', 'The name takes letters, digits and underscores only'),
  telephone: t('手机号格式不正确', 'This is no phone number'),
  add_success: t('添加成功', 'Added'),
  modify_success: t('修改成功', 'Saved'),
})
