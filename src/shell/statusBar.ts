import { onStackChange, topPage } from './pages'

/** Behind the signs lies the page or, where the web view begins below them, the system's own background. */
const colourSigns = async (height: number) => {
  const { StatusBar, Style } = await import('@capacitor/status-bar')
  const isWhite = topPage()?.record.window?.whiteTitle
  await StatusBar.setStyle({ style: !height ? Style.Default : isWhite ? Style.Dark : Style.Light })
}

/** Keeps clock and battery readable on every page. Some phones let the page behind them only once it is drawn. */
export const followStatusBar = () => {
  const strip = document.createElement('i')
  strip.style.cssText = 'position:fixed;width:1px;height:var(--status-bar);visibility:hidden'
  document.body.append(strip)
  const follow = () => void colourSigns(strip.offsetHeight).catch(() => {})
  onStackChange(follow)
  new ResizeObserver(follow).observe(strip)
}
