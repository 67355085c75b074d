export type FontWeight = 400 | 500 | 700 | 800

export function fontFace(weight: FontWeight): {fontFamily: string; fontWeight?: FontWeight} {
  return {fontFamily: 'TTNorms', fontWeight: weight}
}

/** public/index.html declares the typeface, and the first screen does not wait for it. */
export const startsWithFonts = true

export function loadFonts(): Promise<void> {
  return Promise.resolve()
}
