import {useState} from 'react'
import type {LayoutChangeEvent, PressableProps, Role} from 'react-native'

/** Minimum size of a touch target in points. */
const minTouchSize = 44

/** Returns the props that a control needs for touch and keyboard. */
export function usePressProps(_role: Role, reach?: number, _selected?: boolean): PressableProps {
  const [size, setSize] = useState({width: minTouchSize, height: minTouchSize})
  if (reach === 0) return {}
  const measure = ({nativeEvent: {layout}}: LayoutChangeEvent) => {
    const width = Math.min(minTouchSize, layout.width)
    const height = Math.min(minTouchSize, layout.height)
    setSize(before => (before.width === width && before.height === height ? before : {width, height}))
  }
  const x = Math.max(reach ?? 0, (minTouchSize - size.width) / 2)
  const y = Math.max(reach ?? 0, (minTouchSize - size.height) / 2)
  return {onLayout: measure, hitSlop: {left: x, right: x, top: y, bottom: y}}
}

/** Only browsers need it. */
export const ReachArea = (_props: {reach?: number}) => null
