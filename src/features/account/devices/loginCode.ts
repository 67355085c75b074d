/** Whether a scanned text asks to sign another device in. */
export const isLoginCode = (text: string) => text.includes('loginqr')

/** What such a text carries: a link in whose own address another link stands. */
export function readLoginCode(text: string): {qr?: string} {
  const parametersOf = (link: string) => (URL.canParse(link) ? new URL(link).searchParams : new URLSearchParams())
  const inner = parametersOf(text).get('link') ?? ''
  return Object.fromEntries(parametersOf(inner))
}
