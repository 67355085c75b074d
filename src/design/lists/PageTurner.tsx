/*
 * Lays an invisible slider over its parent and turns arrow keys and screen reader actions into
 * calls of `onStep`. It keeps no page itself: the parent has to pass the new `index` back, and
 * also decides what a step beyond the first or last page does.
 */
import {StyleSheet, View} from 'react-native'

type PageTurnerProps = {index: number; itemCount: number; onStep: (step: 'next' | 'previous') => unknown}

const keys: Record<string, 'next' | 'previous'> = {
  ArrowRight: 'next',
  ArrowUp: 'next',
  ArrowLeft: 'previous',
  ArrowDown: 'previous',
}

/** Turns the pages of a carousel for users of a keyboard or a screen reader, who can't swipe. */
export function PageTurner({index, itemCount, onStep}: PageTurnerProps) {
  const turnByKey: object = {
    onKeyDown: (event: KeyboardEvent) => {
      const step = keys[event.key]
      if (!step) return
      // Keeps the arrow key from scrolling the page as well. Other keys have returned above, so
      // Tab still moves the focus.
      event.preventDefault()
      onStep(step)
    },
  }
  return (
    <View
      accessible
      tabIndex={0}
      role="slider"
      aria-label="Página"
      aria-valuemin={1}
      aria-valuemax={itemCount}
      aria-valuenow={index + 1}
      aria-valuetext={`${index + 1} de ${itemCount}`}
      accessibilityActions={[{name: 'increment'}, {name: 'decrement'}]}
      onAccessibilityAction={({nativeEvent}) => onStep(nativeEvent.actionName === 'increment' ? 'next' : 'previous')}
      {...turnByKey}
      style={styles.slider}
    />
  )
}

/**
 * Touches and clicks pass through to the pages below.
 */
const styles = StyleSheet.create({slider: {...StyleSheet.absoluteFill, pointerEvents: 'none'}})
