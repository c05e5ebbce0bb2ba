import { expect } from 'vitest'
import { known } from '../demo/seed/known'
import { journey } from './support/journey'

journey('keeps the keyboard focus in an open sheet, and returns it to the button afterwards', async ({ app }) => {
  const { page } = app
  const focused = () => page.evaluate(() => {
    const { activeElement: element, body } = document
    if (element === body) return 'nothing'
    return element!.closest('[role$=dialog]') ? 'the sheet' : element!.textContent
  })
  await app.login('member')
  await app.open('/standard/product/detail', known.goods.withTwoSpecs)
  await page.getByText('立即购买').first().focus()
  await page.keyboard.press('Enter')
  await expect.poll(focused).toBe('the sheet')
  const reached = new Set<string | null>()
  for (let press = 0; press < 30; press += 1) {
    await page.keyboard.press('Tab')
    reached.add(await focused())
  }
  // After the sheet's last button, the focus goes to the browser's own controls.
  expect([...reached].filter((name) => name !== 'nothing')).toEqual(['the sheet'])
  if (await focused() === 'nothing') await page.keyboard.press('Tab')
  await page.keyboard.press('Escape')
  await expect.poll(focused).toBe('立即购买')
})

journey('disables the page below a dialog until the dialog is closed', async ({ app }) => {
  await app.login('member')
  await app.open('/pages/address/list')
  await app.tap('删除')
  await app.see('确定')
  const below = app.page.locator('[data-page]').getByText('编辑').first()
  expect(await below.evaluate((button) => Boolean(button.closest('[inert]')))).toBe(true)
  await app.page.keyboard.press('Escape')
  await expect.poll(() => below.evaluate((button) => Boolean(button.closest('[inert]')))).toBe(false)
})
