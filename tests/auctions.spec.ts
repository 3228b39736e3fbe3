import type { Page } from '@playwright/test'
import { balanceOf, walletFor } from '../server/rules/wallet'
import type { World } from '../server/world'
import { button, expect, field, loseAnswer, open, passLogin, test, typePassword, yes } from './app'

test.use({ person: '13800138000' })

/** One that runs and that nobody has bid for. */
function auctionOf(world: World) {
  const auction = world.auctions.find(({ bids, begins }) => !bids.length && begins < new Date())!
  return Object.assign(auction, { price: 50, add_price: 5, promise: 20 })
}

const bidButton = (page: Page) => page.getByRole('button', { name: '我要出价' })

async function bid(page: Page, price: string) {
  await field(page, '请输入出价金额').fill(price)
  await button(page, '确定').click()
}

test('two shoppers pay their deposits and bid; the winner orders, and both have their deposits back', async ({ page, another, world }) => {
  const auction = auctionOf(world)
  const goods = world.goods.find(({ id }) => id === auction.goods_id)!
  const rival = await another('13800138001')

  for (const [shopper, price] of [[page, '55'], [rival, '60']] as const) {
    await open(shopper, '/pagesA/bidding/bidding')
    await shopper.getByText(goods.name).first().click()
    await bidButton(shopper).click()
    await button(shopper, '确定').click()
    await typePassword(shopper)
    await bid(shopper, price)
    await expect(shopper.getByText('出价成功，您目前领先')).toBeVisible()
  }

  // outbid: the first one sees the new price, and bids again
  await expect(page.getByText('¥60.00').first()).toBeVisible()
  await bidButton(page).click()
  await bid(page, '60')
  await expect(page.getByText('最低出价 65.00 元')).toHaveCount(2)
  await bid(page, '70')
  await expect(page.getByText('出价成功，您目前领先')).toBeVisible()

  auction.ends = new Date()
  await expect(page.getByText('恭喜您拍得这件商品，现在去下单吗？')).toBeVisible()
  await yes(page)
  await expect(rival.getByText(/恭喜\s*林知夏\s*拍得商品/)).toBeVisible()

  await page.getByText('文三路').click()
  await page.getByRole('radio', { name: '周予安' }).click()
  await button(page, '确定').click()
  await expect(page.getByText('江南大道')).toBeVisible()
  await page.getByRole('button', { name: '立即支付' }).click()
  await typePassword(page)
  await expect(page.getByText('付款成功')).toBeVisible()

  const order = world.orders.at(-1)!
  expect(order).toMatchObject({ otype: 'JP', status: 1, consignee: { name: '周予安' }, lines: [{ price: 70, num: 1 }] })
  const [winner, loser] = [order.user_id, auction.bids[1].user_id].map(id => walletFor(world, id))
  expect([balanceOf(winner), balanceOf(loser)]).toEqual([1000 - order.z_price, 1000])

  await open(page, '/pages/tabBar/my')
  await page.getByText('我的竞拍').click()
  await expect(page.getByText('竞拍成功').first()).toBeVisible()
})

test('a bid whose answer was lost is known to lead, and nobody outbids themselves', async ({ page, world }) => {
  const auction = auctionOf(world)
  auction.deposits.push({ sNo: 'YJ1', user_id: world.orders[0].user_id, money: 20, created: new Date(), paid_by: 'wallet' })
  await open(page, `/pagesA/bidding/bidding_detailed?bindding_id=${auction.id}`)
  await bidButton(page).click()
  await loseAnswer(page, '**/index.php*')
  await bid(page, '55')
  await expect(page.getByText('出价成功，您目前领先')).toBeVisible()
  expect(auction.bids.map(({ price }) => price)).toEqual([55])
})

test('a visitor follows a shared auction and logs in; a deposit that was not paid leaves them there, where it can be paid again', async ({ page: sharer, another, world }) => {
  const auction = auctionOf(world)
  await open(sharer, `/pagesA/bidding/bidding_detailed_Two?mark=1&bindding_id=${auction.id}`)
  await sharer.getByRole('button', { name: '分享' }).click()
  const asked = sharer.waitForRequest(request => !!request.postData()?.includes('getcode'))
  await sharer.getByRole('button', { name: '二维码' }).click()
  const page = await another()
  await open(page, new URLSearchParams((await asked).postData()!).get('href')!.split('#')[1])
  await bidButton(page).click()
  await passLogin(page, '13800138002')

  const pay = async () => {
    await page.getByRole('radio', { name: '微信支付' }).click()
    await button(page, '确定').click()
    return page.frameLocator('iframe').getByRole('button', { name: '确认支付' })
  }
  await bidButton(page).click()
  const first = await pay()
  await expect(first).toBeVisible()
  const [deposit] = auction.deposits
  deposit.money = 1
  await first.click()
  await expect(page.getByText('押金未支付成功，请重试')).toBeVisible()
  deposit.money = 20
  await expect(await pay()).toBeVisible()
  // it has come, though the channel calls it cancelled
  deposit.paid_by = 'channel'
  await page.frameLocator('iframe').getByRole('button', { name: '取消支付' }).click()
  await expect(page.getByText('支付成功')).toBeVisible()
  await expect(field(page, '请输入出价金额')).toBeVisible()
  expect(auction.deposits).toMatchObject([{ paid_by: 'channel' }])
})
