import {useEffect, useRef, useState, useSyncExternalStore} from 'react'
import {StyleSheet, View} from 'react-native'
import {onSystemBack} from '@/platform/phone/systemBack'
import {useHeldFocus} from './overlays/focus'
import {OrvelLoader} from './OrvelLoader'
import {kitNavyText, kitWhite, withOpacity} from './palette'
import {TopLayer} from './overlays/TopLayer'

/** A shorter wait is not shown, though taps are already swallowed. */
const quietMs = 150

type Busy = {isQuestion: boolean}

/** What keeps the person busy, in the order in which it began: whatever came last lies in front. */
let busy: Busy[] = []
const listeners = new Set<() => void>()

/** Keeps the person from acting while something runs. The result ends exactly this wait; others go on. */
export const showWaiting = () => begin({isQuestion: false})

/** A question lies in front of all that began before it: nobody can answer what they can't reach. */
export const showQuestion = () => begin({isQuestion: true})

function begin(mine: Busy) {
  change([...busy, mine])
  return () => change(busy.filter(other => other !== mine))
}

/** Whoever waited has left: nobody ends their waits any more. */
export const endWaits = () => change(busy.filter(({isQuestion}) => isQuestion))

function change(now: Busy[]) {
  busy = now
  for (const listener of listeners) listener()
}

function subscribe(listener: () => void) {
  listeners.add(listener)
  return () => void listeners.delete(listener)
}

export const isWaiting = () => busy.at(-1)?.isQuestion === false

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
