import {useEffect, useRef, useState, useSyncExternalStore, type ReactNode} from 'react'
import {StyleSheet, View} from 'react-native'
import {onSystemBack} from '@/platform/phone/systemBack'
import {Background} from './overlays/Background'
import {useHeldFocus} from './overlays/focus'
import {LiveRegion} from './notices/LiveRegion'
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

/** Ends all waits at sign-out, because the flows that started them never resume. */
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

type WaitingLayerProps = {
  /** The app's pages, which keyboard and screen readers can't reach while the overlay is visible. */
  pages?: ReactNode
  /** Toasts, which screen readers announce during a wait, too. */
  children?: ReactNode
}

/** Renders the waiting overlay above everything else. */
export function WaitingLayer({pages, children}: WaitingLayerProps) {
  const waits = useSyncExternalStore(subscribe, isWaiting, isWaiting)
  const [hasWaited, setHasWaited] = useState(false)
  useEffect(() => {
    if (!waits) return
    const timer = setTimeout(() => setHasWaited(true), quietMs)
    return () => {
      clearTimeout(timer)
      setHasWaited(false)
    }
  }, [waits])
  const isVisible = waits && hasWaited
  return (
    <>
      <Background isCovered={isVisible}>{pages}</Background>
      {children}
      {waits && <WaitingOverlay isVisible={isVisible} />}
    </>
  )
}

function WaitingOverlay({isVisible}: {isVisible: boolean}) {
  const overlay = useRef<View>(null)
  useHeldFocus(overlay)
  useEffect(() => onSystemBack(() => true), [])
  return (
    <TopLayer isModal={isVisible}>
      <LiveRegion text={isVisible ? 'Cargando' : ''} />
      <View ref={overlay} tabIndex={-1} style={[styles.overlay, isVisible && styles.veil]}>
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
