/** Browsers and Android read by themselves what changes in a live text. */
export const announce = (_text: string) => {}
