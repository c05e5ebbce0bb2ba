import type { AppleSignIn, PhoneError } from '../phone'

/** Apple's error code for a login that the user has cancelled. */
const cancelled: PhoneError = { code: 1001 }

export const apple: AppleSignIn = {
  /** Does nothing, because the system asks the user at each login anyway. */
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
