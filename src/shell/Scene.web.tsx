import {createContext, useContext, useEffect, useEffectEvent, useLayoutEffect, useRef} from 'react'
import type {KeyboardEvent, MouseEvent, ReactNode} from 'react'
import {moveFocus, returnFocus} from '../design/overlays/focus'
import type {StackScreen} from './screenStack'

type Kind = NonNullable<StackScreen['kind']>
export type Scene = {key: string; kind: Kind; content: ReactNode}

export const duration = 300
const away: Record<Kind, Keyframe> = {
  page: {transform: 'translateX(100%)'},
  bottomPage: {transform: 'translateY(100%)'},
  overlay: {opacity: 0},
}

export const isStill = () => matchMedia('(prefers-reduced-motion: reduce)').matches

type SceneViewProps = {
  scene: Scene
  isVisible: boolean
  isTop?: boolean
  enters?: boolean
  leaves?: boolean
  onMove: () => void
  /** Does what the browser's back does. */
  onBack: () => void
}

export function SceneView({scene, isVisible, isTop = false, enters = false, leaves = false, ...does}: SceneViewProps) {
  const {key, kind, content} = scene
  const frame = useRef<HTMLDivElement>(null)
  const move = useEffectEvent((frames: Keyframe[], options: KeyframeAnimationOptions) => {
    does.onMove()
    return frame.current?.animate(frames, {duration, ...options})
  })
  useLayoutEffect(() => {
    if (enters && !isStill()) move([away[kind], {}], {easing: 'ease-out'})
    // Only its first appearance is a movement.
    // eslint-disable-next-line react-hooks/exhaustive-deps
  }, [])
  useLayoutEffect(() => {
    if (!leaves) return
    const movement = move([{}, away[kind]], {easing: 'ease-in', fill: 'forwards'})
    // The browser's "forward" may bring it back at once.
    return () => movement?.cancel()
  }, [leaves, kind])
  useLayoutEffect(() => {
    // Until the page that covers it has arrived.
    if (!isVisible && !isStill()) frame.current?.animate({visibility: ['visible', 'visible']}, duration)
  }, [isVisible])

  const lastFocus = useRef<Element>(null)
  useEffect(() => {
    if (!isTop) return
    returnFocus(lastFocus.current)
    beginInside(frame.current)
  }, [isTop])

  const pressKey = (event: KeyboardEvent) => {
    if (kind === 'overlay' && event.key === 'Escape' && !event.repeat) does.onBack()
  }
  return (
    <div
      ref={frame}
      // Screens below keep their place and their scrolling, but neither fingers nor screen readers reach them.
      inert={!isTop}
      tabIndex={-1}
      onFocus={({target}) => void (lastFocus.current = target)}
      onKeyDownCapture={pressKey}
      onClickCapture={event => keepDoubleTapTogether(event, key)}
      style={{
        position: 'absolute',
        inset: 0,
        display: 'flex',
        flexDirection: 'column',
        overflow: 'hidden',
        background: kind === 'overlay' ? undefined : 'white',
        outline: 'none',
        visibility: isVisible ? 'visible' : 'hidden',
      }}
    >
      <Frame value={frame}>{content}</Frame>
    </div>
  )
}

let tapped = ''

/** The second half of a double tap presses nothing on the screen that the first one has opened or uncovered. */
function keepDoubleTapTogether(event: MouseEvent, key: string) {
  if (event.detail < 2 || tapped === key) tapped = key
  else {
    event.preventDefault()
    event.stopPropagation()
  }
}

const Frame = createContext<{readonly current: HTMLElement | null}>({current: null})

/** Stands beside the content of a screen, whose code may come later than its frame. */
export function Arrived() {
  const frame = useContext(Frame)
  useEffect(() => beginInside(frame.current), [frame])
  return null
}

/** Keys and screen readers begin at the title of a screen, unless it has led them elsewhere. */
function beginInside(frame: HTMLElement | null) {
  const {activeElement} = document
  if (!frame || frame.inert || (frame !== activeElement && frame.contains(activeElement))) return
  moveFocus(frame.querySelector<HTMLElement>('[role=heading]') ?? frame)
}
