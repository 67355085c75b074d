import type {ScrollView} from 'react-native'

const controls = 'a[href], button, input, textarea, select, [tabindex]:not([tabindex="-1"])'

/**
 * Makes a scroll view focusable if nothing inside it is. Some browsers only scroll with the keyboard while the focus is
 * on or inside the element.
 */
export function keepReachable(scroll: ScrollView | null) {
  const element = scroll?.getScrollableNode() as unknown as HTMLElement | undefined
  if (!element) return
  const {scrollHeight, clientHeight, scrollWidth, clientWidth} = element
  const scrolls = scrollHeight > clientHeight + 1 || scrollWidth > clientWidth + 1
  if (!scrolls || element.querySelector(controls)) return element.removeAttribute('tabindex')
  element.tabIndex = 0
  element.style.outlineOffset = '-2px'
}
