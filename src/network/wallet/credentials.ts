/** The user's wallet session. Requests to the wallet also need the app's own session. */
export const WalletSessionCredentials = {
  walletSessionToken: undefined as string | undefined,
  walletSessionSecret: undefined as string | undefined,
  /** Digits of the session's PIN. `undefined` for a session that an earlier version of the app has stored. */
  pinLength: undefined as number | undefined,
  /** The session has replaced an older one in the background or in another tab, and the user has not typed its PIN here. */
  isPinNew: false,
}
