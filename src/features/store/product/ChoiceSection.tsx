/*
 * Draws a foldable section around a choice. The caller owns both the open state and the
 * completeness: a tap on the header only calls back, and the section changes when new props
 * arrive. The choices are in the tree only while the section is open, so state kept inside them is
 * lost on closing.
 */
import {useRef, type ReactNode} from 'react'
import {StyleSheet, Text, View} from 'react-native'
import {useFoldedFocus} from '@/design/overlays/focus'
import {kitCardBorder, kitDoneGreen, kitGreyText, kitNavyText} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {Tap} from '@/design/Tap'
import {captionTextStyle12, titleTextStyle16} from '@/design/text'
import {StateBadge} from './StateBadge'

type ChoiceSectionProps = {
  title: string
  /** The rule for the choice, shown until the choice is complete. */
  text: string
  isDone: boolean
  /**
   * Decides only whether the badge is shown and defaults to true, so optional choices have to pass
   * false.
   */
  isRequired?: boolean
  isOpen: boolean
  onToggle: () => unknown
  children: ReactNode
}

/** A section with a choice, whose header opens and closes it. */
export function ChoiceSection({
  title,
  text,
  isDone,
  isRequired = true,
  isOpen,
  onToggle,
  children,
}: ChoiceSectionProps) {
  // The header stays mounted when the section closes, which makes it the place where the focus can
  // go once the choices are gone.
  const header = useRef<View>(null)
  useFoldedFocus(header, isOpen)
  return (
    <View style={styles.section}>
      <Tap ref={header} onPress={onToggle} expanded={isOpen} reach={0} style={styles.header}>
        <View style={styles.grows}>
          <Text style={titleTextStyle16(kitNavyText)}>{title}</Text>
          <Text style={captionTextStyle12(isDone ? kitDoneGreen : kitGreyText)}>{isDone ? 'Completado' : text}</Text>
        </View>
        {isRequired && <StateBadge isDone={isDone} />}
        <View style={{transform: [{rotate: isOpen ? '180deg' : '0deg'}]}}>
          <Picture name="lib/assets/3x/chevron_down_3x.png" width={24} height={24} />
        </View>
      </Tap>
      {isOpen && children}
    </View>
  )
}

const styles = StyleSheet.create({
  section: {borderBottomWidth: 1, borderColor: kitCardBorder},
  header: {minHeight: 64, flexDirection: 'row', alignItems: 'center', columnGap: 12, paddingVertical: 12},
  grows: {flex: 1},
})
