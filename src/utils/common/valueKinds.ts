import { checkEmail, checkIdentity, checkMobile, checkParcel, checkPwd, checkTaxId, checkTel, type Check } from './checks'

/** A kind of value that people type, such as a phone number. All fields for such a value have the same limit, keyboard and check. */
export interface ValueKind {
  /**
   * Attributes of the input field. Browsers cut a text at `maxlength` without a message, so the limit is longer than any real value.
   * Mobile numbers have exactly 11 digits: `cleanPastedNumbers` removes everything else from a pasted one.
   */
  input: { maxlength: number, inputmode: 'text' | 'numeric' | 'tel' | 'email' | 'decimal' }
  /** Returns whether the text is valid. Shows an error message if it isn't. */
  check?: Check
}

const text = { maxlength: 100, inputmode: 'text' } as const

export const valueKinds = {
  mobile: { input: { maxlength: 11, inputmode: 'numeric' }, check: checkMobile },
  /** A mobile or a landline number, perhaps with an extension. */
  phone: { input: { maxlength: 30, inputmode: 'tel' }, check: checkTel },
  email: { input: { maxlength: 100, inputmode: 'email' }, check: checkEmail },
  /** The name of an account: a phone number, an e-mail address or a chosen name. */
  account: { input: text },
  password: { input: { maxlength: 20, inputmode: 'text' }, check: checkPwd },
  person: { input: text },
  company: { input: text },
  address: { input: text },
  identity: { input: { maxlength: 18, inputmode: 'text' }, check: checkIdentity },
  taxNumber: { input: text, check: checkTaxId },
  parcel: { input: text, check: checkParcel },
  /** An account number, or another long number. */
  number: { input: { maxlength: 100, inputmode: 'numeric' } },
  /** An amount in yuan. */
  amount: { input: { maxlength: 12, inputmode: 'decimal' } },
  text: { input: text },
} satisfies Record<string, ValueKind>
