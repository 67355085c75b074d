import type {KeyboardEvent} from 'react'
import {StyleSheet, View, type PressableProps, type Role} from 'react-native'

/** Returns the props that a control needs for touch and keyboard. */
export function usePressProps(role: Role, _reach?: number, selected?: boolean): PressableProps {
  const props: object = {onKeyDown: pressByKey, 'aria-pressed': role === 'button' ? selected : undefined}
  return props
}

const steps: Record<string, number> = {ArrowLeft: -1, ArrowUp: -1, ArrowRight: 1, ArrowDown: 1}

/** Returns the next enabled radio button of the group, and the first one after the last. */
function neighbourOf(choice: HTMLElement, step: number) {
  const group = choice.closest('[role=radiogroup]')
  const choices = [...(group?.querySelectorAll<HTMLElement>('[role=radio]:not([aria-disabled=true])') ?? [])]
  return choices.at((choices.indexOf(choice) + step) % choices.length)
}

/**
 * In React Native Web only buttons react to the space bar, and links inside the app to no key at all. Holding a key
 * down counts as one press.
 */
function pressByKey(event: KeyboardEvent<HTMLElement>) {
  const {key, repeat, target, currentTarget} = event
  if (target !== currentTarget) return
  const role = currentTarget.getAttribute('role')
  if (role === 'radio' && key in steps) {
    event.preventDefault()
    return neighbourOf(currentTarget, steps[key]!)?.focus()
  }
  if (key !== 'Enter' && key !== ' ') return
  const isUnheard = role === 'link' ? key === 'Enter' : role !== 'button' && key === ' '
  if (isUnheard || repeat) event.preventDefault()
  if (isUnheard && !repeat) currentTarget.click()
}

/** Enlarges the touch area. React Native Web has no `hitSlop`, but a child may be larger than its parent. */
export function ReachArea({reach}: {reach?: number}) {
  if (reach === 0) return null
  const side = `calc(100% + ${2 * (reach ?? 0)}px)`
  return <View style={[styles.area, {width: side, height: side} as object]} />
}

const styles = StyleSheet.create({
  area: {
    position: 'absolute',
    top: '50%',
    left: '50%',
    minWidth: 44,
    minHeight: 44,
    transform: 'translate(-50%, -50%)',
  },
})
