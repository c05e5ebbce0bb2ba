export interface RegionCodes { provinceCode: string, cityCode: string, districtCode: string }

/** Codes of a district, its city and its province, derived from its six-digit area code; undefined for any other text. */
export const getRegionCodePath = (adcode: unknown): RegionCodes | undefined => {
  const code = String(adcode ?? '')
  if (code.length !== 6) return undefined
  return { provinceCode: `${code.slice(0, 2)}0000`, cityCode: `${code.slice(0, 4)}00000000`, districtCode: `${code}000000` }
}

export const noCodes: RegionCodes = { provinceCode: '', cityCode: '', districtCode: '' }
export const hasCodes = ({ provinceCode, cityCode, districtCode }: RegionCodes) => Boolean(provinceCode && cityCode && districtCode)
