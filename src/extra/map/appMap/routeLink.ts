import type { Area } from '@/store/location'

interface Destination { latitude: number, longitude: number, name: string }

const linkOf = (path: string, query: Record<string, string | number | undefined>) =>
  `${path}?${Object.entries(query).map(([name, value]) => `${name}=${encodeURIComponent(value ?? '')}`).join('&')}`

/** Opens the route in Android's map app; without a known position the app finds the start by itself. */
export const androidLink = ({ latitude, longitude, name }: Destination, here: Area) => linkOf('amapuri://route/plan', {
  sourceApplication: 'lumenda', sid: 'A', slat: here.latitude, slon: here.longitude, sname: '我的位置',
  did: 'B', dlat: latitude, dlon: longitude, dname: name, dev: 0, t: 0,
})

/** Shows the place in the map app of iOS. */
export const iosLink = ({ latitude, longitude, name }: Destination) =>
  linkOf('iosamap://viewMap', { sourceApplication: 'applicationName', poiname: name, lat: latitude, lon: longitude, dev: 0 })
