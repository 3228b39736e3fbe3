import type { Page } from '@playwright/test'
import { button, expect, field, open, option, tapBeside, test, yes } from './app'

const row = (page: Page, title: string) => page.getByRole('button').filter({ hasText: title }).locator('visible=true').first()

test.describe('a boss', () => {
  test.use({ person: '13800138000' })

  test('invites somebody, who joins on another phone, sees what the form says, and is gone again', async ({ page, world, another }) => {
    await open(page, '/pages/pagestore/tabbar/manage')
    await page.getByText('员工账号', { exact: true }).click()
    await expect(button(page, '林知夏')).toBeVisible()
    await button(page, '新增').click()
    await expect(page.getByText('微信', { exact: true })).toBeVisible()

    const newcomer = await another()
    await open(newcomer, `/pagesA/myStore/addStaff?key=${world.invitations.at(-1)!.key}`)
    await expect(newcomer.getByText('栖禾美学')).toBeVisible()
    await button(newcomer, '确认加入').click()
    await expect(newcomer.getByText('请先选择归属门店')).toBeVisible()
    await row(newcomer, '请选择归属门店').click()
    await option(newcomer, '西湖店').click()
    await field(newcomer, '请输入您的姓名').fill('顾小雨')
    await field(newcomer, '请输入要绑定的手机号').fill('13700137000')
    await newcomer.getByText('获取验证码').click()
    await expect(newcomer.getByText('后重新获取')).toBeVisible()
    await field(newcomer, '请输入验证码').fill('123456')
    await field(newcomer, '请输入密码').fill('Rain2026')
    await field(newcomer, '请再次确认密码').fill('Rain2026')
    await button(newcomer, '确认加入').click()
    await yes(newcomer)
    await expect.poll(() => world.people.at(-1)).toMatchObject({ nickname: '顾小雨', mch_id: 1, mch_store_id: 11, is_boss: 0 })

    await tapBeside(page)
    await button(page, '返回').click()
    await page.getByText('员工账号', { exact: true }).click()
    await button(page, '顾小雨').click()
    await row(page, '门店').click()
    await option(page, '滨江店').click()
    await row(page, '角色').click()
    await option(page, '主管').click()
    await row(page, '查看权限').click()
    await option(page, '巡店经理').click()
    await button(page, '添加门店').click()
    await field(page, '请输入门店名称关键字').fill('拱墅')
    await page.getByText('搜索', { exact: true }).click()
    await expect(page.getByText('门店：滨江店')).toHaveCount(0)
    await page.getByText('门店：拱墅店').click()
    await button(page, '确定').click()
    await button(page, '提交').click()
    await expect(button(page, '林知夏')).toBeVisible()
    expect(world.people.at(-1)).toMatchObject({ mch_store_id: 12, role: 4, is_boss: 4, stores: [13] })

    const phone = await another('13700137000')
    await open(phone, '/pages/pagestore/storeadmin/shopCard')
    // the own store first, then those that were given
    await expect(phone.getByText('江南大道', { exact: false })).toBeVisible()
    await phone.getByText('更多门店').click()
    await expect(phone.getByRole('option')).toHaveText(['栖禾美学(滨江店)', '栖禾美学(拱墅店)'])

    await expect(button(page, '顾小雨')).toHaveCount(0)
    await page.getByText('更换').click()
    await option(page, '滨江店').click()
    await button(page, '删除顾小雨').click()
    await yes(page)
    await expect(button(page, '顾小雨')).toHaveCount(0)
    await expect(button(page, '江晚')).toBeVisible()
    await open(phone, '/pages/pagestore/clientele/index')
    await expect(button(phone, '登录')).toBeVisible()
  })

  test('takes a right: the phone asks for a new login, and the entry is gone', async ({ page, world, another }) => {
    const member = world.people.find(({ nickname }) => nickname === '苏禾')!
    member.rights = ['collegeManagement', 'spokeman']
    const phone = await another(member.mobile)
    await open(phone, '/pages/pagestore/tabbar/manage')
    await expect(phone.getByText('学习管理')).toBeVisible()

    await open(page, `/pages/pagestore/staff/edit?id=${member.id}`)
    await row(page, '特殊权限').click()
    await expect(page.getByRole('checkbox', { name: '最美代言人' })).toHaveCount(0)
    await page.getByRole('checkbox', { name: '学习管理' }).click()
    await button(page, '提交').click()
    await expect(page.getByText('保存成功,请提醒所属员工重新登录!')).toBeVisible()
    await expect.poll(() => member.rights).toEqual(['spokeman'])
    // the form that led here does not give it back
    await expect(row(page, '特殊权限')).toBeVisible()
    await Promise.all([page.waitForResponse('**/changeEmployeeInfo'), button(page, '提交').click()])
    expect(member.rights).toEqual(['spokeman'])

    await open(phone, '/pages/pagestore/clientele/index')
    await expect(button(phone, '登录')).toBeVisible()
    const again = await another(member.mobile)
    await open(again, '/pages/pagestore/tabbar/manage')
    await expect(again.getByText('客户管理')).toBeVisible()
    await expect(again.getByText('学习管理')).toHaveCount(0)
  })

  test('sees no account without the rights to change it', async ({ page, world }) => {
    const { id } = world.people.find(({ nickname }) => nickname === '陈小满')!
    await page.route('**/getUserInfo*', route => route.abort())
    await open(page, `/pages/pagestore/staff/edit?id=${id}`)
    await expect(page.getByText('没有加载出来，请重试')).toBeVisible()
    await page.unroute('**/getUserInfo*')
    await button(page, '重试').click()
    await expect(page.getByText('特殊权限')).toBeVisible()
  })
})

test.describe('an employee', () => {
  test.use({ person: '13800138002' })

  test('saves what was touched, over what others saved meanwhile', async ({ page, world }) => {
    const member = world.people.find(({ nickname }) => nickname === '陈小满')!
    await open(page, `/pages/pagestore/staff/edit?id=${member.id}`)
    await field(page, '请输入简介').fill('从业七年')
    Object.assign(member, { job_title: '高级美容师', birthday: '1996-02-03' })
    await button(page, '提交').click()
    await expect.poll(() => member.introduction).toBe('从业七年')
    expect(member).toMatchObject({ job_title: '高级美容师', birthday: '1996-02-03' })
  })

  test('fills in the own card, and nothing else', async ({ page, world }) => {
    const { id } = world.people.find(({ nickname }) => nickname === '陈小满')!
    await page.route('**/editDetail*', route => route.abort(), { times: 1 })
    await open(page, `/pages/pagestore/staff/edit?id=${id}`)
    await expect(page.getByText('网络连接失败')).toBeVisible()
    await expect(button(page, '提交')).toHaveCount(0)
    await button(page, '重试').click()

    await expect(page.getByText('西湖店')).toBeVisible()
    await expect(row(page, '查看权限')).toHaveCount(0)
    await expect(page.getByText('特殊权限')).toHaveCount(0)
    await row(page, '出生日期').click()
    await yes(page)
    await expect(page.getByText('摩羯座')).toBeVisible()
    await row(page, '入行年份').click()
    await option(page, '2020').click()
    await row(page, '擅长').click()
    await page.getByRole('checkbox', { name: '面部护理' }).click()
    await yes(page)

    // a picture that is still on its way is waited for
    const [chooser] = await Promise.all([page.waitForEvent('filechooser'), row(page, '头像').click()])
    await page.route('**/api/aliOss/upload', async (route) => {
      await new Promise(done => setTimeout(done, 500))
      await route.continue()
    })
    await chooser.setFiles({ name: 'face.png', mimeType: 'image/png', buffer: Buffer.from('face') })
    await button(page, '提交').click()
    await expect(page.getByText('+10')).toBeVisible()
    const member = world.people.find(one => one.id === id)!
    expect(member).toMatchObject({ birthday: '1995-01-01', zodiac: '猪', since: 2020, specialties: [1], headimgurl: expect.stringContaining('/uploads/') })
  })
})
