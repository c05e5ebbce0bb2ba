import { expect } from 'vitest'
import { known } from '../demo/seed/known'
import type { App } from './support/app'
import { packApp, packedPage, phoneJourney, type Device } from './support/device'
import { callsTo, orderOf, picture } from './support/records'

packApp()

for (const system of ['android', 'ios'] as const) phoneJourney(`opens the goods of a code scanned on ${system}`, async ({ app, mall, device }) => {
  const { productId, goodsId } = known.goods.plain as { productId: number, goodsId?: number }
  device.on('CapacitorBarcodeScanner.scanBarcode', () => device.fail('Couldn’t scan because the process was cancelled.', 'OS-PLUG-BARC-0006'))
  await app.open('/')
  await app.tap('扫一扫')
  await app.hear('扫码失败，请重试')
  // An iPhone's scanner rejects calls without `scanButton`.
  device.on('CapacitorBarcodeScanner.scanBarcode', ({ scanButton }) => scanButton === undefined
    ? device.fail('Scanning parameters are invalid.', 'OS-PLUG-BARC-0008')
    : { ScanResult: `https://mall.example/standard/product/detail?productId=${productId}&goodsId=${goodsId ?? ''}` })
  await app.tap('扫一扫')
  await app.seePage('/standard/product/detail')
  await app.see('青屿 白瓷盖碗')
  expect(mall.unanswered).toEqual([])
}, system)

phoneJourney('cancels a WeChat payment, then recognises one that WeChat doesn\'t report', async ({ app, mall, demo, device }) => {
  const order = orderOf(mall, 'toPay')
  const openCashier = () => app.open('/subcontracting/order/pay', { paySn: order.paySn })
  await app.login('member')
  device.on('CapacitorWechat.sendPaymentRequest', () => device.fail('User cancelled', '-2'))
  await openCashier()
  await app.tap('微信支付')
  await app.tap('立即支付')
  await app.see('已取消支付')
  expect(order.state).toBe(10)

  device.on('CapacitorWechat.sendPaymentRequest', () => {
    demo.act('paid', { paySn: order.paySn })
    return new Promise(() => {})
  })
  await openCashier()
  await app.tap('微信支付')
  await app.tap('立即支付')
  await expect.poll(() => device.callsTo('CapacitorWechat.sendPaymentRequest').length).toBe(2)
  await app.turnAway()
  await app.seePage('/subcontracting/order/tradeSuccess')
  expect(order.state).toBe(20)
  expect(callsTo(mall, 'orderPay/doPay')).toHaveLength(2)
  expect(device.callsTo('CapacitorWechat.sendPaymentRequest')[1]).toMatchObject({ prepayId: order.paySn, timeStamp: expect.any(String) as string })
})

const openLogin = async (app: App) => {
  await app.open('/pages/public/login')
  await app.tap('我已阅读并同意')
}

phoneJourney('signs in with WeChat, after a first try from which the user returned without a response', async ({ app, mall, device }) => {
  device.on('CapacitorWechat.auth', () => new Promise(() => {}))
  await openLogin(app)
  await app.tap('微信登录')
  await expect.poll(() => device.callsTo('CapacitorWechat.auth').length).toBe(1)
  await app.turnAway()
  await app.seeNot('正在请求...')
  device.on('CapacitorWechat.auth', () => ({ code: 'demo-wechat' }))
  await app.tap('微信登录')
  await expect.poll(() => callsTo(mall, 'wechat/login').length).toBe(1)
  expect(app.toasts.join()).not.toContain('失败')
  expect(callsTo(mall, 'wechat/login')[0]!.data).toMatchObject({ code: 'demo-wechat', appType: '1' })
})

phoneJourney('signs in with Apple', async ({ app, mall, device }) => {
  device.on('AppleSignIn.signIn', () => ({ idToken: 'token-1', authorizationCode: 'code-1', email: 'a@b.example', givenName: null, familyName: null }))
  await openLogin(app)
  await app.tap('Apple')
  await expect.poll(() => callsTo(mall, 'apple/login').length).toBe(1)
  expect(callsTo(mall, 'apple/login')[0]!.data).toMatchObject({ identityToken: 'token-1', authorizationCode: 'code-1', userInfo: '{"email":"a@b.example"}' })
}, 'ios')

phoneJourney('shares goods with a friend, and saves their poster', async ({ app, device }) => {
  await app.open('/standard/product/detail', known.goods.plain)
  await app.tap('分享')
  await app.tap('微信好友')
  await expect.poll(() => device.callsTo('CapacitorWechat.share')[0]).toMatchObject({ scene: 0, title: '青屿 白瓷盖碗', imageUrl: expect.stringMatching(/^data:image\/jpeg/) as string })

  await app.tap('分享')
  await app.tap('生成海报')
  await app.tap('保存海报')
  await app.hear('保存成功')
  expect(device.callsTo('Media.savePhoto')).toMatchObject([{ path: expect.stringMatching(/^data:image\//) as string, albumIdentifier: '/media' }])
})

phoneJourney('reports no failure if the user shares again after staying in WeChat', async ({ app, device }) => {
  let replace = () => {}
  device.on('CapacitorWechat.share', () => new Promise((_, reject) => {
    replace()
    replace = () => reject(new Error('Request superseded by new request'))
  }))
  await app.open('/standard/product/detail', known.goods.plain)
  for (const count of [1, 2]) {
    await app.tap('分享')
    await app.tap('微信好友')
    await expect.poll(() => device.callsTo('CapacitorWechat.share').length).toBe(count)
  }
  await app.seeNot('微信分享失败')
})

phoneJourney('offers an iPhone\'s settings to a user who has refused the photos or the camera', async ({ app, device }) => {
  device.on('Camera.checkPermissions', () => ({ camera: 'denied', photos: 'denied' }))
  device.on('Camera.pickImages', () => device.fail('User denied access to photos'))
  device.on('CapacitorBarcodeScanner.scanBarcode', () => device.fail('Couldn’t scan because camera access wasn’t provided.', 'OS-PLUG-BARC-0007'))
  await app.login('member')
  await app.open('/subcontracting/order/detail', { orderSn: known.orders.toShip })
  for (const text of ['申请退款', '仅退款(无需退货)', '添加图片', '从相册选择', '前往设置']) await app.tap(text)
  await expect.poll(() => device.callsTo('AppLauncher.openUrl')).toMatchObject([{ url: 'app-settings:' }])

  await app.open('/')
  await app.tap('扫一扫')
  await app.see('权限未开启')
}, 'ios')

phoneJourney('scales photos from the album down, for an avatar and for an article', async ({ app, mall, device }) => {
  const photo = Buffer.concat([picture, Buffer.alloc(5_000_000)])
  device.on('Camera.pickImages', ({ width }) => {
    device.files['/_capacitor_file_/1.png'] = width ? picture : photo
    return { photos: [{ webPath: 'https://localhost/_capacitor_file_/1.png', format: 'png' }] }
  })
  await app.login('member')
  await app.open('/pages/user/info')
  await app.tap('修改会员头像')
  await app.tap('从相册选择')
  await expect.poll(() => callsTo(mall, 'member/updateInfo').length).toBe(1)
  expect(callsTo(mall, 'member/updateInfo')[0]!.data.memberAvatar).toBeTruthy()

  await app.open('/extra/graphic/graphicRelease')
  await app.tap('0/9(必填)')
  await app.tap('从相册选择')
  await app.see('1/9')
  expect(mall.uploads.at(-1)!.content.length).toBeLessThan(1_000_000)
})

phoneJourney('lets an iPhone lock itself only after a video or a photo is uploaded', async ({ app, mall, device }) => {
  const lastCall = () => device.calls.filter(({ method }) => method.startsWith('KeepAwake')).at(-1)?.method
  await app.login('member 7')
  await app.open('/extra/svideo/svideoRelease', { roleType: 1 })
  mall.next('oss/front/upload', { late: 1500 })
  const album = app.page.waitForEvent('filechooser')
  await app.tap('上传短视频(必填)')
  await (await album).setFiles('demo/films/camera.mp4')
  await app.see('上传中')
  await expect.poll(lastCall).toBe('KeepAwake.keepAwake')
  await app.see('上传成功')
  await expect.poll(lastCall).toBe('KeepAwake.allowSleep')

  device.files['/_capacitor_file_/1.png'] = picture
  device.on('Camera.pickImages', () => ({ photos: [{ webPath: 'https://localhost/_capacitor_file_/1.png', format: 'png' }] }))
  await app.open('/extra/graphic/graphicRelease')
  mall.next('oss/front/upload', { late: 1500 })
  await app.tap('0/9(必填)')
  await app.tap('从相册选择', { now: true })
  await expect.poll(lastCall).toBe('KeepAwake.keepAwake')
  await app.see('1/9')
  await expect.poll(lastCall).toBe('KeepAwake.allowSleep')
}, 'ios')

phoneJourney('opens the store of a link once, and not again when the app is restarted', async ({ app, device }) => {
  const link = { url: 'qorvu://store?storeId=1001' }
  // A real phone returns the link at every start of the page.
  device.on('App.getLaunchUrl', () => link)
  await app.open('/')
  await device.happens('App.appUrlOpen', link)
  await app.seePage('/standard/store/shopHomePage')
  await app.open('/')
  await app.page.waitForTimeout(1000)
  expect(await app.path()).toBe('/pages/index/index')
})

const link = 'https://updates.example/app.wgt'
phoneJourney('installs an update, but none with a wrong signature and none that doesn\'t start', async ({ app, mall, device }) => {
  Object.assign(mall.settings, { app_android_package_edition: '1.0.0', app_android_hot_edition: '10001', app_android_hot_link: link })
  const update = async () => {
    await app.open('/')
    await app.seePage('/pages/public/appUpdate')
    await app.tap('立即更新')
  }
  device.publish(link, { '/index.html': 'Whose pages are these?' }, false)
  await update()
  await app.see('Signature verification failed.')

  device.publish(link, { '/index.html': '<title>broken</title>' })
  await update()
  await app.see('更新完成,请重启APP！')
  await app.tap('确定')
  await expect.poll(() => app.page.title()).toBe('broken')
  await expect.poll(() => app.page.title()).toBe('Lumenda')
  await app.seePage('/pages/index/index')

  mall.settings.app_android_hot_edition = '10002'
  device.publish(link, { '/index.html': packedPage().replace('<title>Lumenda', '<title>Lumenda 102') })
  await update()
  await app.tap('确定')
  await expect.poll(() => app.page.title()).toBe('Lumenda 102')
  await expect.poll(() => device.callsTo('LiveUpdate.ready').length).toBeGreaterThan(3)
})

phoneJourney('passes a new app package to the system for installation, and lets the user decline it', async ({ app, mall, device }) => {
  Object.assign(mall.settings, { app_android_package_edition: '1.0.1', app_android_package_link: 'https://updates.example/app.apk?v=1' })
  await app.open('/')
  await app.seePage('/pages/public/appUpdate')
  device.on('Filesystem.downloadFile', () => device.fail('404'))
  await app.tap('立即更新')
  await app.hear('下载出错')
  device.on('Filesystem.downloadFile', () => ({ path: '/cache/update.apk' }))
  await app.tap('立即更新')
  await expect.poll(() => device.callsTo('FileOpener.open')).toMatchObject([{ filePath: '/cache/update.apk' }])
  await app.tap('关闭')
  await app.seePage('/pages/index/index')
})

phoneJourney('opens the app store again for a user who returned without the update', async ({ app, mall, device }) => {
  Object.assign(mall.settings, { app_ios_package_edition: '1.0.1', app_ios_package_link: 'https://apps.example/app/id1' })
  device.on('AppLauncher.openUrl', () => ({ completed: true }))
  await app.open('/')
  await app.seePage('/pages/public/appUpdate')
  for (const times of [1, 2]) {
    await app.tap('立即更新')
    await expect.poll(() => device.callsTo('AppLauncher.openUrl').length).toBe(times)
  }
}, 'ios')

phoneJourney('receives chat messages in the packed app', async ({ app, demo }) => {
  await app.login('member')
  await app.open('/standard/chat/detail', { vid: 1004 })
  await app.settle()
  await demo.act('storeSays', { memberId: '1', storeId: '1004', text: '到货了' })
  await app.see('到货了')
})

const withoutPlace = {
  'location services are off': (device: Device) => device.fail('Location services are not enabled.', 'OS-PLUG-GLOC-0007'),
  'the location permission is denied': () => ({ location: 'prompt-with-rationale', coarseLocation: 'prompt-with-rationale' }),
}
for (const [state, answer] of Object.entries(withoutPlace)) phoneJourney(`finds an address in another city although ${state}`, async ({ app, device }) => {
  for (const method of ['checkPermissions', 'requestPermissions', 'getCurrentPosition']) device.on(`Geolocation.${method}`, () => answer(device))
  await app.login('member')
  await app.open('/pages/address/operate')
  await app.tap('请选择收货地址')
  await app.see('人民广场')
  await app.type('搜索地点', '北京 天安门')
  await app.tap('北京 天安门（中心公园店）')
  await app.tap('确定')
  await app.see('北京 天安门（中心公园店）')
  expect(device.callsTo('Geolocation.getCurrentPosition')).toEqual([])
})

phoneJourney('converts an iPhone\'s position to the coordinates of the map', async ({ app, mall }) => {
  await app.login('member')
  await app.open('/pages/address/operate')
  await app.tap('请选择收货地址')
  await app.see('人民广场')
  await expect.poll(() => callsTo(mall, 'place/around').at(-1)?.data.location).toMatch(/^120\.1547\d*,30\.2676/)
}, 'ios')

const notice = { notification: { data: { msgLinkInfo: JSON.stringify({ type: 'balance_change' }) } } }

phoneJourney('explains the notification permission, asks for it once, and opens the page of a notification', async ({ app, device }) => {
  let answer = (_receive: string) => {}
  const answered = new Promise<string>((resolve) => void (answer = resolve))
  device.on('PushNotifications.checkPermissions', () => ({ receive: 'prompt' }))
  device.on('PushNotifications.requestPermissions', async () => ({ receive: await answered }))
  await app.login('member')
  await app.open('/')
  await app.see('通知权限申请说明')
  expect(device.callsTo('PushNotifications.register')).toEqual([])
  answer('prompt-with-rationale')
  await app.seeNot('通知权限申请说明')
  await expect.poll(() => device.callsTo('PushNotifications.register').length).toBe(1)

  device.on('PushNotifications.checkPermissions', () => ({ receive: 'denied' }))
  await app.reload()
  await expect.poll(() => device.callsTo('PushNotifications.register').length).toBe(2)
  expect(device.callsTo('PushNotifications.requestPermissions')).toHaveLength(1)
  await device.happens('PushNotifications.pushNotificationActionPerformed', notice)
  await app.seePage('/pages/balance/list')
})

phoneJourney('asks for the notification permission on an iPhone', async ({ app, device }) => {
  device.on('PushNotifications.checkPermissions', () => ({ receive: 'prompt' }))
  await app.open('/')
  await expect.poll(() => device.calls.map(({ method }) => method).filter((method) => /^Push.*(request|register)/.test(method)))
    .toEqual(['PushNotifications.requestPermissions', 'PushNotifications.register'])
}, 'ios')

phoneJourney('adapts the colour of the status bar\'s text to the page', async ({ app, device }) => {
  const signs = () => expect.poll(() => device.callsTo('StatusBar.setStyle').at(-1)?.style)
  await app.open('/')
  await signs().toBe('DEFAULT')
  const screen = await app.page.context().newCDPSession(app.page)
  await screen.send('Emulation.setSafeAreaInsetsOverride', { insets: { top: 28 } })
  await signs().toBe('DARK')
  await app.tap('购物车')
  await signs().toBe('LIGHT')
})

phoneJourney('plays a live stream in a web view without built-in support for it', async ({ app }) => {
  await app.page.addInitScript(() => void (HTMLMediaElement.prototype.canPlayType = () => ''))
  await app.open('/extra/live/livePlayApp', { live_id: known.lives.onAir })
  await expect.poll(() => app.page.evaluate(() => document.querySelector('video')?.videoWidth)).toBeGreaterThan(0)
})

phoneJourney('shows the documents of a refused store application', async ({ app }) => {
  await app.login('member 22')
  await app.open('/vendor/switch/index')
  await app.tap('切换到店铺管理端')
  await app.tap('重新修改')
  await app.tap('下一步')
  await app.see('营业执照')
  await expect.poll(() => app.page.locator('[aria-label=营业执照] img').evaluate((picture: HTMLImageElement) => picture.naturalWidth)).toBeGreaterThan(0)
})
