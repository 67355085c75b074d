export const pinPrompt = 'Ingresa tu PIN de seguridad'

/** Long enough to see the last dot filled. */
export const lastDotMs = 200

/** What stands there after a key of the pad: a digit, or "<" to delete. */
export const afterKey = (entered: string, key: string) => (key === '<' ? entered.slice(0, -1) : entered + key)
