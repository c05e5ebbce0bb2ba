import { computed } from 'vue'
import { sellerSettings } from '@/api/bill'
import { lookSettings } from '@/api/system'
import { hideTabBar, setTabBarItem, setTabBarStyle, showTabBar } from '@/shell'
import { useStore, type StyleVariables } from '@/store'
import { imageUrl } from '@/utils/imageUrl'
import { diyStyle_obj, families, mappings } from './mixin'

export { mappings } from './mixin'

/** Converts "#58c144" with an alpha to "rgba(88,193,68,0.1)". Undefined when the text is no hex colour. */
export const set16ToRgb = (color: string, alpha?: number): string | undefined => {
  const digits = /^#([\da-f]{3}|[\da-f]{6})$/i.exec(color)?.[1]
  if (!digits) return undefined
  const pairs = digits.length === 3 ? [...digits].map((digit) => digit + digit) : digits.match(/../g)!
  const numbers = pairs.map((pair) => parseInt(pair, 16)).join()
  return alpha === undefined ? `rgb(${numbers})` : `rgba(${numbers},${alpha})`
}

const haloOf = (color: string) =>
  color.includes('rgb')
    ? `rgba(${(color.match(/[\d.]+/g) ?? []).slice(0, 3).join()},0.1)`
    : set16ToRgb(color, 0.1)

/** Reads the style variables of one colour family (see `families`). Stops at the first missing field: the remaining variables keep their default colours. */
export const readFamily = (table: string, halo: string, style: Record<string, string>): StyleVariables => {
  const variables: StyleVariables = {}
  for (const [variable, field] of mappings[table]!) {
    const value = style[field]
    if (!value) break
    variables[variable] = value
    const light = field === 'mainColor' && haloOf(value)
    if (light) variables[halo] = light
  }
  return variables
}

/** All style variables with their values, for code that can't use CSS variables. */
export const diyStyle_var = computed<StyleVariables>(() => ({ ...diyStyle_obj, ...useStore().x_diyStyle }))

/** All style variables as CSS text, set on the document's root element. */
export const mix_diyStyle = computed(() => Object.entries(diyStyle_var.value).map(([name, value]) => `${name}:${value};`).join(''))

const loadStyles = async () => {
  try {
    const { state, data } = await lookSettings(...families.map(({ setting }) => setting))
    if (state !== 200) return
    const style: StyleVariables = {}
    families.forEach(({ table, halo }, index) => {
      if (data[index]) Object.assign(style, readFamily(table, halo, JSON.parse(data[index])))
    })
    const main = style['--color_main']
    if (!main) return
    setTabBarStyle({ selectedColor: main })
    useStore().saveDiyStyle(style)
  } catch (error) {
    console.warn('getDiyStyle failed', error)
  }
}

let loading: Promise<void> | undefined

/** Loads the mall's style settings. Calls during a load wait for the same response. */
export const refreshDiyStyle = () =>
  loading ??= loadStyles().finally(() => void (loading = undefined))

/** Returns a function that loads the style settings at its first call only. */
export const getDiyStyleOnce = () => {
  let isDone = false
  return () => {
    if (!isDone) void refreshDiyStyle()
    isDone = true
  }
}

interface TabLook { title?: string, autoImg?: { img?: string }, selectImg?: { img?: string } }

const readTabLook = async (): Promise<TabLook[]> => {
  const name = 'bottom_bar_change_color'
  const { state, data } = useStore().isSeller ? await sellerSettings([name]) : await lookSettings(name)
  const look = state === 200 ? data[0] : undefined
  const text = typeof look === 'object' ? look.value : look
  return text ? JSON.parse(String(text)).data ?? [] : []
}

/** Loads an icon and resolves to its URL. Resolves to "" if the icon can't be loaded, so that the tab bar never shows a broken icon. */
const loadIcon = (path: string | undefined) => new Promise<string>((resolve) => {
  if (!path) return resolve('')
  const url = imageUrl(path)
  const icon = new Image()
  icon.onload = () => resolve(url)
  icon.onerror = () => resolve('')
  icon.src = url
})

const applyTab = async ({ title, autoImg, selectImg }: TabLook, index: number) => {
  const [iconPath, selectedIconPath] = await Promise.all([loadIcon(autoImg?.img), loadIcon(selectImg?.img)])
  try {
    setTabBarItem(index, { text: title, iconPath, selectedIconPath })
  } catch (error) {
    console.warn('setTabBarItem failed', error)
  }
}

/** Gives the tab bar the icons and texts that the mall has set. The tab bar is hidden until they are loaded, but no longer than 3 seconds. */
export const dynaSetTabbar = (finish: () => void = showTabBar) => {
  hideTabBar()
  let isFinished = false
  const end = () => {
    clearTimeout(timer)
    if (!isFinished) finish()
    isFinished = true
  }
  const timer = setTimeout(end, 3000)
  const main = useStore().x_diyStyle['--color_main']
  if (main) setTabBarStyle({ selectedColor: main })
  void readTabLook()
    .then((looks) => Promise.all(looks.slice(0, 5).map(applyTab)))
    .catch(() => {})
    .then(end)
}
