import {useSyncExternalStore} from 'react'

/** The screen that every size of the design was drawn for. */
const designWidth = 375
const designHeight = 667
/** On lower screens the gaps do not shrink any further, on higher ones than phones have they do not grow. */
const lowestHeight = 700
const greatestHeight = 932
export const smallestText = 11

export type ScreenSize = {readonly width: number; readonly height: number}

let screen: ScreenSize = {width: designWidth, height: designHeight}
let spacingUnit = 25 * heightFactor()
let isMeasured = false
const listeners = new Set<() => void>()

/** The root view tells the size of its own frame: in a wide browser window the app is a phone in the middle. */
export function setScreenSize(width: number, height: number) {
  if (width <= 0 || height <= 0 || (width === screen.width && height === screen.height)) return
  // A keyboard that takes some of the height must not move every gap of the page.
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
  return Math.min(Math.max(screen.height, lowestHeight), greatestHeight) / designHeight
}

/**
 * How large a text is drawn, and whatever has to hold it. Texts grow with the width of the screen, never with its height
 * or with the system's own text size. On narrow screens they stay large enough to be read.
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
