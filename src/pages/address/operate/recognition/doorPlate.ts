/** An address split into the building (`place`) and the door number in it. */
interface DoorPlate { place: string, door: string }

const gap = '[\\s-]*'
const numerals = '[一二三四五六七八九十百]+'
const building = '(?:幢|栋|号楼|座)'
const unit = `(?:\\d+|${numerals})(?:单元|门|梯)`
const floor = `(?:(?:负?\\d+|地下\\d+|B\\d+|${numerals})[楼层]|B?\\d+[Ff])`
const roomWord = '(?:室|房|户|商铺|铺|档|摊位)'
const room = `[A-Za-z]?\\d{1,5}${roomWord}?`

/** Pattern that splits a text into a place and the part that matches `rest`. The place is as short as possible. */
const after = (rest: string) => new RegExp(`^([^]+?)${gap}${rest}$`)

const twice = after(`(\\d+)(${building})${gap}(\\d+)单元${gap}\\2${building}${gap}\\4单元${gap}([A-Za-z]?\\d{2,5}[^]*)`)
const inBuilding = after(`(\\d+号楼|\\d+[幢栋]|[A-Za-z甲乙丙丁\\d]+座)${gap}([^]*)`)
const beginsWithDoor = new RegExp(`^(?:${unit}|${floor}|${room})`)
const onFloor = after(`(${floor})(?:${gap}(${room}[^]*))?`)
const inUnit = after(`(${unit})(?:${gap}(${room}[^]*))?`)
const namedRoom = after(`([A-Za-z]?\\d{1,5}${roomWord}[^]*)`)

const clean = (text: string) => withoutJunk(text).trim()
export const withoutJunk = (text: string) => text.replace(/^[\s\-:：,，;；]+/, '')

/** Splits "阳光小区8号楼808" at its building, floor, unit or room; undefined for a text without any of these. */
export const readDoorPlate = (doorText: string): DoorPlate | undefined => {
  const text = clean(doorText)
  const doubled = twice.exec(text)
  if (doubled) {
    const [, place, number, kind, unitNumber, rest] = doubled
    return { place: `${place}-${number}${kind}`, door: `${unitNumber}单元${rest}` }
  }
  const [, place, name, door = ''] = inBuilding.exec(text) ?? []
  if (beginsWithDoor.test(door)) return { place: `${place}-${name}`, door }
  const found = onFloor.exec(text) ?? inUnit.exec(text) ?? namedRoom.exec(text)
  return found ? { place: found[1]!, door: found[2]! + (found[3] ?? '') } : undefined
}

const estateWords = ['小区', '北区', '南区', '东区', '西区', '花园', '名苑', '家园', '公寓', '大厦', '广场', '中心', '苑', '城', '府', '园', '村']

/** A building and its unit, written twice. */
const repeated = /^(\d+)[幢栋号楼][\s-]*(\d+)单元(?=\1[幢栋号楼][\s-]*\2单元)/

/** Splits a text that `readDoorPlate` can't split, after the name of the housing estate. `place` is empty if the text contains no such name. */
export const splitEstate = (doorText: string): DoorPlate => {
  const text = clean(doorText)
  for (let end = 2; end < text.length; end += 1) {
    const place = text.slice(0, end)
    const rest = text.slice(end).replace(/^[\s-]+/, '')
    if (estateWords.some((word) => place.endsWith(word)) && /^\d+(?:[号栋幢座楼室]|单元)/.test(rest)) return { place, door: rest.replace(repeated, '') }
  }
  return { place: '', door: text.replace(repeated, '') }
}
