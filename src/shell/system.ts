import { Capacitor } from '@capacitor/core'

/** The phone's system. In a browser, the user agent tells which phone it is. */
const readPlatform = () => {
  const platform = Capacitor.getPlatform()
  if (platform !== 'web') return platform
  return /iphone|ipad|ipod/i.test(navigator.userAgent) ? 'ios' : /android/i.test(navigator.userAgent) ? 'android' : 'web'
}

export const platform = readPlatform()

const inset = (name: string) => {
  const probe = document.createElement('i')
  probe.style.cssText = `position:fixed;height:var(${name})`
  document.body.append(probe)
  const height = probe.offsetHeight
  probe.remove()
  return height
}

/** Sizes that can be read synchronously; `systemInfo` adds the phone's model. */
export const windowInfo = () => {
  const frame = document.getElementById('app')
  return {
    statusBarHeight: inset('--status-bar'),
    safeAreaBottom: inset('--safe-bottom'),
    windowWidth: frame?.clientWidth || innerWidth,
    windowHeight: frame?.clientHeight || innerHeight,
  }
}

export const systemInfo = async () => {
  const { Device } = await import('@capacitor/device')
  const { model } = await Device.getInfo()
  return { model, ...windowInfo() }
}

/** Converts rpx to px: the screen is 750 rpx wide. */
export const rpxToPx = (rpx: number) => rpx * windowInfo().windowWidth / 750

/** A length for an inline style: numbers are rpx, texts may carry their own unit. */
export const rpx = (length: number | string) =>
  typeof length === 'number' || /^-?[\d.]+$/.test(length)
    ? `calc(${length} * var(--rpx))`
    : length.replace(/(-?\d*\.?\d+)rpx\b/g, 'calc($1 * var(--rpx))')
