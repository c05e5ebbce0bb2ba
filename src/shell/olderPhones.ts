/** Adds a function if the browser lacks it. Needed for the oldest browsers in package.json's browserslist. */
const add = (target: object, name: string, value: unknown) => {
  if (!(name in target)) Object.defineProperty(target, name, { value, writable: true, configurable: true })
}

function at(this: ArrayLike<unknown>, index: number) {
  return this[index < 0 ? this.length + index : index]
}

add(Array.prototype, 'at', at)
add(String.prototype, 'at', at)
add(Object, 'hasOwn', (target: object, name: string) => Object.prototype.hasOwnProperty.call(target, name))

// Adds the property `inert` to old browsers. Without it Vue would set an attribute, and `inert="false"` counts as inert, too. The styles are in static/app.css.
if (!('inert' in HTMLElement.prototype)) {
  Object.defineProperty(HTMLElement.prototype, 'inert', {
    get(this: HTMLElement) { return this.hasAttribute('inert') },
    set(this: HTMLElement, isInert: boolean) { this.toggleAttribute('inert', isInert) },
  })
}
