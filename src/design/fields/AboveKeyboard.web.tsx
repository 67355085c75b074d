import {useEffect, type ReactNode, type RefObject} from 'react'
import {View, type ScrollView} from 'react-native'
import {PageFieldsProvider, useNewPageFields} from './PageFields'
import {useKeyboardHeight} from './useKeyboardHeight'

type AboveKeyboardProps = {inset: number; scroll?: RefObject<ScrollView | null>; children: ReactNode}

/** Ends the page at the top of the keyboard. */
export function AboveKeyboard({scroll, children}: AboveKeyboardProps) {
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
      <View style={{flex: 1, paddingBottom: covered}}>{children}</View>
    </PageFieldsProvider>
  )
}
