/*
 * Draws the time left for a sent code as a shrinking bar with a label and a clock text, and adds a
 * chip when it has run out. The numbers live in the shared `CodeCountdown`: the component starts
 * it on mount, redraws as an observer when it changes and stops it on unmount.
 */
import {reaction} from 'mobx'
import {observer} from 'mobx-react-lite'
import {useEffect, useRef} from 'react'
import {StyleSheet, Text, View} from 'react-native'
import {CodeCountdown} from './CodeCountdown'
import {OrvelNoticeChip} from './OrvelNoticeChip'
import {kitGreen, kitGreyText} from '../palette'
import {useScreenSize} from '../screen'
import {appTextStyle, scaledDimension} from '../text'
import type {AnyText} from '@/values/records'

type CodeValidityCountdownProps = {
  /** Whether a code has been sent. Otherwise nothing is shown. */
  active: boolean
  seconds?: number
  /** Horizontal space around the bar. */
  horizontalInset?: number
  barHeight?: number
  barColour?: string
  label?: AnyText
  expiredText?: string
  alignment?: 'flex-start' | 'center' | 'flex-end'
  onTick?: (remainingSeconds: number) => void
  onExpiredTap?: () => void
}

const resendText = 'El tiempo expiró. Te reenviaremos un nuevo código cuando presiones "Reenviar código"'

/** A bar that shrinks until a code expires. */
export const CodeValidityCountdown = observer(function CodeValidityCountdown({
  active,
  seconds = 180,
  horizontalInset = 40,
  barHeight = 3,
  barColour = kitGreen,
  label = 'Validez del código ',
  expiredText = resendText,
  alignment = 'flex-end',
  onTick,
  onExpiredTap,
}: CodeValidityCountdownProps) {
  const {width} = useScreenSize()
  // Keeps `active` and `seconds` from the first render, which decide whether mounting starts the
  // countdown. `onTick` is refreshed with each render, so that the effect, which runs once, still
  // calls the latest one.
  const first = useRef({active, seconds, onTick})
  first.current.onTick = onTick
  useEffect(() => {
    const start = first.current
    if (start.active) CodeCountdown.start(start.seconds)
    // Runs on changes only, so `onTick` is first called a second after the start and gets 0 at the
    // end. The reset to `undefined` is filtered out.
    const forget = reaction(
      () => CodeCountdown.remainingSeconds,
      left => left !== undefined && start.onTick?.(left),
    )
    return () => {
      forget()
      CodeCountdown.stop()
    }
  }, [])

  const left = CodeCountdown.remainingSeconds
  if (!active) return null
  // With 45 of 180 seconds left the share is 0.25: on a screen 400 wide with an inset of 40, the
  // bar is 90 wide. `??` keeps 0 as it is, so an expired code gives an empty bar, not a full one.
  const share = (left ?? seconds) / seconds
  return (
    // Invisible until the first second has passed, but with its final height.
    <View aria-hidden={left === undefined} style={[styles.column, left === undefined && styles.unseen]}>
      <View style={{height: barHeight, width: share * (width - horizontalInset), backgroundColor: barColour}} />
      {scaledDimension(0.5)}
      <View role="timer" style={[styles.line, {justifyContent: alignment}]}>
        <Text style={[appTextStyle(kitGreyText, 400, 12), styles.label]}>{label}</Text>
        <Text style={appTextStyle(kitGreyText, 700, 14)}>{CodeCountdown.timeText || ' '}</Text>
      </View>
      {scaledDimension()}
      {left === 0 && (
        <View role="alert">
          <OrvelNoticeChip message={expiredText} iconSize={14} onTap={onExpiredTap} />
        </View>
      )}
    </View>
  )
})

const styles = StyleSheet.create({
  column: {alignItems: 'flex-end'},
  unseen: {opacity: 0},
  line: {alignSelf: 'stretch', flexDirection: 'row', alignItems: 'center', columnGap: 5},
  label: {flexShrink: 1},
})
