import {createContext, useContext, useEffect, useImperativeHandle, useRef, type Ref} from 'react'
import {ScrollView, type ScrollViewProps} from 'react-native'
import {keepReachable} from './reachable'

/** Called with whether more content lies below the visible part of the page. */
const LowerEdge = createContext<((hasMore: boolean) => void) | undefined>(undefined)
export const LowerEdgeProvider = LowerEdge.Provider

/** Height of the empty space at the end of a page, which does not count as content. */
const endGap = 16

/** The scroll view of a page. It may be anywhere inside its `Screen`. */
export function PageScroll({
  ref,
  onScroll,
  onLayout,
  onContentSizeChange,
  ...scroll
}: ScrollViewProps & {ref?: Ref<ScrollView>}) {
  const tell = useContext(LowerEdge)
  const view = useRef<ScrollView>(null)
  useImperativeHandle(ref, () => view.current!)
  const seen = useRef({top: 0, frame: 0, content: 0})
  const look = (change: Partial<typeof seen.current>) => {
    const {top, frame, content} = Object.assign(seen.current, change)
    tell?.(frame > 0 && content - frame - top > endGap)
  }
  useEffect(() => () => tell?.(false), [tell])
  return (
    <ScrollView
      keyboardShouldPersistTaps="handled"
      scrollEventThrottle={100}
      {...scroll}
      ref={view}
      onScroll={event => {
        look({top: event.nativeEvent.contentOffset.y})
        onScroll?.(event)
      }}
      onLayout={event => {
        look({frame: event.nativeEvent.layout.height})
        onLayout?.(event)
      }}
      onContentSizeChange={(width, height) => {
        look({content: height})
        keepReachable(view.current)
        onContentSizeChange?.(width, height)
      }}
    />
  )
}
