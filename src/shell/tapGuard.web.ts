import type {ViewProps} from 'react-native'
import {beginTouch, isStray} from './doubleTap'

/** Browsers need no props, because the listeners below receive all events before the page does. */
export const tapGuard: ViewProps = {}

const touchOf = ({timeStamp, pageX, pageY}: MouseEvent) => ({at: timeStamp, x: pageX, y: pageY})

/** Clicks by keyboard and screen reader have the `detail` 0. */
const isIgnored = ({detail}: MouseEvent) => detail > 0 && isStray()

let isMouse = false

const pointerDown = (event: PointerEvent) => {
  isMouse = event.pointerType === 'mouse'
  if (!isMouse) beginTouch(touchOf(event))
}

const mouseDown = (event: MouseEvent) => {
  // The system counts the clicks of a mouse. After a touch, browsers send this event only when the touch has ended.
  if (isMouse) beginTouch(touchOf(event), event.detail < 2)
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
