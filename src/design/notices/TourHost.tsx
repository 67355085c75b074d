/*
 * Lays a guided tour over a screen. `TourHost` asks the stored preferences whether the tour is
 * pending and then holds the index of the current step. For each step, `Step` measures the
 * control, shades everything around it and places the tooltip. Tooltip buttons, taps on the shade
 * and closing all go through `showStep`, which stores the tour as seen when it passes the last
 * step.
 */
import {useEffect, useRef, useState, type ReactNode} from 'react'
import {Pressable, StyleSheet, View} from 'react-native'
import {log} from '@/platform/log'
import {Motion} from '../motion/Motion'
import {useDialogText, useFocusTrap} from '../overlays/focus'
import {useContentName} from '../pageContent'
import {kitBlack} from '../palette'
import {Vector} from '../pictures/Vector'
import {useScreenSize} from '../screen'
import {isTourPending, markTourSeen, scrimPath, tooltipPlace, TourSteps, type Box, type CoachMarkStep} from './tour'

type TourHostProps = {
  /**
   * Forms the preference key together with `version`, so two tours with the same pair would share
   * one seen mark.
   */
  id: string
  /** Increase it to show the tour again to users who have seen an earlier version. */
  version: number
  steps: CoachMarkStep[]
  /** Effect of a tap on the shaded area. */
  onScrimTap?: 'nothing' | 'next' | 'end'
  /** The screen that the tour explains. */
  children: ReactNode
}

/** Shows a tour when the user opens a screen for the first time: one control after another is highlighted. */
export function TourHost({id, version, steps, onScrimTap = 'nothing', children}: TourHostProps) {
  const host = useRef<View>(null)
  // -1 means not started and `steps.length` means finished. Both lie outside the array, so
  // `current` is undefined and no guide is shown.
  const [step, setStep] = useState(-1)
  useContentName(`step ${step}`)
  useEffect(() => {
    // The preference may arrive after the screen has closed or the tour has changed; the flag then
    // keeps the late answer from starting a tour.
    let isGone = false
    isTourPending(id, version).then(
      isPending => isPending && !isGone && setStep(0),
      error => log.debug('[TourHost]', error),
    )
    return () => void (isGone = true)
  }, [id, version])

  // Calls before the start or after the end do nothing, so the tour is marked as seen once per
  // run. With three steps, going on from index 2 gives 3, which hides the guide and stores the
  // mark; ending early jumps there directly. A screen closed halfway stores nothing, so its tour
  // stays pending.
  const showStep = (next: number) => {
    if (step < 0 || step >= steps.length) return
    setStep(next)
    if (next >= steps.length) markTourSeen(id, version).catch(error => log.debug('[TourHost]', error))
  }
  const current = steps[step]
  // With 'nothing' the shaded area still catches taps, but they have no effect. 'end' also marks
  // the tour as seen.
  const tapScrim = {nothing: () => {}, next: () => showStep(step + 1), end: () => showStep(steps.length)}[onScrimTap]

  return (
    <TourSteps value={() => showStep(step + 1)}>
      <View ref={host} style={styles.host}>
        {children}
        {current && (
          <Guide onClose={() => showStep(steps.length)}>
            <Step key={step} step={current} host={host} onScrimTap={tapScrim} />
          </Guide>
        )}
      </View>
    </TourSteps>
  )
}

/** The explanation of a step, with a focus trap. Touches also reach the highlighted control. */
function Guide({onClose, children}: {onClose: () => void; children: ReactNode}) {
  const guide = useRef<View>(null)
  useFocusTrap(guide, onClose)
  return (
    <View ref={guide} onAccessibilityEscape={onClose} style={[StyleSheet.absoluteFill, styles.through]}>
      {children}
    </View>
  )
}

type StepProps = {step: CoachMarkStep; host: {readonly current: View | null}; onScrimTap: () => void}

function Step({step, host, onScrimTap}: StepProps) {
  const screen = useScreenSize()
  // Undefined until the control has been measured, and nothing is drawn before that. The host
  // gives each step its own key, so a new step starts without the box of the former one.
  const [target, setTarget] = useState<Box>()
  const {padding = 0} = step
  useEffect(() => {
    let frame = 0
    // Empty at first, so that the first measurement never matches and at least two equal ones in a
    // row are needed.
    let before = ''
    const measure = () =>
      host.current?.measureInWindow((hostLeft, hostTop) =>
        step.target.current?.measureInWindow((left, top, width, height) => {
          const now = [hostLeft, hostTop, left, top, width, height].join()
          // Measures until the position no longer changes, because the page may still be sliding in.
          if (now !== before) {
            before = now
            frame = requestAnimationFrame(measure)
            return
          }
          // Converts window coordinates to those of the host, in which the overlay is placed. With
          // the host at top 50, a control at top 200 and a padding of 8, the box starts at 142; a
          // height of 40 becomes 56.
          setTarget({
            left: left - hostLeft - padding,
            top: top - hostTop - padding,
            width: width + 2 * padding,
            height: height + 2 * padding,
          })
        }),
      )
    frame = requestAnimationFrame(measure)
    return () => cancelAnimationFrame(frame)
  }, [step.target, host, padding, screen])
  if (!target) return null

  // Contains the outlines of the screen and of the hole; the even-odd fill rule leaves the inner
  // one unpainted.
  const path = scrimPath(screen, target, step.hole)
  // The touch areas surround the target's box, not the shape of the hole. A box at top 142 with
  // height 56 puts the lower area at 198, while the side areas cover just the 56 between.
  const below = {top: target.top + target.height}
  const beside = {top: target.top, height: target.height}
  return (
    <Motion frames={[{opacity: 0}, {opacity: 1}]} ms={200} style={[StyleSheet.absoluteFill, styles.through]}>
      <View style={[StyleSheet.absoluteFill, styles.untouched]}>
        <Vector
          box={[screen.width, screen.height]}
          fit="none"
          style={screen}
          svg={`<path fill-rule="evenodd" fill="${step.shade ?? kitBlack}" fill-opacity="${step.dim ?? 0.54}" d="${path}"/>`}
        />
      </View>
      {/* Blocks touches around the highlighted control, but not on it. */}
      {[
        {top: 0, left: 0, right: 0, height: target.top},
        {...below, left: 0, right: 0, bottom: 0},
        {...beside, left: 0, width: target.left},
        {...beside, left: target.left + target.width, right: 0},
      ].map((area, index) => (
        <Pressable key={index} aria-hidden tabIndex={-1} onPress={onScrimTap} style={[styles.area, area]} />
      ))}
      <View style={[styles.area, styles.through, tooltipPlace(step.placement, target, screen)]}>
        <Tooltip>{step.tooltip}</Tooltip>
      </View>
    </Motion>
  )
}

/**
 * A component of its own, because `Step` renders nothing until it has measured: here the hook
 * starts together with the view that its ref needs.
 */
function Tooltip({children}: {children: ReactNode}) {
  const dialog = useRef<View>(null)
  useDialogText(dialog)
  return (
    <View ref={dialog} role="dialog" aria-modal aria-live="polite" style={styles.through}>
      {children}
    </View>
  )
}

/**
 * `through` ignores touches on the container but not on its children. `untouched` excludes the
 * children too, so that the full-size drawing doesn't cover the highlighted control.
 */
const styles = StyleSheet.create({
  host: {flex: 1},
  area: {position: 'absolute', cursor: 'auto'},
  through: {pointerEvents: 'box-none'},
  untouched: {pointerEvents: 'none'},
})
