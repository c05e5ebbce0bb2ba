import { onStackChange, topPage, type WindowStyle } from './pages'

/** What the phone's own window does for a page: the colour of the status bar's signs, and room for the keyboard. */
const apply = async ({ whiteTitle, keyboard }: WindowStyle) => {
  const [{ StatusBar, Style }, { Keyboard, KeyboardResize }] = await Promise.all([import('@capacitor/status-bar'), import('@capacitor/keyboard')])
  await StatusBar.setStyle({ style: whiteTitle ? Style.Dark : Style.Light })
  // Only iOS lets the app choose; elsewhere the window shrinks.
  await Keyboard.setResizeMode({ mode: keyboard === 'pan' ? KeyboardResize.None : KeyboardResize.Native }).catch(() => {})
}

export const followWindowStyle = () => {
  const follow = () => void apply(topPage()?.record.window ?? {}).catch(() => {})
  onStackChange(follow)
  follow()
}
