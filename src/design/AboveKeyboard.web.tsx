import {useEffect, useState, type ReactNode} from 'react'
import {View} from 'react-native'

/** A phone's browser lays its keyboard over the page, and tells only what part of it can still be seen. */
export function AboveKeyboard({children}: {inset: number; scroll?: unknown; children: ReactNode}) {
  const [covered, setCovered] = useState(0)
  useEffect(() => {
    const visible = window.visualViewport
    if (!visible) return
    const measure = () => {
      const page = document.getElementById('root') ?? document.documentElement
      const hidden = page.clientHeight - visible.height * visible.scale
      setCovered(hidden > 100 ? hidden : 0)
    }
    visible.addEventListener('resize', measure)
    return () => visible.removeEventListener('resize', measure)
  }, [])
  useEffect(() => {
    if (!covered) return
    // The browser may have pushed the page up to show the field; the page makes room by itself.
    window.scrollTo(0, 0)
    document.activeElement?.scrollIntoView({block: 'nearest'})
  }, [covered])
  return <View style={{flex: 1, paddingBottom: covered}}>{children}</View>
}
