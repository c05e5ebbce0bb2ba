import { layOver, openOutside, platform, type Maps, type PhoneError, type Place } from '@/shell'

/** Map functions for phones without native ones. `choosePlace` shows a map over the current page. */
export const ownMaps: Maps = {
  async choosePlace(near, mayLocate) {
    const { default: chooser } = await import('./PlaceChooser.vue')
    const place = await layOver<Place>(chooser, { near, mayLocate })
    if (!place) throw { errMsg: 'chooseLocation:fail cancel' } satisfies PhoneError
    return place
  },
  /** Opens the phone's map app through its URL scheme. */
  openPlace({ latitude, longitude, name, scale = 18 }) {
    const point = `${latitude},${longitude}`
    const label = encodeURIComponent(name)
    return openOutside(platform === 'ios' ? `maps:?ll=${point}&q=${label}&z=${scale}` : `geo:${point}?z=${scale}&q=${point}(${label})`)
  },
}
