import type {ViewProps} from 'react-native'
import {beginTouch, isStray} from './doubleTap'

/** Browsers need no props, because the listeners below receive all events before the page does. */
export const tapGuard: ViewProps = {}

/** Clicks by keyboard and screen reader have the `detail` 0. */
const isIgnored = ({detail}: MouseEvent) => detail > 0 && isStray()

// Systems count two clicks as a double click only if the mouse has hardly moved, so their count is not used.
const pointerDown = ({timeStamp, pageX, pageY}: PointerEvent) => beginTouch({at: timeStamp, x: pageX, y: pageY})

const mouseDown = (event: MouseEvent) => {
  // Keeps the focus where it is.
  if (isIgnored(event)) event.preventDefault()
}

const click = (event: MouseEvent) => {
  if (!isIgnored(event)) return
  event.preventDefault()
  event.stopPropagation()
}

addEventListener('pointerdown', pointerDown, true)
addEventListener('mousedown', mouseDown, true)
addEventListener('click', click, true)
