import { capacityRanges, type CapacityCity } from '@/api/business'
import { normalizeCapacityCityList } from '@/utils/o2oCapacity'

type RangeAnswer = Awaited<ReturnType<typeof capacityRanges>>['data']

/** The server sends the cities as a list, or as a list inside an object. */
const listOf = (data: RangeAnswer) => Array.isArray(data) ? data : data?.list ?? data?.cityList ?? data?.capacityCityList

/** The cities with same-city delivery. */
export const readCities = async () => {
  const answer = await capacityRanges()
  const cities = answer.state === 200 ? normalizeCapacityCityList(listOf(answer.data)) : []
  return { ...answer, data: cities.filter(({ cityName }) => cityName) }
}

interface CityQuery { id?: string, cityCode?: string, cityName?: string }

const text = (value: unknown) => String(value ?? '')
const hasId = (city: CapacityCity, { id }: CityQuery) => text(city.id) === id
const hasCode = (city: CapacityCity, { cityCode }: CityQuery) => text(city.cityCode) === cityCode
const hasName = (city: CapacityCity, { cityName }: CityQuery) => text(city.cityName) === cityName

/** Whether the last opened city is the city in the query. */
export const isMatchedCity = (city: CapacityCity | undefined, query: CityQuery): boolean => {
  if (!city?.cityName) return false
  if (query.id) return hasId(city, query)
  return (!query.cityCode || hasCode(city, query)) && (!query.cityName || hasName(city, query))
}

/** The city that fits the query best; the first city if the query is empty. */
export const findCityInfo = <City extends CapacityCity>(cities: City[], query: CityQuery): City | undefined => {
  const { id, cityCode, cityName } = query
  const find = (...tests: ((city: City, query: CityQuery) => boolean)[]) => cities.find((city) => tests.every((test) => test(city, query)))
  if (!id && !cityCode && !cityName) return cities[0]
  return (id ? find(hasId) : undefined)
    ?? (cityCode && cityName ? find(hasCode, hasName) : undefined)
    ?? (cityCode ? find(hasCode) : undefined)
    ?? (cityName ? find(hasName) : undefined)
}
