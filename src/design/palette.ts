export const kitWhite = '#FFFFFF'
export const kitBlack = '#000000'
/** Accent colour: icons, loading indicators, border of the focused field. */
export const kitBlue = '#002DF9'
export const kitButtonBlue = '#0062F7'
export const kitNavyText = '#0C122D'
export const kitGreyText = '#657085'
export const kitDisabledText = '#A7B7CE'
export const kitDisabledFill = '#E7EDF8'
export const kitPaleBlueBorder = '#9AC0FE'
export const kitOptionBorder = '#C8D1E7'
export const kitSurfaceBlue = '#F9FAFD'
export const kitBannerBlue = '#F5F7FF'
export const kitCardBorder = '#E6EAF9'
export const kitNavy = '#24328C'
export const kitDeepBlue = '#203391'
export const kitStepBlue = '#2E54FF'
/** Speech bubbles. */
export const kitBubbleBlue = '#3E64FF'
export const kitGreen = '#00FF7E'
/** Success, as text on white. */
export const kitDoneGreen = '#0A7558'
export const kitRed = '#EB5F5F'
/** Border of text fields. */
export const kitFieldBorder = '#002DF966'
/** Error messages of fields. */
export const kitErrorRed = '#D02535'
export const kitToastNavy = '#242A42'
export const kitKeyboardBarGrey = '#F0F3F5'
export const kitKeyboardBarBlue = '#375DF6'
export const kitHeaderShadow = '#9EA2B629'
/** Lines between rows and around cards. */
export const hairline = '#D8E0F0'
/** Backgrounds and marks, too faint for text: done or available, and in process. */
export const markGreen = '#15CC96'
export const markAmber = '#F8B731'
/** Background of pages and boxes. */
export const paleGround = '#F3F5FA'
/** Backgrounds of warnings and errors, and the text on warnings. */
export const warningGround = '#FFF9EC'
export const warningText = '#8A5300'
export const errorGround = '#FFF4F4'

/** Returns the colour with another opacity (0 to 1). Accepts `#RRGGBB`, `#RRGGBBAA`, `rgb(…)` and `rgba(…)`. */
export function withOpacity(color: string, opacity: number) {
  const hex = /^#([\da-f]{2})([\da-f]{2})([\da-f]{2})/i.exec(color)
  const parts = hex ? hex.slice(1).map(part => parseInt(part, 16)) : (color.match(/\d+/g) ?? [0, 0, 0]).slice(0, 3)
  return `rgba(${parts.join(', ')}, ${opacity})`
}
