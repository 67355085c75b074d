import type {ScrollView} from 'react-native'

const controls = 'a[href], button, input, textarea, select, [tabindex]:not([tabindex="-1"])'

/** Some browsers scroll by keys only what has the focus, or something in it: where there is nothing, it takes it itself. */
export function keepReachable(scroll: ScrollView | null) {
  const element = scroll?.getScrollableNode() as unknown as HTMLElement | undefined
  if (!element) return
  const {scrollHeight, clientHeight, scrollWidth, clientWidth} = element
  const scrolls = scrollHeight > clientHeight + 1 || scrollWidth > clientWidth + 1
  if (!scrolls || element.querySelector(controls)) return element.removeAttribute('tabindex')
  element.tabIndex = 0
  element.style.outlineOffset = '-2px'
}
