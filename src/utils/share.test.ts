import { beforeEach, expect, it, vi } from 'vitest'
import config from '@/config'
import { messages } from '@/shell/messages'
import { globalData } from '@/store/globalData'

const size = vi.hoisted(() => vi.fn(() => 30_000))
const tried = vi.hoisted(() => [] as string[])
vi.mock('@/shell/pictures', () => ({
  imageInfo: async (path: string) => ({ path, width: 1000, height: 500 }),
  compressImage: async (_path: string, { width, height, quality }: Record<string, number>) => {
    tried.push(`${width}x${height} ${quality}`)
    return { target: 'small.jpg', size: size(), width, height }
  },
}))
const { phone } = await import('@/shell')
const { buildAppPosterUrl } = await import('./appPoster')
const { weiXinAppShare } = await import('./weiXinAppShare')
const { prepareWeixinShareImage } = await import('./weixinShareImage')

const share = vi.fn(async () => {})
beforeEach(() => {
  phone.wechat = { isInstalled: async () => true, login: async () => ({ code: '' }), share }
  share.mockClear()
  tried.length = 0
  globalData.isH5 = '0'
})

it('shares an app page with a link that opens the app, and accepts the misspelt scene name', () => {
  const href = `${config.apiUrl}standard/product/detail?productId=5`
  weiXinAppShare(0, 'WXSenceTimeline', { href, title: '桃' })
  expect(share).toHaveBeenLastCalledWith(expect.objectContaining({
    scene: 'WXSceneTimeline', href: `${config.apiUrl}share/app_launch.html?url=standard%2Fproduct%2Fdetail%3FproductId%3D5`,
  }))
  weiXinAppShare(0, 'WXSceneSession', { href: 'https://elsewhere.example/a' })
  expect(share).toHaveBeenLastCalledWith(expect.objectContaining({ href: 'https://elsewhere.example/a' }))
  globalData.isH5 = '1'
  weiXinAppShare(0, 'WXSceneSession', { href })
  expect(share).toHaveBeenLastCalledWith(expect.objectContaining({ href }))
})

it.each([
  ['images/a.png', `${config.imageHost}/images/a.png`], ['/images/a.png', `${config.imageHost}/images/a.png`],
  ['https://a.example/a.png', 'https://a.example/a.png'], ['blob:http://a.example/1', 'blob:http://a.example/1'], ['', ''],
])('shares the picture "%s" with the URL "%s"', (imageUrl, address) => {
  weiXinAppShare(2, 'WXSceneSession', { imageUrl })
  expect(share).toHaveBeenLastCalledWith(expect.objectContaining({ imageUrl: address }))
})

it('refuses incomplete cards and cards for the timeline, and shows why sharing has failed', async () => {
  const card = { miniProgramPath: '/pages/a?b=1', imageUrl: 'cover.png', href: 'https://a.example', title: '桃' }
  expect(weiXinAppShare(5, 'WXSceneTimeline', card)).toBe(false)
  expect(weiXinAppShare(5, 'WXSceneSession', { ...card, href: '' })).toBe(false)
  expect(share).not.toHaveBeenCalled()

  vi.spyOn(console, 'error').mockReturnValue()
  share.mockRejectedValueOnce({ errCode: 0, errMsg: '服务忙' })
  expect(weiXinAppShare(5, 'WXSceneSession', card)).toBe(true)
  await vi.waitFor(() => expect(messages.questions[0]?.options.content).toBe('错误码：0\n服务忙'))
  expect(share).toHaveBeenCalledWith(expect.objectContaining({ miniProgram: expect.objectContaining({ path: 'pages/a?b=1', webUrl: 'https://a.example' }) }))
})

it('shrinks a cover until it is small enough, or throws an error', async () => {
  size.mockReturnValueOnce(20_480).mockReturnValueOnce(20_479)
  expect((await prepareWeixinShareImage('cover.png')).target).toBe('small.jpg')
  expect(tried).toEqual(['480x240 80', '320x160 65'])
  await expect(prepareWeixinShareImage('cover.png')).rejects.toThrow('分享封面压缩失败，请更换封面后重试')
  expect(tried).toHaveLength(6)
})

it.each([['SHOP', 1], ['goods', 0], ['goods', 1.5], ['live', 'abc']])('throws an error for a poster of the type "%s" with the ID %s', (type, id) => {
  expect(() => buildAppPosterUrl(type, id)).toThrow('分享信息不完整')
})
it('builds the URL of a poster', () => {
  expect(buildAppPosterUrl('goods', '15')).toMatch(/sharePoster\?businessType=GOODS&businessId=15$/)
})
