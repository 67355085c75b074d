import {useEffect, useState} from 'react'

/** A phone's browser lays its keyboard over the page, and tells only what part of it can still be seen. */
export function useKeyboardHeight(): number {
  const [height, setHeight] = useState(0)
  useEffect(() => {
    const visible = window.visualViewport
    if (!visible) return
    const measure = () => {
      const page = document.getElementById('root') ?? document.documentElement
      const hidden = page.clientHeight - visible.height * visible.scale
      setHeight(hidden > 100 ? hidden : 0)
    }
    visible.addEventListener('resize', measure)
    return () => visible.removeEventListener('resize', measure)
  }, [])
  return height
}
