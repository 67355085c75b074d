/** The wallet session of the signed-in person, as last read or received. Its calls also need the app's own session. */
export const WalletSessionCredentials = {
  walletSessionToken: undefined as string | undefined,
  walletSessionSecret: undefined as string | undefined,
}
