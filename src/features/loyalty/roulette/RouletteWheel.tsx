/*
 * Draws a prize wheel as SVG and turns it so that the winning slot ends at the pointer. The result
 * is known beforehand: `winner` fixes the final angle, and a drag only tells the owner through
 * `onFling` that the user wants to start. The owner then drives the wheel with its flags:
 * `hasSpun` selects the rotation, `isSpinning` runs the timer that ends in `onStopped`, and
 * `hasWon` changes the colours. The slices, their pictures and the dots on the rim all take their
 * angles from `degreesOf`, which keeps them aligned.
 */
import {useEffect, useState} from 'react'
import {PanResponder, StyleSheet, View} from 'react-native'
import {Motion} from '@/design/motion/Motion'
import {kitWhite} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {Vector} from '@/design/pictures/Vector'
import {useScreenSize} from '@/design/screen'
import type {Roulette, RouletteSlot} from './rouletteApi'
import {useEffectEvent} from '@/platform/useEffectEvent'

/**
 * Shared by the rotation and the timer behind `onStopped`. With two different values the result
 * would be reported before or after the wheel comes to rest.
 */
const turnMs = 3000
const fullTurns = 3
/**
 * Width of the ring. The turning part is inset by the same amount on each side, so it fits exactly
 * within the ring.
 */
const rim = 12

const colours = {rim: '#1D1140', won: '#0FAF8F', winner: '#6DC8A8', slots: ['#3F67E2', '#9BAFE1', '#DEE3F9']}

type RouletteWheelProps = {
  roulette: Roulette
  isSpinning: boolean
  /** The wheel stays where it has stopped. */
  hasSpun: boolean
  /** Highlights the winning slot. */
  hasWon: boolean
  /**
   * Called after each fast drag, whatever the flags say, because the wheel itself does not check
   * whether it is already turning.
   */
  onFling: () => void
  onStopped: () => void
}

/** A wheel that stops with the winning slot at the pointer on its right. */
export function RouletteWheel({roulette, isSpinning, hasSpun, hasWon, onFling, onStopped}: RouletteWheelProps) {
  const {slots, winner} = roulette
  const size = useScreenSize().width - 32
  // The initialiser runs once, so the same pan handlers stay attached across renders. The effect
  // below only swaps the callback that they call.
  const [fling] = useState(() => new Fling())
  useEffect(() => fling.follow(onFling), [fling, onFling])
  const stop = useEffectEvent(onStopped)
  // Depends on `isSpinning` alone, so a new `onStopped` from a re-render does not restart the
  // countdown. If the wheel unmounts or `isSpinning` turns false earlier, the timer is cleared and
  // `onStopped` is not called.
  useEffect(() => {
    if (!isSpinning) return
    const timer = setTimeout(() => stop(), turnMs)
    return () => clearTimeout(timer)
  }, [isSpinning])

  const rimColour = hasWon ? colours.won : colours.rim
  // Turning back by the slot's own angle brings it to 0 degrees, where the pointer is; the full
  // turns only add movement. With 8 slots and winner 2 the slot lies at 90 degrees, so the end is
  // 1080 - 90 = 990, and 90 + 990 is exactly three turns. The `key` below remounts the moving part
  // when `hasSpun` changes, so it starts with the new frames.
  const end = fullTurns * 360 - degreesOf(winner, slots.length)
  const inside = size - 2 * rim
  return (
    <View style={{width: size, height: size}} {...fling.handlers}>
      <Vector
        box={[size, size]}
        fit="none"
        style={StyleSheet.absoluteFill}
        svg={drawRim(size, slots.length, rimColour)}
      />
      <Motion
        key={String(hasSpun)}
        frames={hasSpun ? [{degrees: 0}, {degrees: end}] : [{}, {}]}
        ms={turnMs}
        style={[styles.slots, {width: inside, height: inside}]}
      >
        <Vector
          box={[inside, inside]}
          fit="none"
          style={StyleSheet.absoluteFill}
          svg={slots
            .map((_, index) => {
              // `winner` is a position in `slots`, not an `indice`. The remainder in the next line
              // has to match the number of slot colours.
              const isWinner = hasWon && index === winner
              return slice(index, slots.length, inside / 2, isWinner ? colours.winner : colours.slots[index % 3]!)
            })
            .join('')}
        />
        {slots.map((slot, index) => (
          <View
            key={slot.indice}
            style={[styles.slot, {transform: [{rotate: `${degreesOf(index, slots.length)}deg`}]}]}
          >
            <SlotPicture slot={slot} />
          </View>
        ))}
      </Motion>
      <View style={styles.centre}>
        <View style={[styles.hub, {width: size * 0.3, height: size * 0.3}]}>
          <Picture name="lib/assets/orvel_logo_padding.png" width={size * 0.18} />
        </View>
      </View>
      <View style={styles.pointer}>
        <Vector
          box={[20, 20]}
          fit="none"
          style={styles.triangle}
          svg={`<path d="M0 10L20 0V20Z" fill="${rimColour}" stroke="${kitWhite}"/>`}
        />
      </View>
    </View>
  )
}

/** Returns the angle of a slot, clockwise from the right. */
const degreesOf = (index: number, count: number) => (index * 360) / count

/**
 * Gives "x y" with a space between, which goes straight into an SVG path and which `drawRim`
 * splits again. The y axis of SVG points down, so growing angles run clockwise, as in `degreesOf`.
 */
const at = (degrees: number, radius: number, centre: number) => {
  const angle = (degrees * Math.PI) / 180
  return `${(centre + radius * Math.cos(angle)).toFixed(2)} ${(centre + radius * Math.sin(angle)).toFixed(2)}`
}

function slice(index: number, count: number, radius: number, colour: string) {
  // An arc that ends where it starts draws nothing, so a single slot needs a full circle.
  if (count === 1) return `<circle cx="${radius}" cy="${radius}" r="${radius}" fill="${colour}"/>`
  // A slice is centred on its slot's angle. With 4 slots, slot 1 has its middle at 90 degrees and
  // reaches from 45 to 135.
  const half = 180 / count
  const middle = degreesOf(index, count)
  const [from, to] = [at(middle - half, radius, radius), at(middle + half, radius, radius)]
  return `<path d="M${radius} ${radius}L${from}A${radius} ${radius} 0 0 1 ${to}Z" fill="${colour}"/>`
}

function drawRim(size: number, count: number, colour: string) {
  const middle = size / 2
  // A stroke is centred on its path, so the radius stops half a rim short of the edge. For a size
  // of 360 it is 174, and the ring covers 168 to 180 without being cut off.
  const radius = middle - rim / 2
  const dots = Array.from({length: count}, (_, index) => {
    const [x, y] = at(degreesOf(index, count), radius, middle).split(' ')
    return `<circle cx="${x}" cy="${y}" r="2" fill="${kitWhite}"/>`
  })
  const ring = `<circle cx="${middle}" cy="${middle}" r="${radius}" fill="none" stroke="${colour}" stroke-width="${rim}"/>`
  return ring + dots.join('')
}

function SlotPicture({slot: {tipo, valor}}: {slot: RouletteSlot}) {
  const {width} = useScreenSize()
  if (tipo === 'coupon') {
    // Other values fall back to a picture from the list: a coupon of 40 shows the one of 20, and
    // points of 0 show the one of 50. A type that is neither coupon nor points gets the sad face.
    const value = [20, 30, 50, 100].includes(valor) ? valor : 20
    return <Picture name={`lib/assets/coupon_${value}_mini.png`} width={width * 0.1} />
  }
  const points = [100, 300].includes(valor) ? valor : 50
  const name = tipo === 'points' ? `brio_${points}_coupon` : 'sad_person'
  return <Picture name={`lib/assets/svg/${name}.svg`} width={width * 0.145} />
}

/** Detects a fast drag, which starts the wheel. */
class Fling {
  private act: (() => void) | undefined

  /**
   * Replaces the previous callback, so a release calls the latest one.
   */
  follow(act: () => void) {
    this.act = act
  }

  readonly handlers = PanResponder.create({
    // Claims the gesture only after more than 8 points of movement, so a plain tap does not become
    // a drag.
    onMoveShouldSetPanResponder: (_, {dx, dy}) => Math.hypot(dx, dy) > 8,
    onPanResponderRelease: (_, {vx, vy}) => {
      // Speed at release counts, in any direction, and not the distance: a long drag that ends
      // slowly does not start the wheel.
      if (Math.hypot(vx, vy) > 0.3) this.act?.()
    },
  }).panHandlers
}

const styles = StyleSheet.create({
  slots: {position: 'absolute', top: rim, left: rim},
  slot: {...StyleSheet.absoluteFill, alignItems: 'flex-end', justifyContent: 'center', paddingRight: 12},
  centre: {...StyleSheet.absoluteFill, alignItems: 'center', justifyContent: 'center', pointerEvents: 'none'},
  hub: {alignItems: 'center', justifyContent: 'center', borderRadius: 1000, backgroundColor: kitWhite},
  pointer: {position: 'absolute', right: -4, top: 0, bottom: 0, justifyContent: 'center', pointerEvents: 'none'},
  triangle: {width: 20, height: 20},
})
