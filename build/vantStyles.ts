import { existsSync } from 'node:fs'
import { dirname, join } from 'node:path'
import { fileURLToPath } from 'node:url'
import type { Plugin } from 'vite'

const vant = dirname(fileURLToPath(import.meta.resolve('vant/package.json')))

/** Name of a control's folder in the library: "swipe-item" for `SwipeItem`, "image-preview" for `showImagePreview`. */
const controlOf = (name: string) => {
  const control = /^[A-Z]/.test(name) ? name : /(Toast|Dialog|Notify|ImagePreview)$/.exec(name)?.[0]
  return control?.replace(/\B[A-Z]/g, '-$&').toLowerCase()
}

/** The styles of the ready-made controls that a module imports. */
export const vantStylesOf = (code: string) => {
  const names = [...code.matchAll(/\bimport\s*\{([^}]*)\}\s*from\s*['"]vant['"]/g)]
    .flatMap(([, list]) => list!.split(',').map((item) => item.trim().split(/\s/)[0]!))
  const files = names.flatMap((name) => controlOf(name) ?? []).map((control) => join(vant, 'es', control, 'style/index.mjs'))
  return [...new Set(files)].filter((file) => existsSync(file))
}

/** Adds the styles of ready-made controls: `import { Swipe } from 'vant'` also imports the styles of `Swipe`, before the module's own styles. */
export const vantStyles = (): Plugin => ({
  name: 'vant-styles',
  // Runs after TypeScript is compiled: type imports are gone then.
  enforce: 'post',
  apply: (_, { mode }) => mode !== 'test',
  transform(code, id) {
    if (id.includes('node_modules') || !code.includes('vant')) return
    const imports = vantStylesOf(code).map((file) => `import ${JSON.stringify(file)};`)
    return imports.length ? { code: imports.join('') + code, map: null } : undefined
  },
})
