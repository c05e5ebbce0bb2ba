import type { DivIconOptions, LatLngExpression, Marker as LeafletMarker, TooltipOptions } from 'leaflet'
import type { Coordinates } from '@/shell'

/** The map library, loaded with the first map. */
export const loadMap = async () => {
  const [{ default: library }] = await Promise.all([import('leaflet'), import('leaflet/dist/leaflet.css')])
  return library
}

/** A part of a label; a "\n" begins a new line. */
export interface LabelPart { text: string, isStrong?: boolean }

export interface Marker extends Coordinates {
  id: number | string
  /** URL of the marker's picture. Without it a pin is drawn. */
  iconPath?: string
  /** URL of a picture that is used if `iconPath` can't be loaded. */
  fallbackIcon?: string
  /** Cuts the picture into a circle with a white edge. */
  isRound?: boolean
  /** URL of a picture of a pin. The picture at `iconPath` is drawn inside the pin's circle. */
  pinPath?: string
  /** In px. */
  size?: number
  /** Label that always shows at the marker. */
  callout?: string | LabelPart[]
}
export interface Line { points: Coordinates[], color?: string, width?: number, isDotted?: boolean }
export interface Polygon { points: Coordinates[], strokeColor?: string, strokeWidth?: number, fillColor?: string }

/** Centre of a map as long as no place is known. */
export const usualCentre: Coordinates = { latitude: 30.25, longitude: 120.16 }

export const toPoint = ({ latitude, longitude }: Coordinates): LatLngExpression => [Number(latitude), Number(longitude)]

const pin = '<svg viewBox="0 0 24 32" width="28" height="37"><path fill="var(--color_main)" stroke="#fff" d="M12 1C5.9 1 1 5.9 1 12c0 8 11 19 11 19s11-11 11-19C23 5.9 18.1 1 12 1z"/><circle cx="12" cy="12" r="4.5" fill="#fff"/></svg>'

const pictureOf = ({ iconPath = '', fallbackIcon, isRound, size = 36 }: Marker) => {
  const picture = document.createElement('img')
  picture.onerror = () => {
    picture.onerror = null
    if (fallbackIcon) picture.src = fallbackIcon
  }
  picture.src = iconPath
  picture.style.cssText = `width:${size}px;height:${size}px`
  if (isRound) picture.style.cssText += `;box-sizing:border-box;border:${size / 24}px solid #fff;border-radius:50%;background:#fff;object-fit:cover`
  return picture
}

const pinOf = (marker: Marker) => {
  const pinPicture = document.createElement('img')
  pinPicture.src = marker.pinPath!
  pinPicture.style.cssText = 'width:36px;height:42px'
  const window = pictureOf({ ...marker, size: 26, isRound: true })
  window.style.cssText += ';position:absolute;top:4px;left:5px;border:0'
  return [pinPicture, window]
}

export const labelOf = (callout: string | LabelPart[]) => {
  const label = document.createElement('b')
  for (const { text, isStrong } of typeof callout === 'string' ? [{ text: callout, isStrong: false }] : callout) {
    const part = document.createElement(isStrong ? 'strong' : 'span')
    part.textContent = text
    label.append(part)
  }
  return label
}

/** Icon of a marker. Built from DOM elements, not from an HTML text: the pictures' URLs come from other users and could contain HTML. */
export const markerIcon = (marker: Marker): DivIconOptions => {
  const { iconPath, pinPath, size = 36 } = marker
  const box = document.createElement('div')
  if (pinPath) box.append(...pinOf(marker))
  else if (iconPath) box.append(pictureOf(marker))
  else box.innerHTML = pin
  const [width, height] = pinPath ? [36, 45] : iconPath ? [size, size] : [28, 37]
  return { html: box, className: 'map-marker', iconSize: [width, height], iconAnchor: [width / 2, height] }
}

const doMeet = (one: DOMRect, other: DOMRect) =>
  one.left < other.right && other.left < one.right && one.top < other.bottom && other.top < one.bottom

/** Puts each label where it covers no marker and no other label, above its own marker if possible. Labels of later markers are placed first. */
export const placeLabels = (markers: LeafletMarker[], frame: DOMRect) => {
  const taken = markers.map((marker) => marker.getElement()!.getBoundingClientRect())
  for (const marker of [...markers].reverse()) {
    const label = marker.getTooltip()
    if (!label) continue
    const [width, height] = marker.getIcon().options.iconSize as [number, number]
    const sides: TooltipOptions[] = [
      { direction: 'top', offset: [0, -height] },
      { direction: 'bottom', offset: [0, 0] },
      { direction: 'left', offset: [-width / 2, -height / 2] },
      { direction: 'right', offset: [width / 2, -height / 2] },
    ]
    const put = (side: TooltipOptions) => {
      Object.assign(label.options, side)
      label.update()
      return label.getElement()!.getBoundingClientRect()
    }
    const isFree = (side: TooltipOptions) => {
      const place = put(side)
      const isInside = place.left >= frame.left && place.right <= frame.right && place.top >= frame.top && place.bottom <= frame.bottom
      return isInside && !taken.some((other) => doMeet(place, other))
    }
    taken.push(put(sides.find(isFree) ?? sides[0]!))
  }
}
