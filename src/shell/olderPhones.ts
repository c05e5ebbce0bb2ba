/** What the oldest web views of package.json's browserslist lack, as far as the app uses it. Nothing newer than ES2022 is known to tsconfig.json. */
const add = (target: object, name: string, value: unknown) => {
  if (!(name in target)) Object.defineProperty(target, name, { value, writable: true, configurable: true })
}

function at(this: ArrayLike<unknown>, index: number) {
  return this[index < 0 ? this.length + index : index]
}

add(Array.prototype, 'at', at)
add(String.prototype, 'at', at)
add(Object, 'hasOwn', (target: object, name: string) => Object.prototype.hasOwnProperty.call(target, name))

// An attribute alone would hold for `:inert="false"`, too. What it does stands in static/app.css.
if (!('inert' in HTMLElement.prototype)) {
  Object.defineProperty(HTMLElement.prototype, 'inert', {
    get(this: HTMLElement) { return this.hasAttribute('inert') },
    set(this: HTMLElement, isInert: boolean) { this.toggleAttribute('inert', isInert) },
  })
}
