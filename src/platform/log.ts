/* Log output for developers. Never log tokens, secrets, PINs, passwords, signatures or bodies. */

export const log = {
  debug(...parts: unknown[]) {
    if (__DEV__) console.debug(...parts)
  },
  error(...parts: unknown[]) {
    if (__DEV__) console.warn(...parts)
  },
}
