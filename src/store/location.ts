import { defineStore } from 'pinia'
import { events, storage, type StoredKey } from '@/shell'

/** A place for same-city shopping, set by locating the phone or on the location pages. */
export interface Area {
  /** How the place was chosen: by locating the phone, from the member's addresses, on the map, or by a search. */
  way?: 'locate' | 'address' | 'choose' | 'poi'
  latitude?: number | string
  longitude?: number | string
  cityName?: string
  cityCode?: string
  districtCode?: string
  adcode?: string
  /** Name of a place found by locating the phone. */
  regionData?: { name: string, desc: string }
  /** Name of a place chosen on the map. */
  name?: string
  address?: string
  location?: string
  addressId?: number | string
  addressAll?: string
  rawAddressAll?: string
  subAddress?: string
  detailAddress?: string
  mobile?: string
}

export type FailureReason = 'review_disabled' | 'setting_failed' | 'permission_denied' | 'location_failed' | 'location_exception'

export type CityInfo = { state: 200 } & Area | { state: 500, reason: FailureReason }

interface LocateStatus {
  stage: 'idle' | 'locating' | 'success' | 'failed' | 'skipped'
  pending: boolean
  value: 0 | 1
  attempted: boolean
  reason: FailureReason | ''
}

export interface City { cityName?: string, [field: string]: unknown }

/** Whether the user has chosen the place. Otherwise it was found by locating the phone. */
const isChosen = ({ way = 'locate' }: Area) => way !== 'locate'

const storedArea = (key: StoredKey): Area => {
  const area = storage.get<Area>(key)
  return area?.latitude && area.longitude ? area : {}
}

let locate: (isRestore?: boolean) => Promise<CityInfo> = async () => ({ state: 500, reason: 'location_failed' })
/** Sets the function that locates the phone. */
export const setLocator = (locator: typeof locate) => void (locate = locator)

export const useLocation = defineStore('location', {
  state: () => ({
    /** Delivery address for same-city shopping: chosen by the user, or the phone's position. */
    area_variant: storedArea('area_variant'),
    /** The phone's last known position. */
    location_variant: storedArea('location_variant'),
    location_status: { stage: 'idle', pending: false, value: 0, attempted: false, reason: '' } as LocateStatus,
    currentCity: storage.get<City>('currentCity') || {} as City,
  }),

  getters: {
    areaGetter: (state) => state.area_variant,
    locationGetter: (state) => state.location_variant,
    statusGetter: (state) => state.location_status,
  },

  actions: {
    setAreaVar(area: Area) {
      this.area_variant = area
      storage.set('area_variant', area)
    },

    setLocationVar(area: Area) {
      this.location_variant = area
      storage.set('location_variant', area)
    },

    /** Replaces the member's address by the phone's position, after a logout or once the address is deleted. */
    forgetAddress() {
      const place = this.location_variant
      this.setAreaVar(place.latitude ? { ...place, way: 'locate' } : {})
    },

    setLocateStatus(status: Partial<LocateStatus>) {
      this.location_status = { ...this.location_status, ...status }
    },

    setCurrentCity(city: City) {
      this.currentCity = city
    },

    /** Locates the phone and uses its position as delivery address. Returns 1 on success, else 0. `isRestore`: doesn't reuse a position found earlier. */
    async getLocation({ wrapperFn = (area) => area, isRestore }: { wrapperFn?: (area: Area) => Area, isRestore?: boolean } = {}): Promise<0 | 1> {
      const fail = (reason: FailureReason): 0 => {
        const isSkipped = reason === 'review_disabled'
        this.setLocateStatus({ stage: isSkipped ? 'skipped' : 'failed', pending: false, value: 0, attempted: !isSkipped, reason })
        return 0
      }
      const before = this.area_variant
      this.setLocateStatus({ stage: 'locating', pending: true, attempted: true, reason: '' })
      try {
        const info = await locate(isRestore)
        if (info.state !== 200) return fail(info.reason)
        this.setLocationVar(info)
        // A place that the user chose while the phone was being located takes precedence.
        if (this.area_variant === before || !isChosen(this.area_variant)) this.setAreaVar(wrapperFn(info))
        this.setLocateStatus({ stage: 'success', pending: false, value: 1, attempted: true, reason: '' })
        return 1
      } catch {
        return fail('location_exception')
      }
    },
  },
})

/** The place that a logout has removed. If the same member logs in again, shopping continues with this place. */
let earlier: { memberId: unknown, area: Area } | undefined

events.on('session:ended', ({ memberId }) => {
  const location = useLocation()
  earlier = isChosen(location.area_variant) ? { memberId, area: location.area_variant } : undefined
  location.forgetAddress()
})
events.on('session:started', ({ memberId }) => {
  const location = useLocation()
  if (earlier?.memberId === memberId && !isChosen(location.area_variant)) location.setAreaVar(earlier!.area)
  earlier = undefined
})
