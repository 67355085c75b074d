import {useEffect, useLayoutEffect, useRef} from 'react'
import type {ReactNode} from 'react'
import {useTitle} from './pageTitle'
import type {StackScreen} from './screenStack'
import {useEffectEvent} from '@/platform/useEffectEvent'

type Kind = NonNullable<StackScreen['kind']>
export type Scene = {key: string; kind: Kind; content: ReactNode}

export const duration = 300
const away: Record<Kind, Keyframe> = {
  page: {transform: 'translateX(100%)'},
  bottomPage: {transform: 'translateY(100%)'},
  overlay: {opacity: 0},
}

/** Whether the browser has already moved the page, as iPhones do when the user swipes back or forward. */
let isSwiped = false
const noteSwipe = ({hasUAVisualTransition}: PopStateEvent) => {
  // Before version 18, Safari does not say whether it was a swipe.
  isSwiped = hasUAVisualTransition ?? /iP(hone|ad|od)/.test(navigator.userAgent)
  setTimeout(() => (isSwiped = false), duration)
}
addEventListener('popstate', noteSwipe, true)

export const isStill = () => isSwiped || matchMedia('(prefers-reduced-motion: reduce)').matches

type SceneViewProps = {
  scene: Scene
  isVisible: boolean
  isTop?: boolean
  enters?: boolean
  leaves?: boolean
  onMove: () => void
  /** Does the same as the browser's back. */
  onBack: () => void
}

export function SceneView({scene, isVisible, isTop = false, enters = false, leaves = false, ...does}: SceneViewProps) {
  const {kind, content} = scene
  const frame = useRef<HTMLDivElement>(null)
  const move = useEffectEvent((frames: Keyframe[], options: KeyframeAnimationOptions) => {
    does.onMove()
    return frame.current?.animate(frames, {duration, ...options})
  })
  useLayoutEffect(() => {
    if (enters && !isStill()) move([away[kind], {}], {easing: 'ease-out'})
    // Without dependencies, because only the first appearance is animated.
    // eslint-disable-next-line react-hooks/exhaustive-deps
  }, [])
  useLayoutEffect(() => {
    if (!leaves) return
    const movement = move([{}, away[kind]], {easing: 'ease-in', fill: 'forwards'})
    // The browser's "forward" may show the screen again at once.
    return () => movement?.cancel()
  }, [leaves, kind])
  useLayoutEffect(() => {
    // Stays visible until the page that covers it has arrived.
    const seen = {visibility: ['visible', 'visible'], contentVisibility: ['visible', 'visible']}
    if (!isVisible && !isStill()) frame.current?.animate(seen, duration)
  }, [isVisible])

  const lastFocus = useRef<Element>(null)
  useTitle(frame, lastFocus, isTop, {isDialog: kind === 'overlay', isFirst: !enters})

  const closeByKey = useEffectEvent(({key, repeat, defaultPrevented}: KeyboardEvent) => {
    if (key === 'Escape' && !repeat && !defaultPrevented) does.onBack()
  })
  useEffect(() => {
    if (!isTop || kind !== 'overlay') return
    // Listens on the window, because the tab key may have moved the focus to the browser's own controls.
    const listen = (event: KeyboardEvent) => closeByKey(event)
    addEventListener('keydown', listen)
    return () => removeEventListener('keydown', listen)
  }, [isTop, kind])
  return (
    <div
      ref={frame}
      // Screens below keep their scroll position, but touches, keyboard and screen readers can't reach them.
      inert={!isTop}
      role={kind === 'overlay' ? undefined : 'main'}
      tabIndex={-1}
      onFocus={({target}) => void (lastFocus.current = target)}
      style={{
        position: 'absolute',
        inset: 0,
        display: 'flex',
        flexDirection: 'column',
        overflow: 'hidden',
        background: kind === 'overlay' ? undefined : 'white',
        outline: 'none',
        visibility: isVisible ? 'visible' : 'hidden',
        // The browser does not render hidden screens.
        contentVisibility: isVisible ? undefined : 'hidden',
      }}
    >
      {content}
    </div>
  )
}
