import { onStackChange, topPage } from './pages'

/** Colours clock and battery to suit their background: the page, or the system's own where the web view begins below the status bar. */
const colourSigns = async (height: number) => {
  const { StatusBar, Style } = await import('@capacitor/status-bar')
  const isWhite = topPage()?.record.window?.whiteTitle
  await StatusBar.setStyle({ style: !height ? Style.Default : isWhite ? Style.Dark : Style.Light })
}

/** Keeps clock and battery readable on every page. On some phones the page reaches behind them only after it was drawn. */
export const followStatusBar = () => {
  const strip = document.createElement('i')
  strip.style.cssText = 'position:fixed;width:1px;height:var(--status-bar);visibility:hidden'
  document.body.append(strip)
  const follow = () => void colourSigns(strip.offsetHeight).catch(() => {})
  onStackChange(follow)
  new ResizeObserver(follow).observe(strip)
}
