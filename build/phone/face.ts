import { readFileSync } from 'node:fs'

/** Folder of the app's icon, which is also shown on the page about the app. */
const folder = 'src/subcontracting/set/aboutUs'
const icon = readFileSync(`${folder}/icon.svg`, 'utf8')
const background = /fill="(#\w+)"/.exec(icon)![1]!

/** Arguments of the command that draws app icon and splash screen in all sizes that a new project needs. */
export const faceOf = (system: string) => [
  '-y', '@capacitor/assets@4', 'generate', `--${system}`, '--assetPath', folder,
  '--iconBackgroundColor', background, '--iconBackgroundColorDark', background,
  // The app's first page is white in dark mode, too.
  '--splashBackgroundColor', '#ffffff', '--splashBackgroundColorDark', '#ffffff',
]

const fields: Record<string, string> = { 'd': 'pathData', 'fill': 'fillColor', 'stroke': 'strokeColor', 'stroke-width': 'strokeWidth' }
const asVector = (path: string) => path.replace(/ ([\w-]+)="([^"]*)"/g, (_, name: string, value: string) => value === 'none' ? '' : ` android:${fields[name]}="${value}"`)

/** Android's notification icon has one colour: it consists of the white parts of the app's icon. */
export const sign = `<vector xmlns:android="http://schemas.android.com/apk/res/android"
    android:width="24dp"
    android:height="24dp"
    android:viewportWidth="640"
    android:viewportHeight="640">
    <group android:translateX="-192" android:translateY="-196">
        ${icon.match(/<path [^>]*"#fff"[^>]*>/g)!.map(asVector).join('\n        ')}
    </group>
</vector>
`
