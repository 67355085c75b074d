import {createContext, useContext, type ReactNode, type RefObject} from 'react'
import type {View} from 'react-native'
import {preferences} from '@/platform/preferences'
import type {ScreenSize} from '../screen'

export type Box = {left: number; top: number; width: number; height: number}

export type CoachMarkStep = {
  /** Colour of the area around the control; black by default. */
  shade?: string
  /** Opacity of `shade`, from 0 to 1. */
  dim?: number
  /** The highlighted control. */
  target: RefObject<View | null>
  hole: {shape: 'rectangle'} | {shape: 'rounded'; radius: number} | {shape: 'circle'}
  /** Space around the target. */
  padding?: number
  tooltip: ReactNode
  /** Above or below the target and as wide as it, or at these distances from the edges of the screen. */
  placement: 'above' | 'below' | ((target: Box, screen: ScreenSize) => Insets)
}

type Insets = {top?: number; right?: number; bottom?: number; left?: number}

const NextStep = createContext(() => {})
export const TourSteps = NextStep.Provider

/** Returns a function that goes to the next step, for a button inside the tour. */
export const useNextTourStep = () => useContext(NextStep)

/** Whether this version of the tour has not been shown on this phone yet. */
export async function isTourPending(id: string, version: number) {
  return (await preferences.read(`${id}.${version}`)) !== 'false'
}

export async function markTourSeen(id: string, version: number) {
  await preferences.write(`${id}.${version}`, 'false')
}

export function tooltipPlace(placement: CoachMarkStep['placement'], target: Box, screen: ScreenSize): Insets {
  if (typeof placement === 'function') return placement(target, screen)
  const sides = {left: target.left, right: screen.width - target.left - target.width}
  return placement === 'below'
    ? {...sides, top: target.top + target.height, bottom: 0}
    : {...sides, top: 0, bottom: screen.height - target.top}
}

/** Returns the SVG path of the shaded area: the whole screen except for the hole. */
export function scrimPath(screen: ScreenSize, {left, top, width, height}: Box, hole: CoachMarkStep['hole']) {
  const round = hole.shape === 'circle' ? width / 2 : hole.shape === 'rounded' ? hole.radius : 0
  // A circle has the target's width, whatever its height.
  const high = hole.shape === 'circle' ? width : height
  const y = top + (height - high) / 2
  const r = Math.min(round, width / 2, high / 2)
  const corner = (x: number, down: number) => `a${r} ${r} 0 0 1 ${x} ${down}`
  return (
    `M0 0H${screen.width}V${screen.height}H0Z` +
    `M${left + r} ${y}h${width - 2 * r}${corner(r, r)}v${high - 2 * r}${corner(-r, r)}` +
    `h${2 * r - width}${corner(-r, -r)}v${2 * r - high}${corner(r, -r)}Z`
  )
}
