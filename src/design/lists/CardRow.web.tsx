/*
 * Draws a horizontal scroll view and, once it is mounted, attaches mouse listeners to its DOM
 * node. A press records the pointer and scroll positions, moves beyond the threshold shift
 * `scrollLeft`, and the click that ends such a drag is kept from the cards. Unmounting removes the
 * listeners through one shared abort signal.
 */
import {useEffect, useImperativeHandle, useRef, type Ref} from 'react'
import {ScrollView, type ScrollViewProps} from 'react-native'
import {keepReachable} from './reachable'

/** Pixels after which a press counts as dragging. */
const dragThreshold = 6

/** A row of cards that scrolls horizontally, also by dragging with the mouse. */
export function CardRow({ref, ...props}: ScrollViewProps & {ref?: Ref<ScrollView>}) {
  const row = useRef<ScrollView>(null)
  useImperativeHandle(ref, () => row.current!)
  useEffect(() => {
    const element = row.current?.getScrollableNode() as unknown as HTMLElement | undefined
    return element && followMouse(element)
  }, [])
  return (
    <ScrollView
      ref={row}
      horizontal
      showsHorizontalScrollIndicator={false}
      {...props}
      onContentSizeChange={(...size) => {
        keepReachable(row.current)
        props.onContentSizeChange?.(...size)
      }}
    />
  )
}

function followMouse(element: HTMLElement): () => void {
  const listening = new AbortController()
  const {signal} = listening
  let start: {x: number; left: number} | undefined
  let isPull = false
  element.style.userSelect = 'none'
  element.addEventListener(
    'pointerdown',
    ({pointerType, clientX}) => {
      isPull = false
      start = pointerType === 'mouse' ? {x: clientX, left: element.scrollLeft} : undefined
    },
    {signal},
  )
  // Listens on the window, so that a drag goes on when the pointer leaves the row. After a press
  // at x 300 with `scrollLeft` 100, moving to 306 does nothing, while moving to 250 sets
  // `scrollLeft` to 150.
  addEventListener(
    'pointermove',
    ({clientX}) => {
      if (!start) return
      isPull ||= Math.abs(clientX - start.x) > dragThreshold
      if (isPull) element.scrollLeft = start.left + start.x - clientX
    },
    {signal},
  )
  // Leaves `isPull` set, because the click comes after this event and must still see it. The next
  // press resets it.
  addEventListener('pointerup', () => (start = undefined), {signal})
  // Releasing the mouse after dragging must not count as a click on the card.
  element.addEventListener('click', event => isPull && event.stopPropagation(), {signal, capture: true})
  element.addEventListener('dragstart', event => event.preventDefault(), {signal})
  return () => listening.abort()
}
