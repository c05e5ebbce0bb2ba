import { onStackChange, topPage } from './pages'

/**
 * Colours the clock and battery in the status bar so that they can be read. Their background is the page, or the system's own colour if
 * the web view begins below the status bar.
 */
const colourSigns = async (height: number) => {
  const { StatusBar, Style } = await import('@capacitor/status-bar')
  const isWhite = topPage()?.record.window?.whiteTitle
  await StatusBar.setStyle({ style: !height ? Style.Default : isWhite ? Style.Dark : Style.Light })
}

/**
 * Keeps the clock and battery in the status bar readable on every page. Also checks when the size changes: on some phones the page
 * extends behind the status bar only after it was drawn.
 */
export const followStatusBar = () => {
  const strip = document.createElement('i')
  strip.style.cssText = 'position:fixed;width:1px;height:var(--status-bar);visibility:hidden'
  document.body.append(strip)
  const follow = () => void colourSigns(strip.offsetHeight).catch(() => {})
  onStackChange(follow)
  new ResizeObserver(follow).observe(strip)
}
