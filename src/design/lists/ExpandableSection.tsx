import {useState, type ReactNode} from 'react'
import {StyleSheet, View, type StyleProp, type ViewStyle} from 'react-native'
import {Motion} from '../motion/Motion'
import {kitDisabledFill, kitGreen} from '../palette'
import {Picture} from '../Picture'
import {Tap} from '../Tap'
import {Unfolding} from '../motion/Unfolding'

type ExpandableSectionProps = {
  title: ReactNode
  children: ReactNode
  tilePadding?: StyleProp<ViewStyle>
  childrenPadding?: StyleProp<ViewStyle>
  expandedAlignment?: 'flex-start' | 'center' | 'flex-end' | 'stretch'
  /** Replaces the default arrow. It must point down. */
  arrow?: ReactNode
  /** Draws a line above and below the open section. Set it to `false` where other lines separate the sections. */
  hasLines?: boolean
  /** Whether the section is open at first, for example because the user had opened it before it was removed. */
  startsOpen?: boolean
  /** Called at each tap on the title. */
  onToggle?: () => unknown
}

const ms = 200

/** A title that expands and collapses the content below it. */
export function ExpandableSection({
  title,
  children,
  tilePadding,
  childrenPadding,
  expandedAlignment = 'stretch',
  arrow = boxedArrow,
  hasLines = true,
  startsOpen = false,
  onToggle,
}: ExpandableSectionProps) {
  const [state, setState] = useState<'closed' | 'open' | 'closing'>(startsOpen ? 'open' : 'closed')
  const isOpen = state === 'open'
  const toggle = () => {
    setState(isOpen ? 'closing' : 'open')
    onToggle?.()
  }
  return (
    <View style={[styles.section, isOpen && hasLines && styles.open]}>
      <Tap onPress={toggle} expanded={isOpen} style={[styles.header, tilePadding]}>
        <View style={styles.title}>{title}</View>
        <Motion key={state} frames={turns[state]} ms={ms}>
          {arrow}
        </Motion>
      </Tap>
      {state !== 'closed' && (
        <Unfolding isOpen={isOpen} ms={ms} onClosed={() => setState('closed')}>
          <View style={[{alignItems: expandedAlignment}, childrenPadding]}>{children}</View>
        </Unfolding>
      )}
    </View>
  )
}

const turns = {closed: [{}, {}], open: [{}, {degrees: 180}], closing: [{degrees: 180}, {}]}

const styles = StyleSheet.create({
  section: {borderTopWidth: 1, borderBottomWidth: 1, borderColor: 'transparent'},
  open: {borderColor: kitDisabledFill},
  header: {flexDirection: 'row', alignItems: 'center', columnGap: 12, minHeight: 48},
  title: {flex: 1},
  arrow: {
    width: 24,
    height: 24,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderRadius: 8,
    borderColor: kitGreen,
  },
})

const boxedArrow = (
  <View style={styles.arrow}>
    <Picture name="lib/assets/arrow_down.png" width={12} height={12} />
  </View>
)
