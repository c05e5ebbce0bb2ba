import { expect, test } from 'vitest'
import { areaHeightOf, iconSizeOf, pagesOf, type NavBlock } from './navLayout'

const entries = Array.from({ length: 11 }, (_, index) => index)
const nav = (settings: Partial<NavBlock>): NavBlock => ({ type: 'nav', style_set: 'nav', icon_set: 'up', page_set: 'scroll', page_num: 10, ...settings })

test.each<[settings: Partial<NavBlock>, pages: number[], height: number, icon: number]>([
  [{ slide: 25 }, [10, 1], 242, 50],
  [{ slide: '60', icon_set: 'left' }, [10, 1], 282, 108],
  [{ slide: 60, icon_set: 'no-icon', page_num: '4' }, [4, 4, 3], 86, 120],
  [{ slide: 60, style_set: 'tag-nav' }, [10, 1], 930, 120],
  [{ slide: 25, page_set: '' }, [11], 343, 50],
  [{ slide: 25, page_num: 0 }, [11], 343, 50],
])('lays out a navigation block with %j', (settings, lengths, height, icon) => {
  const block = nav(settings)
  const pages = pagesOf(entries, block)
  expect(pages.map((page) => page.length)).toEqual(lengths)
  expect(areaHeightOf(block, pages[0]!.length)).toBe(height)
  expect(iconSizeOf(block)).toBe(icon)
})
