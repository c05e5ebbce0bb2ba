import { openPage } from '@/shell'

let code = ''
/** The code that the camera has read. A code from a link is never used: it could belong to a stranger's computer. */
export const scannedComputer = () => code

/** Asks the member whether the computer that shows this code may log in to the member's account. */
export const askForComputer = (scanned: string) => {
  code = scanned
  openPage('/pages/public/codeLogin', { u: code })
}
