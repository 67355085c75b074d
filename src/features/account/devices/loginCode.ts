/** Returns whether a scanned text is the sign-in code of another device. */
export const isLoginCode = (text: string) => text.includes('loginqr')

/**
 * Returns the parameters of a sign-in code. The code is a link that contains another link, which has the parameters.
 */
export function readLoginCode(text: string): {qr?: string} {
  const parametersOf = (link: string) => (URL.canParse(link) ? new URL(link).searchParams : new URLSearchParams())
  const inner = parametersOf(text).get('link') ?? ''
  return Object.fromEntries(parametersOf(inner))
}
