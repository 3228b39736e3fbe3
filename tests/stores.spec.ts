import { expect, field, open, tab, test } from './app'
import { photo } from './files'

const HOME = '/pages/pagestore/tabbar/home'

test.describe('a boss without a store', () => {
  test.use({ person: '13800138008' })

  test('is led to the stores, opens the first one, earns points and works at once', async ({ page, world }) => {
    await open(page, HOME)
    await page.getByRole('button', { name: '添加线下门店' }).click()

    const chooser = page.waitForEvent('filechooser')
    await page.getByText('门店头像').click()
    await (await chooser).setFiles(photo)
    await field(page, '请填写门店名称').fill('初见一店')
    await page.getByText('营业时间').click()
    await page.getByRole('option', { name: '10', exact: true }).first().click()
    await page.getByText('确定', { exact: true }).locator('visible=true').click()
    await expect(page.getByText('10:30~17:30')).toBeVisible()
    await page.getByText('所在地区').click()
    await page.getByText('确定', { exact: true }).locator('visible=true').click()
    await page.getByRole('button', { name: '地图定位' }).click()
    await field(page, '请输入 城市+地址').fill('杭州市湖畔')
    await page.getByText('查询').click()
    await page.getByRole('option', { name: '湖畔花园' }).click()
    await expect(page.getByText('已定位')).toBeVisible()
    await page.getByRole('button', { name: '提交' }).dblclick()
    await expect(page.getByText('元气值+20')).toBeVisible()
    await page.getByText('元气值+20').click()

    await expect(page.getByText('营业时间:10:30~17:30')).toBeVisible()
    const own = world.branches.filter(({ mch_id }) => mch_id === 4)
    expect(own).toMatchObject([{ name: '初见一店', img: expect.stringContaining('/uploads/'), business_status: '1', sheng: '北京市', xian: '西城区', is_default: 1 }])
    expect([own[0].longitude, own[0].latitude]).toEqual(['120.236120', '30.341580'])
    await page.getByRole('button', { name: '返回' }).locator('visible=true').click()
    await expect(page.getByRole('button', { name: '初见一店' })).toBeVisible()
    await open(page, '/pagesA/myStore/storeList?shop_id=4')
    await expect(page.getByRole('radio', { name: '初见一店' })).toBeVisible()
  })
})

test.describe('a boss', () => {
  test.use({ person: '13800138000' })

  test('changes a store and nothing else of it; one that is needed is not deleted', async ({ page, world }) => {
    const before = { ...world.branches[0] }
    await open(page, '/pages/pagestore/storeadmin/index')
    await page.getByRole('button', { name: '删除西湖店' }).click()
    await page.getByText('确定', { exact: true }).click()
    await expect(page.getByText('门店还有员工，不能删除')).toBeVisible()
    await page.getByRole('button', { name: '修改西湖店' }).click()
    await page.getByText('营业时间').locator('visible=true').click()
    await page.getByRole('option', { name: '22', exact: true }).nth(2).click()
    await page.getByText('确定', { exact: true }).locator('visible=true').click()
    await page.getByRole('button', { name: '地图定位' }).click()
    await page.route('**/userShareAction', route => route.abort())
    await page.getByRole('button', { name: '提交' }).click()
    await expect(page.getByText('营业时间:09:30~22:00')).toBeVisible()
    expect(world.branches[0]).toEqual({ ...before, business_hours: '09:30~22:00' })
  })

  test('closes the shop, and the mall says so', async ({ page, world }) => {
    await open(page, HOME)
    await tab(page, '经营').click()
    await page.getByText('门店管理').click()
    await page.getByRole('button', { name: '商户信息设置' }).click()
    await page.getByText('营业状态').click()
    await page.getByRole('option', { name: '已打烊' }).click()
    await expect(page.getByText('修改成功')).toBeVisible()
    await page.getByText('联系地址').click()
    await field(page, '街道、楼栋、门牌号').fill('文三路 300 号')
    await page.getByRole('button', { name: '保存' }).click()
    await expect(page.getByText('文三路 300 号')).toBeVisible()
    expect(world.merchants[0].address).toBe('浙江省-杭州市-西湖区 文三路 300 号')
    await open(page, '/pagesA/store/store?shop_id=1')
    await expect(page.getByText('已打烊')).toBeVisible()
  })
})
