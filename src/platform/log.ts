/* Debug lines for developers. Tokens, secrets, PINs, passwords, signatures and bodies never belong here. */

export const log = {
  debug(...parts: unknown[]) {
    if (__DEV__) console.debug(...parts)
  },
  error(...parts: unknown[]) {
    if (__DEV__) console.warn(...parts)
  },
}
