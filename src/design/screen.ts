import {useSyncExternalStore} from 'react'

/** Size of the screen for which the design was made. */
const designWidth = 375
const designHeight = 667
/** Gaps do not shrink further on lower screens, nor grow on higher ones. */
const minHeight = 700
const maxHeight = 932
export const smallestText = 11

export type ScreenSize = {readonly width: number; readonly height: number}

let screen: ScreenSize = {width: designWidth, height: designHeight}
let spacingUnit = 25 * heightFactor()
let isMeasured = false
const listeners = new Set<() => void>()

/** Called by the root view with the size of its frame. In a wide browser window the frame has the shape of a phone. */
export function setScreenSize(width: number, height: number) {
  if (width <= 0 || height <= 0 || (width === screen.width && height === screen.height)) return
  // The keyboard reduces the height, which must not change the gaps.
  const isOtherScreen = !isMeasured || width !== screen.width
  isMeasured = true
  screen = {width, height}
  if (isOtherScreen) spacingUnit = 25 * heightFactor()
  for (const listener of listeners) listener()
}

export function widthFactor() {
  return screen.width / designWidth
}

export function heightFactor() {
  return Math.min(Math.max(screen.height, minHeight), maxHeight) / designHeight
}

/**
 * Returns a font size scaled to the width of the screen, also for boxes that contain text. The height and the system's
 * font size have no influence. On narrow screens texts stay large enough to read.
 */
export function scaledText(size: number) {
  return Math.max(size * widthFactor(), smallestText)
}

export function baseSpacingUnit() {
  return spacingUnit
}

export function screenSize() {
  return screen
}

export function useScreenSize(): ScreenSize {
  return useSyncExternalStore(subscribe, screenSize, screenSize)
}

function subscribe(listener: () => void) {
  listeners.add(listener)
  return () => void listeners.delete(listener)
}
