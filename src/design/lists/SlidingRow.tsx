import {useEffect, useRef, useState, type ReactNode} from 'react'
import {PanResponder, StyleSheet, View, type PanResponderGestureState} from 'react-native'
import type {SlidingHandle} from '../motion/frames'
import {Sliding} from '../motion/Sliding'

type SlidingRowProps = {
  isOpen: boolean
  /** Called when the user has opened or closed the row. */
  onSlide: (isOpen: boolean) => void
  /** Shown behind the right end of the row. */
  action: ReactNode
  children: ReactNode
}

/** Width of the action as a share of the row. */
const share = 0.24

let slidAt = 0

/** Whether the row was just dragged: releasing it must not count as a tap. */
export const wasSliding = () => Date.now() - slidAt < 300

type Row = {isOpen: boolean; room: number; onSlide: (isOpen: boolean) => void; move: SlidingHandle['moveTo']}

/** Follows the touch, and opens or closes the row when it ends. */
class RowDrag {
  private row: Row | undefined

  readonly handlers = PanResponder.create({
    onMoveShouldSetPanResponder: (_, {dx, dy}) => Math.abs(dx) > 8 && Math.abs(dx) > Math.abs(dy) * 1.5,
    onPanResponderTerminationRequest: () => false,
    onPanResponderMove: (_, gesture) => void this.row?.move(this.placeAfter(gesture), 0, 0),
    onPanResponderRelease: (_, gesture) => this.settle(this.placeAfter(gesture)),
    onPanResponderTerminate: () => this.settle(this.rest),
  }).panHandlers

  follow(row: Row) {
    this.row = row
  }

  private get rest() {
    return this.row?.isOpen ? -this.row.room : 0
  }

  private placeAfter({dx}: PanResponderGestureState) {
    return Math.max(-(this.row?.room ?? 0), Math.min(0, this.rest + dx))
  }

  private settle(place: number) {
    if (!this.row) return
    slidAt = Date.now()
    const opens = place < -this.row.room / 2
    if (opens === this.row.isOpen) void this.row.move(this.rest, 0, 200)
    else this.row.onSlide(opens)
  }
}

/** A row that the user drags to the left to reach an action behind it. */
export function SlidingRow({isOpen, onSlide, action, children}: SlidingRowProps) {
  const front = useRef<SlidingHandle>(null)
  const [room, setRoom] = useState(0)
  const [drag] = useState(() => new RowDrag())
  useEffect(() => drag.follow({isOpen, room, onSlide, move: (...to) => front.current!.moveTo(...to)}))
  useEffect(() => void front.current?.moveTo(isOpen ? -room : 0, 0, 200), [isOpen, room])
  return (
    <View onLayout={event => setRoom(event.nativeEvent.layout.width * share)} {...drag.handlers} style={styles.row}>
      <View aria-hidden={!isOpen} style={[styles.action, {width: `${share * 100}%`}]}>
        {action}
      </View>
      <Sliding ref={front}>{children}</Sliding>
    </View>
  )
}

const styles = StyleSheet.create({
  // Vertical swipes scroll the list.
  row: {touchAction: 'pan-y', userSelect: 'none'} as object,
  action: {position: 'absolute', top: 1, bottom: 1, right: 1, paddingLeft: 8},
})
