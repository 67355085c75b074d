export type FontWeight = 400 | 500 | 700 | 800

/** Emoji fonts come before `sans-serif`, because some text fonts draw emoji as thin outlines. */
const fontFamily = 'TTNorms,Arial,"Apple Color Emoji","Segoe UI Emoji","Noto Color Emoji",sans-serif'

export const fontFace = (weight: FontWeight): {fontFamily: string; fontWeight?: FontWeight} => ({
  fontFamily,
  fontWeight: weight,
})

/** index.html declares the typeface, and the first screen does not wait for it. */
export const startsWithFonts = true

export function loadFonts(): Promise<void> {
  return Promise.resolve()
}
