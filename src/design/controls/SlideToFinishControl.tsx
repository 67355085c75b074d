import {useEffect, useState, type ReactNode} from 'react'
import {PanResponder, StyleSheet, Text, View} from 'react-native'
import {kitBlue, kitDisabledFill, kitNavyText, kitWhite} from '../palette'
import {Picture} from '../Picture'
import {subtitleTextStyle} from '../text'

type SlideToFinishControlProps = {
  /** Called when the user releases the handle near the end. */
  onFinish: () => unknown
  label?: string
  /** Shown inside the handle. */
  icon?: ReactNode
}

/** Share of the track after which releasing the handle confirms. */
const finishShare = 0.8

/** Confirms an action that must not happen by accident: the user drags the handle along its track. */
export function SlideToFinishControl({
  onFinish,
  label = 'Desliza para finalizar',
  icon = <Picture name="lib/assets/arrow_right.png" width={24} height={24} color={kitWhite} />,
}: SlideToFinishControlProps) {
  const [position, setPosition] = useState(0)
  const [isConfirmed, setIsConfirmed] = useState(false)
  const [end, setEnd] = useState(0)
  const [slide] = useState(() => new Slide(setPosition))
  const confirm = () => {
    setIsConfirmed(true)
    onFinish()
  }
  useEffect(() => slide.follow(end, confirm))
  if (isConfirmed) {
    return (
      <View style={[styles.track, styles.done]}>
        <Picture name="lib/assets/svg/check_circle.svg" width={28} height={28} />
      </View>
    )
  }
  const press: object = {onClick: ({nativeEvent}: {nativeEvent: Click}) => !isOfTouch(nativeEvent) && confirm()}
  return (
    <View style={styles.track} onLayout={({nativeEvent}) => setEnd(slideEnd(nativeEvent.layout.width, handleWidth))}>
      <Text aria-hidden style={[subtitleTextStyle({color: kitNavyText}), {opacity: 1 - slideShare(position, end)}]}>
        {label}
      </Text>
      <View
        {...slide.pan.panHandlers}
        {...press}
        onAccessibilityTap={confirm}
        accessible
        role="button"
        tabIndex={0}
        aria-label={label}
        style={[styles.handle, {transform: [{translateX: position}]}]}
      >
        {icon}
      </View>
    </View>
  )
}

type Click = {detail?: number; buttons?: number}

/**
 * Keyboards and screen readers can't drag, so they press the handle. Browsers send a click after a touch, too, with the
 * number of taps as `detail`. TalkBack's clicks in Chrome look the same, but with a button that is still held down.
 */
const isOfTouch = ({detail, buttons}: Click) => !!detail && !buttons

/** Kept outside the component, so that the gesture continues when the control is rendered again. */
class Slide {
  private end = 0
  private confirm = () => {}

  constructor(private readonly place: (position: number) => void) {}

  follow(end: number, confirm: () => void) {
    this.end = end
    this.confirm = confirm
  }

  readonly pan = PanResponder.create({
    onStartShouldSetPanResponder: () => true,
    onMoveShouldSetPanResponder: () => true,
    onPanResponderTerminationRequest: () => false,
    onPanResponderMove: (_, {dx}) => this.place(within(dx, this.end)),
    onPanResponderRelease: (_, {dx}) => (slideShare(dx, this.end) > finishShare ? this.confirm() : this.place(0)),
    onPanResponderTerminate: () => this.place(0),
  })
}

const handleWidth = 56

/** Returns how far the handle can be dragged. */
export const slideEnd = (track: number, handle: number) => track - handle / 2 - 32

const within = (position: number, end: number) => Math.max(0, Math.min(end, position))

export const slideShare = (position: number, end: number) => (end > 0 ? within(position, end) / end : 0)

const styles = StyleSheet.create({
  track: {
    height: 56,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 18,
    backgroundColor: kitDisabledFill,
  },
  done: {width: 56, alignSelf: 'center', borderRadius: 28},
  handle: {
    position: 'absolute',
    left: 4,
    width: handleWidth - 8,
    height: 48,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 14,
    backgroundColor: kitBlue,
    touchAction: 'none',
    userSelect: 'none',
    cursor: 'pointer',
  } as object,
})
