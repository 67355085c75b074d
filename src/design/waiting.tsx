import {useEffect, useRef, useState, useSyncExternalStore} from 'react'
import {StyleSheet, View} from 'react-native'
import {onSystemBack} from '../platform/phone/systemBack'
import {useHeldFocus} from './overlays/focus'
import {OrvelLoader} from './OrvelLoader'
import {kitNavyText, kitWhite, withOpacity} from './palette'
import {TopLayer} from './overlays/TopLayer'

/** A shorter wait is not shown, though taps are already swallowed. */
const quietMs = 150

let waits = 0
let questions = 0
let generation = 0
const listeners = new Set<() => void>()

/** Keeps the person from acting while something runs. The result ends exactly this wait; others go on. */
export function showWaiting(): () => void {
  let isOver = false
  const mine = generation
  change(() => waits++)
  return () => {
    if (isOver || mine !== generation) return
    isOver = true
    change(() => waits--)
  }
}

/** Lets the person answer a question while what they wait for goes on. */
export async function withoutWaiting<T>(question: () => Promise<T>): Promise<T> {
  change(() => questions++)
  try {
    return await question()
  } finally {
    change(() => questions--)
  }
}

/** Whoever waited has left: nobody ends their waits any more. */
export function endWaits() {
  generation++
  change(() => (waits = 0))
}

function change(count: () => unknown) {
  count()
  for (const listener of listeners) listener()
}

function subscribe(listener: () => void) {
  listeners.add(listener)
  return () => void listeners.delete(listener)
}

export const isWaiting = () => waits > 0 && questions === 0

/** The root view lays it over everything else. */
export function WaitingLayer() {
  return useSyncExternalStore(subscribe, isWaiting, isWaiting) ? <WaitingOverlay /> : null
}

function WaitingOverlay() {
  const [isVisible, setIsVisible] = useState(false)
  const overlay = useRef<View>(null)
  useHeldFocus(overlay)
  useEffect(() => {
    const timer = setTimeout(() => setIsVisible(true), quietMs)
    const stopListening = onSystemBack(() => true)
    return () => {
      clearTimeout(timer)
      stopListening()
    }
  }, [])
  return (
    <TopLayer isModal>
      <View ref={overlay} tabIndex={-1} aria-busy aria-modal style={[styles.overlay, isVisible && styles.veil]}>
        {isVisible && (
          <View style={styles.plate}>
            <OrvelLoader size={64} />
          </View>
        )}
      </View>
    </TopLayer>
  )
}

const styles = StyleSheet.create({
  overlay: {...StyleSheet.absoluteFill, alignItems: 'center', justifyContent: 'center', outlineWidth: 0},
  veil: {backgroundColor: withOpacity(kitNavyText, 0.4)},
  plate: {padding: 20, borderRadius: 24, backgroundColor: kitWhite},
})
