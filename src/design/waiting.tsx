import {useEffect, useRef, useState, useSyncExternalStore} from 'react'
import {StyleSheet, View} from 'react-native'
import {onSystemBack} from '@/platform/phone/systemBack'
import {useHeldFocus} from './overlays/focus'
import {OrvelLoader} from './OrvelLoader'
import {kitNavyText, kitWhite, withOpacity} from './palette'
import {TopLayer} from './overlays/TopLayer'

/** Milliseconds before the overlay becomes visible. Taps are blocked from the start. */
const quietMs = 150

type Busy = {isQuestion: boolean}

/** Running waits and open questions, in the order in which they started. The last one is in front. */
let busy: Busy[] = []
const listeners = new Set<() => void>()

/** Blocks the screen while something runs. Returns a function that ends exactly this wait. */
export const showWaiting = () => begin({isQuestion: false})

/** Marks a question as open, which then lies above all earlier waits: otherwise the user could not answer it. */
export const showQuestion = () => begin({isQuestion: true})

function begin(mine: Busy) {
  change([...busy, mine])
  return () => change(busy.filter(other => other !== mine))
}

/** Ends all waits at sign-out: the flows that started them do not resume to do so. */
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

/** The waiting overlay. The root view renders it above everything else. */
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
