/*
 * Replaces the style sheet of React Native Web (see vite.config.mts). That one contains all rules, and with each new rule
 * the browser restyles the whole app. Here the rules fill small sheets, one after the other: the browser looks again only
 * at the elements that the last sheet applies to.
 */

const rulesOfOne = 50
const known = new Set<string>()
const sheets: {group: number; element: HTMLStyleElement}[] = []
const pageStyles = document.head.querySelector('style')

/** Rules of a later group take precedence, for example `marginLeft` over `margin`. */
function insert(rule: string, group: number) {
  if (known.has(rule)) return
  known.add(rule)
  const sheet = sheetOf(group)
  try {
    sheet.insertRule(rule, sheet.cssRules.length)
  } catch {
    // The browser rejects rules with the vendor prefix of another browser.
  }
}

function sheetOf(group: number): CSSStyleSheet {
  const last = sheets.findLast(sheet => sheet.group === group)?.element.sheet
  if (last && last.cssRules.length < rulesOfOne) return last
  const place = sheets.findIndex(sheet => sheet.group > group)
  const element = document.createElement('style')
  document.head.insertBefore(element, sheets[place]?.element ?? pageStyles)
  sheets.splice(place < 0 ? sheets.length : place, 0, {group, element})
  return element.sheet!
}

export const createSheet = () => ({id: 'react-native-stylesheet', insert, getTextContent: () => ''})
