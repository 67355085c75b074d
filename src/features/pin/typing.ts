export const pinPrompt = 'Ingresa tu PIN de seguridad'

/** Delay before the check, so that the user sees the last dot filled. */
export const lastDotMs = 200

/** Returns the entry after a key of the pad: a digit, or "<" to delete the last one. */
export const afterKey = (entered: string, key: string) => (key === '<' ? entered.slice(0, -1) : entered + key)
