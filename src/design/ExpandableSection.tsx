/*
 * Shows a title that can be tapped, with content that is mounted only while it is open or folding
 * up. A tap leads from closed to open, or from open to closing; `Unfolding` then shrinks the
 * content and reports when it is done, and that report sets the state to closed and unmounts it. A
 * tap during closing opens the section again.
 */
import {useEffect, useEffectEvent, useState, type ReactNode} from 'react'
import {Animated, Easing, StyleSheet, View, type StyleProp, type ViewStyle} from 'react-native'
import {Motion} from './Motion'
import {kitDisabledFill, kitGreen} from './palette'
import {Picture} from './Picture'
import {Tap} from './Tap'

type ExpandableSectionProps = {
  title: ReactNode
  children: ReactNode
  tilePadding?: StyleProp<ViewStyle>
  childrenPadding?: StyleProp<ViewStyle>
  expandedAlignment?: 'flex-start' | 'center' | 'flex-end' | 'stretch'
}

/**
 * Shared by the arrow's turn and the unfolding, so that they take equally long.
 */
const ms = 200

/** A title that opens and closes what lies under it. */
export function ExpandableSection({
  title,
  children,
  tilePadding,
  childrenPadding,
  expandedAlignment = 'stretch',
}: ExpandableSectionProps) {
  // Going straight from open to closed would unmount the content before it could fold up.
  const [state, setState] = useState<'closed' | 'open' | 'closing'>('closed')
  const isOpen = state === 'open'
  return (
    <View style={[styles.section, isOpen && styles.open]}>
      <Tap onPress={() => setState(isOpen ? 'closing' : 'open')} expanded={isOpen} style={[styles.header, tilePadding]}>
        <View style={styles.title}>{title}</View>
        <Motion key={state} frames={turns[state]} ms={ms}>
          <View style={styles.arrow}>
            <Picture name="lib/assets/arrow_down.png" width={12} height={12} />
          </View>
        </Motion>
      </Tap>
      {state !== 'closed' && (
        <Unfolding isOpen={isOpen} onClosed={() => setState('closed')}>
          <View style={[{alignItems: expandedAlignment}, childrenPadding]}>{children}</View>
        </Unfolding>
      )}
    </View>
  )
}

/**
 * First and last frame of the arrow in each state. The state is also the key of `Motion`, so a
 * change mounts a new one that plays from its first frame.
 */
const turns = {closed: [{}, {}], open: [{}, {degrees: 180}], closing: [{degrees: 180}, {}]}

type UnfoldingProps = {isOpen: boolean; onClosed: () => void; children: ReactNode}

/** Grows to the height of its content, and back to nothing. */
function Unfolding({isOpen, onClosed, children}: UnfoldingProps) {
  // Kept apart from the measured height, so content that changes its height while open is followed
  // without a new animation.
  const [share] = useState(() => new Animated.Value(0))
  // The content is positioned absolutely, so it is measured at its full height even while the view
  // around it is still 0 high.
  const [height, setHeight] = useState(0)
  // The parent passes a new function on each render; as a dependency of the effect it would
  // restart the animation.
  const closed = useEffectEvent(onClosed)
  useEffect(() => {
    const movement = Animated.timing(share, {
      toValue: isOpen ? 1 : 0,
      duration: ms,
      easing: Easing.in(Easing.ease),
      useNativeDriver: false,
    })
    // Reopening stops the movement with `finished` false, so a fold that was broken off does not
    // unmount the content.
    movement.start(({finished}) => finished && !isOpen && closed())
    return () => movement.stop()
  }, [isOpen, share])
  return (
    <Animated.View style={[styles.unfolding, {height: Animated.multiply(share, height)}]}>
      <View style={styles.measured} onLayout={event => setHeight(event.nativeEvent.layout.height)}>
        {children}
      </View>
    </Animated.View>
  )
}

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
  unfolding: {overflow: 'hidden'},
  measured: {position: 'absolute', left: 0, right: 0, top: 0},
})
