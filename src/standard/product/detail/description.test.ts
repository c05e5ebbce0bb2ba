import { expect, it } from 'vitest'
import { readDescription } from './description'

it('removes the gaps between pictures, and reads the hidden background', () => {
  const { html, goodsDetailsBg } = readDescription([
    '&lt;style&gt;.ssd-module-wrap{width:750px}&lt;/style&gt;', '        ',
    '&lt;p style="display:none;" data-background="background:#eee url("a.png")"&gt;&lt;/p&gt;<i style="background-repeat:no-repeat;color:red">',
  ].join('\n'))
  expect(html).toBe('<style>.ssd-module-wrap .ssd-module{margin-top:-1px}.ssd-module-wrap{line-height:0;width:750px}</style>'
    + '<p style="display:none;" data-background="background:#eee url("a.png")"></p><i style="color:red">')
  expect(goodsDetailsBg).toBe('background:#eee url("a.png")')
})

it('removes only the line breaks from a plain description', () => {
  expect(readDescription('<p>一</p>\n<p>二</p>')).toEqual({ html: '<p>一</p><p>二</p>', goodsDetailsBg: undefined })
})
