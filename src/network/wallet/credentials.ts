/** The user's wallet session. Requests to the wallet also need the app's own session. */
export const WalletSessionCredentials = {
  walletSessionToken: undefined as string | undefined,
  walletSessionSecret: undefined as string | undefined,
  /** 1 when the wallet's PIN has six digits. */
  sessionVersion: undefined as number | undefined,
}
