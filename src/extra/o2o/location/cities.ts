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

const isSame = (city: CapacityCity, query: CityQuery, name: keyof CityQuery) => String(city[name] ?? '') === query[name]

/** Whether `city` is the city that the page's query names. */
export const isMatchedCity = (city: CapacityCity | undefined, query: CityQuery): boolean => {
  if (!city?.cityName) return false
  if (query.id) return isSame(city, query, 'id')
  return (['cityCode', 'cityName'] as const).every((name) => !query[name] || isSame(city, query, name))
}

/** The city that fits the query best; the first city if the query is empty. */
export const findCityInfo = <City extends CapacityCity>(cities: City[], query: CityQuery): City | undefined => {
  const find = (...names: (keyof CityQuery)[]) => names.every((name) => query[name])
    ? cities.find((city) => names.every((name) => isSame(city, query, name)))
    : undefined
  if (!query.id && !query.cityCode && !query.cityName) return cities[0]
  return find('id') ?? find('cityCode', 'cityName') ?? find('cityCode') ?? find('cityName')
}
