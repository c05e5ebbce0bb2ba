import type { RegionEntry } from './regionTree'

interface ParsedAddress {
  /** Province, city and county; empty when the county isn't certain. */
  regions: RegionEntry[]
  /** Address text after the region. */
  detail: string
  name: string
  phones: string[]
}

interface Found { regions: RegionEntry[], start: number, end: number, named: number }

const labels = /(^|[\s,，;；。])(?:联系方式|联系人|联系电话|收件人|收货人|收货地址|所在地区|详细地址|地址|电话|手机号码|手机号|姓名)\s*[:：]?/g
const phone = /(?:\+?86[ -]?)?(1[3-9]\d[ -]?\d{4}[ -]?\d{4})(?!\d)/g
const postcode = /^\d{6}$/
const gaps = /[\s,，;；。]+/

const shortName = (name: string) => name.replace(/(?:特别行政区|(?:壮族|回族|维吾尔)?自治区|省|市)$/, '')

/** Length of the province's or city's name if it stands at this position, else 0. */
const lengthAt = (text: string, at: number, name: string) =>
  [name, shortName(name)].find((form) => form.length > 1 && text.startsWith(form, at))?.length ?? 0

/** All counties named at this position, with or without province and city. Only a county's full name counts: "西湖" alone may be a road. */
const countiesAt = (text: string, start: number, tree: RegionEntry[]) => {
  const found: Found[] = []
  const descend = (entries: RegionEntry[], above: RegionEntry[], at: number, named: number) => {
    for (const entry of entries) {
      if (above.length === 2) {
        if (entry.text && text.startsWith(entry.text, at)) found.push({ regions: [...above, entry], start, end: at + entry.text.length, named: named + 1 })
        continue
      }
      const regions = [...above, entry]
      const length = lengthAt(text, at, entry.text)
      const next = at + length
      if (length) descend(entry.children, regions, next + /^[\s,，-]*/.exec(text.slice(next))![0].length, named + 1)
      descend(entry.children, regions, at, named)
    }
  }
  descend(tree, [], start, 0)
  return found
}

/** The county that the text names most fully; undefined when several fit equally well. For example, many cities have a "鼓楼区". */
const findRegion = (text: string, tree: RegionEntry[]): Found | undefined => {
  const found = [...text].flatMap((_, start) => countiesAt(text, start, tree))
  const most = Math.max(...found.map(({ named }) => named))
  const [best, ...others] = found.filter(({ named }) => named === most)
  return others.some(({ regions }) => regions[2] !== best!.regions[2]) ? undefined : best
}

const isName = (text: string) => /^(?:[\u4e00-\u9fa5]{2,5}|[\u4e00-\u9fa5]+(?:·[\u4e00-\u9fa5]+)+|[A-Za-z][A-Za-z.]+)$/.test(text) && text !== '中国'
const isPlace = (text: string) => /[省市区县镇乡村路街道巷弄号楼栋幢座室层元苑园城厦场门侧]$/.test(text)

/** Finds the region, the rest of the address after it, the name before or after both, and the phone numbers anywhere in the text. */
export const parseAddress = (source: string, tree: RegionEntry[]): ParsedAddress => {
  const phones = [...source.matchAll(phone)].map(([, number]) => number!.replace(/[ -]/g, ''))
  const text = source.replace(phone, '\n').replace(labels, '$1')
  const region = findRegion(text, tree)
  const before = text.slice(0, region?.start ?? text.length).split(gaps)
  const after = region ? text.slice(region.end).split(gaps).filter(Boolean) : []
  const nameBefore = before.find(isName)
  // The first piece after the region belongs to the address, so it can't be the name.
  const nameAfter = nameBefore ? undefined : after.slice(1).reverse().find((piece) => isName(piece) && !isPlace(piece))
  return {
    regions: region?.regions ?? [],
    detail: after.filter((piece) => piece !== nameAfter && !postcode.test(piece)).join(' '),
    name: nameBefore ?? nameAfter ?? '',
    phones,
  }
}
