import { defineStore } from 'pinia'
import { events, storage, type StoredKey } from '@/shell'

/** A place for same-city shopping, as locating and the location pages leave it. */
export interface Area {
  /** Where it comes from: located, one of the member's addresses, the map, or a search. */
  way?: 'locate' | 'address' | 'choose' | 'poi'
  latitude?: number | string
  longitude?: number | string
  cityName?: string
  cityCode?: string
  districtCode?: string
  adcode?: string
  /** What a located place is called. */
  regionData?: { name: string, desc: string }
  /** What a place of the map is called. */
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

const storedArea = (key: StoredKey): Area => {
  const area = storage.get<Area>(key)
  return area?.latitude && area.longitude ? area : {}
}

let locate: (isRestore?: boolean) => Promise<CityInfo> = async () => ({ state: 500, reason: 'location_failed' })
/** The start module says how the phone is located. */
export const setLocator = (locator: typeof locate) => void (locate = locator)

export const useLocation = defineStore('location', {
  state: () => ({
    /** The chosen place of delivery. */
    area_variant: storedArea('area_variant'),
    /** Where the phone was last. */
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

    /** The member's address goes with him: what is left is where the phone is. */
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

    /** Locates the phone and delivers there: 1 when it was found, else 0. `isRestore` asks the phone anew. */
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
        // Whoever has chosen a place meanwhile wants that one.
        const { way = 'locate' } = this.area_variant
        if (this.area_variant === before || way === 'locate') this.setAreaVar(wrapperFn(info))
        this.setLocateStatus({ stage: 'success', pending: false, value: 1, attempted: true, reason: '' })
        return 1
      } catch {
        return fail('location_exception')
      }
    },
  },
})

events.on('session:ended', () => useLocation().forgetAddress())
