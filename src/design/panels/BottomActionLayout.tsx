/*
 * Lays a full-width button in a coloured bar over the bottom of a page. The bar is positioned
 * absolutely and takes no space from the content, so scrolling content needs its own room at the
 * end.
 */
import {useContext, type ReactNode} from 'react'
import {StyleSheet, View} from 'react-native'
import {SafeAreaInsetsContext} from 'react-native-safe-area-context'
import {OrvelButton} from '../OrvelButton'

type BottomActionLayoutProps = {
  content: ReactNode
  buttonLabel: string
  onPressed?: () => unknown
  barColor: string
  horizontalPadding: number
}

/** Content with a button over its lower edge. */
export function BottomActionLayout(props: BottomActionLayoutProps) {
  // Without a provider the inset counts as 0. With 34, the bar is 114 high and its lower padding
  // 55, which keeps the button above the system's area.
  const bottom = useContext(SafeAreaInsetsContext)?.bottom ?? 0
  return (
    <View style={styles.page}>
      {props.content}
      <View style={[styles.bar, {height: bottom + 80, paddingBottom: bottom + 21, backgroundColor: props.barColor}]}>
        <View style={{paddingHorizontal: props.horizontalPadding}}>
          <OrvelButton label={props.buttonLabel} wide onPressed={props.onPressed} />
        </View>
      </View>
    </View>
  )
}

const styles = StyleSheet.create({
  page: {flex: 1},
  bar: {position: 'absolute', left: 0, right: 0, bottom: 0, paddingHorizontal: 5, justifyContent: 'flex-end'},
})
