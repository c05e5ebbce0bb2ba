import { beforeEach, expect, it, vi } from 'vitest'
import { hideTabBar, tabBar } from '@/shell'
import { useStore } from '@/store'

const request = vi.hoisted(() => vi.fn())
vi.mock('@/utils/request', () => ({ ask: request, askList: request, act: request }))
const { diyStyle_var, dynaSetTabbar, mix_diyStyle, readFamily, refreshDiyStyle, set16ToRgb } = await import('./index')

const families = (...styles: unknown[]) => ({ state: 200, data: styles.map((style) => style ? JSON.stringify(style) : '') })

beforeEach(() => request.mockReset())

it.each([
  ['#58c144', 0.1, 'rgba(88,193,68,0.1)'],
  ['#FFF', undefined, 'rgb(255,255,255)'],
  ['rgb(1,2,3)', 0.1, undefined],
  ['#12345', 0.1, undefined],
])('turns %s with alpha %s into %s', (color, alpha, expected) => {
  expect(set16ToRgb(color, alpha)).toBe(expected)
})

it('reads a colour family up to its first missing field, and derives the halo colour', () => {
  expect(readFamily('map_text', '--color_halo', { mainColor: 'rgb(251, 45, 45)', mainLinearColor: 'red', subColor: 'blue', priceColor: 'black' })).toEqual({
    '--color_main': 'rgb(251, 45, 45)',
    '--color_halo': 'rgba(251,45,45,0.1)',
    '--color_main_bg': 'red',
    '--color_main_chat_bg': 'red',
  })
})

it('replaces the default colours by the loaded ones, and keeps them after a failed or incomplete load', async () => {
  expect(diyStyle_var.value['--color_main']).toBe('#58c144')
  request.mockResolvedValueOnce(families({ mainColor: '#fb2d2d' }, { mainColor: '#9344FF' }))
  await Promise.all([refreshDiyStyle(), refreshDiyStyle()])
  expect(request).toHaveBeenCalledTimes(1)
  expect(mix_diyStyle.value).toContain('--color_main:#fb2d2d;')
  expect(diyStyle_var.value['--color_integral_price']).toBe('#9344FF')

  vi.spyOn(console, 'warn').mockReturnValue()
  request.mockResolvedValueOnce(families(undefined, { mainColor: '#000' }))
  await refreshDiyStyle()
  request.mockResolvedValueOnce({ state: 200, data: ['no json'] })
  await refreshDiyStyle()
  request.mockRejectedValueOnce(new Error('offline'))
  await refreshDiyStyle()
  expect(useStore().x_diyStyle['--color_main']).toBe('#fb2d2d')
})

it('shows the tab bar when its style has loaded, or after 3 seconds', async () => {
  vi.useFakeTimers()
  tabBar.items = [{ path: '/a', text: 'A', iconPath: 'a', selectedIconPath: 'a' }]
  let answer!: (value: unknown) => void
  request.mockReturnValueOnce(new Promise((resolve) => void (answer = resolve)))
  dynaSetTabbar()
  expect(tabBar.isShown).toBe(false)
  await vi.advanceTimersByTimeAsync(3000)
  expect(tabBar.isShown).toBe(true)
  hideTabBar()
  answer({ state: 200, data: [JSON.stringify({ data: [{ title: '新' }] })] })
  await vi.runAllTimersAsync()
  expect(tabBar.isShown).toBe(false)
  expect(tabBar.items[0]!.text).toBe('新')
  vi.useRealTimers()
})
