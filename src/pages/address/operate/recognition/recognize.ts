import { getRegionCodePath, type RegionCodes } from '@/utils/regionCodes'
import { PlaceError } from '../locate'
import { readDoorPlate, splitEstate, withoutJunk } from './doorPlate'
import { readLabels, type LabelledFields } from './labels'
import { parseAddress } from './parseAddress'
import type { RegionEntry } from './regionTree'

interface Places { addressAll: string, subAddress: string, detailAddress: string }
/** Form fields read from a text. The coordinates are empty, so that they are looked up on saving. */
export interface Recognized extends Places, RegionCodes { latitude: '', longitude: '', memberName?: string, telMobile?: string }

const isValidName = (name: string) =>
  name.trim() !== '' && name.trim().length <= 25 && !/手机|电话|所在|地区|地址|1[3-9]\d{9}/.test(name)
const isValidPhone = (number: string) => /^1[3-9]\d{9}$/.test(number)

const parserText = (text: string, { memberName, telMobile, regionAddress, detailAddress }: LabelledFields) =>
  regionAddress || detailAddress ? [memberName, telMobile, regionAddress + detailAddress].filter(Boolean).join('\n') : text

/** Text that follows the county's name in the region field (所在地区) of a pasted text, such as a road. */
const suffixOf = (regionAddress: string, county: string) => {
  const region = regionAddress.replace(/\s/g, '')
  const place = region.indexOf(county)
  return place < 0 ? '' : withoutJunk(region.slice(place + county.length))
}

/** Distributes the address text among the form's fields. */
const placesOf = ({ regionAddress, detailAddress }: LabelledFields, detail: string, region: string, suffix: string): Places => {
  const isLabelled = Boolean(regionAddress && detailAddress)
  // Addresses copied from other apps have their town in the region field. Some repeat it in the details.
  const town = detailAddress.includes(suffix) ? '' : suffix
  const doorText = isLabelled ? town + detailAddress : detail
  const plate = readDoorPlate(doorText)
  if (isLabelled) return { addressAll: plate?.place ?? doorText, subAddress: region, detailAddress: plate?.door ?? '' }
  const { place, door } = plate ?? splitEstate(doorText)
  return place
    ? { addressAll: place, subAddress: region + suffix, detailAddress: door }
    : { addressAll: region, subAddress: suffix, detailAddress: door }
}

/** Reads a pasted address; throws a `PlaceError` when it names no county. */
export const recognize = (text: string, tree: RegionEntry[]): Recognized => {
  const labelled = readLabels(text)
  const { regions, detail, name, phones } = parseAddress(parserText(text, labelled), tree)
  const county = regions[2]
  const codes = getRegionCodePath(county?.value)
  if (!county || !codes) throw new PlaceError('未识别到完整的省市区信息')

  const names = regions.map((region) => region.text)
  const region = names.filter((each, index) => each !== names[index - 1]).join('')
  const memberName = [labelled.memberName, name].find(isValidName)?.trim()
  const telMobile = [labelled.telMobile, ...phones].find(isValidPhone)
  return {
    ...placesOf(labelled, detail, region, suffixOf(labelled.regionAddress, county.text)),
    ...codes,
    latitude: '',
    longitude: '',
    ...memberName && { memberName },
    ...telMobile && { telMobile },
  }
}
