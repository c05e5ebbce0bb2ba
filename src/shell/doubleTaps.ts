import { watch } from 'vue'
import { messages } from './messages'
import { onStackChange } from './pages'

/** Time in ms. A tap this soon after a change on the screen was meant for the element that was there before. */
const pause = 500
const reach = 30

let changed = -pause
/** Called when the screen has changed, for example because a page or a popup has opened or closed. */
export const noteChange = () => void (changed = performance.now())

/** Label and state of a button, to notice a change. Digits are left out, because a label may count the taps. */
const lookOf = (button: Element | null) => button && [
  (button.ariaLabel ?? button.textContent)?.replace(/\d/g, ''), button.ariaPressed, (button.querySelector('[role=switch]') ?? button).ariaChecked,
].join()

/** The popup or page at the tapped element, and the tapped button, if there is one. */
const thingsAt = (element: Element) => {
  const button = element.closest('button, label')
  return { surface: element.closest('.layers > *, .veil, .page'), button, look: lookOf(button) }
}

let last: ReturnType<typeof thingsAt> & { time: number, x: number, y: number } | undefined

/** Calls `noteChange` when the last tapped button has got a new label or state, or was replaced. */
const answers = new MutationObserver(() => {
  if (last?.button?.isConnected && lookOf(last.button) === last.look) return
  noteChange()
  answers.disconnect()
})
/** Observes the button, and whether elements appear or vanish beside it. Changes inside its neighbours don't count. */
const follow = (button: Element) => {
  answers.observe(button, { subtree: true, childList: true, characterData: true, attributeFilter: ['aria-label', 'aria-pressed', 'aria-checked'] })
  answers.observe(button.parentElement!, { childList: true })
}

/**
 * Ignores the second tap of a double tap if the first tap has closed, covered, replaced or switched the tapped element: the second tap
 * would hit the element that has appeared there. The time limit starts with that change, even if the change came late.
 */
export const ignoreStrayTaps = () => {
  onStackChange(noteChange)
  watch(() => [messages.questions.length, messages.choice], noteChange)
  addEventListener('click', (event) => {
    if (!event.isTrusted || !event.detail) return
    const { timeStamp: time, clientX: x, clientY: y } = event
    const now = thingsAt(event.target as Element)
    const isOther = last && (now.surface !== last.surface || (now.button === last.button || last.button?.isConnected === false) && now.look !== last.look)
    const isStray = isOther && time - Math.max(changed, last!.time) < pause && Math.hypot(x - last!.x, y - last!.y) < reach
    if (!isStray) {
      last = { ...now, time, x, y }
      answers.disconnect()
      if (now.button) follow(now.button)
      return
    }
    event.preventDefault()
    event.stopPropagation()
  }, true)
}
