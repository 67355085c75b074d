import {useEffect, type ReactNode, type RefObject} from 'react'
import {View, type ScrollView} from 'react-native'
import {PageFieldsProvider, useNewPageFields} from './PageFields'
import {useKeyboardHeight} from './useKeyboardHeight'

type AboveKeyboardProps = {
  inset: number
  scroll?: RefObject<ScrollView | null>
  /** The page scrolls as a whole where its buttons would leave no room for a field. */
  hasFoot?: boolean
  children: ReactNode
}

/** Height of a field with its error message. On small phones, the keyboard and two buttons leave less than that. */
export const minContentHeight = 100

const scrolling: object = {overflowY: 'auto'}

/** Ends the page at the top of the keyboard. */
export function AboveKeyboard({scroll, hasFoot, children}: AboveKeyboardProps) {
  const covered = useKeyboardHeight()
  const fields = useNewPageFields(scroll)
  useEffect(() => {
    const reveal = () => fields.reveal(document.activeElement?.closest('input, textarea'))
    if (covered) {
      // The browser may have scrolled the page to show the field, but the padding below already makes room for it.
      window.scrollTo(0, 0)
      reveal()
    }
    // Some browsers shrink the page for the keyboard instead of covering it.
    window.visualViewport?.addEventListener('resize', reveal)
    return () => window.visualViewport?.removeEventListener('resize', reveal)
  }, [covered, fields])
  return (
    <PageFieldsProvider value={fields}>
      <View style={[{flex: 1, paddingBottom: covered}, hasFoot && scrolling]}>{children}</View>
    </PageFieldsProvider>
  )
}
