import type { AppleSignIn, PhoneError } from '../phone'

/** Apple's own number for somebody who changed his mind. */
const cancelled: PhoneError = { code: 1001 }

export const apple: AppleSignIn = {
  /** The system asks anew each time. */
  signOut: async () => {},

  async signIn() {
    const { AppleSignIn, SignInScope } = await import('@capawesome/capacitor-apple-sign-in')
    try {
      const { idToken, authorizationCode, email } = await AppleSignIn.signIn({ scopes: [SignInScope.Email] })
      return { identityToken: idToken, authorizationCode, email: email ?? undefined }
    } catch (error) {
      throw (error as PhoneError).code === 'SIGN_IN_CANCELED' ? cancelled : error
    }
  },
}
