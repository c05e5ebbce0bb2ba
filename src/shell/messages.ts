import { reactive } from 'vue'

export type ToastIcon = 'none' | 'success' | 'error'
export interface ToastOptions { icon?: ToastIcon, duration?: number, mask?: boolean }

export interface ModalOptions {
  title?: string
  content?: string
  confirmText?: string
  cancelText?: string
  showCancel?: boolean
  confirmColor?: string
}

interface Notice { kind: 'toast' | 'loading', text: string, icon: ToastIcon, mask: boolean }
interface Question { options: ModalOptions, answer: (confirmed: boolean) => void }
interface Choice { items: string[], answer: (index: number | undefined) => void }
export interface Banner { title: string, content: string }

/** Messages that `MessageLayer` draws above all pages. `notice` is either a toast or the loading overlay. */
export const messages = reactive({
  notice: undefined as Notice | undefined,
  questions: [] as Question[],
  choice: undefined as Choice | undefined,
  banner: undefined as Banner | undefined,
})

/** Shows an explanation at the top of the screen while the system asks for a permission below it; touches pass through. */
export const showBanner = (banner: Banner | undefined) => void (messages.banner = banner)

let timer: ReturnType<typeof setTimeout> | undefined

const show = (notice: Notice | undefined) => {
  clearTimeout(timer)
  messages.notice = notice
}

/** Shows a short message. An empty text shows nothing. */
export const toast = (text: string, { icon = 'none', duration = 1500, mask = false }: ToastOptions = {}) => {
  if (!text) return
  show({ kind: 'toast', text: String(text), icon, mask })
  timer = setTimeout(() => show(undefined), duration)
}

/** Shows the loading overlay until `hideLoading` is called or a toast replaces it. */
export const showLoading = (text = '', mask = false) => show({ kind: 'loading', text, icon: 'none', mask })

/** Hides the loading overlay, but never a toast. */
export const hideLoading = () => {
  if (messages.notice?.kind === 'loading') show(undefined)
}

/** Asks the user a question; resolves to whether it was confirmed. */
export const modal = (options: ModalOptions): Promise<boolean> =>
  new Promise((resolve) => {
    const question: Question = {
      options,
      answer(confirmed) {
        messages.questions = messages.questions.filter((other) => other.answer !== question.answer)
        resolve(confirmed)
      },
    }
    messages.questions.push(question)
  })

/** Lets the user choose an action from a list. Resolves to its index, or to undefined if none was chosen. */
export const actionSheet = (items: string[]): Promise<number | undefined> =>
  new Promise((resolve) => {
    messages.choice?.answer(undefined)
    messages.choice = {
      items,
      answer(index) {
        messages.choice = undefined
        resolve(index)
      },
    }
  })

/** Handles the back key: closes the open question or list of actions. Returns false if none is open; the key may then close the page. */
export const dismissMessage = (): boolean => {
  if (messages.choice) messages.choice.answer(undefined)
  else if (messages.questions.length) messages.questions.at(-1)!.answer(false)
  else return false
  return true
}
