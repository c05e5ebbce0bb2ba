import { openPage } from '@/shell'

let code = ''
/** What the camera has read, and nothing that a link says: the computer may be a stranger's. */
export const scannedComputer = () => code

/** Asks the member whether the computer that shows this code may sign in as him. */
export const askForComputer = (scanned: string) => {
  code = scanned
  openPage('/pages/public/codeLogin', { u: code })
}
