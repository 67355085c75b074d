/*
 * Takes the place of the toolkit's own sheet (see metro.config.js). That one holds all rules, and with each new one the
 * browser styles the whole app anew. Here they fill small sheets, one after the other: only what the last of them speaks
 * of is looked at again.
 */

const rulesOfOne = 50
const known = new Set<string>()
const sheets: {group: number; element: HTMLStyleElement}[] = []
const pageStyles = document.head.querySelector('style')

/** Rules of a later group count more: those for one side, say, more than those for all. */
function insert(rule: string, group: number) {
  if (known.has(rule)) return
  known.add(rule)
  const sheet = sheetOf(group)
  try {
    sheet.insertRule(rule, sheet.cssRules.length)
  } catch {
    // Some rules are for other browsers.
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
