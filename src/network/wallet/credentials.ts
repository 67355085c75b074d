/** The wallet session of the signed-in person, as last read or received. Its calls also need the app's own session. */
export const WalletSessionCredentials = {
  walletSessionToken: undefined as string | undefined,
  walletSessionSecret: undefined as string | undefined,
  /** 1 when the wallet's PIN has six digits. */
  sessionVersion: undefined as number | undefined,
}
