import {useEffect, useState} from 'react'

/** Returns the height of the keyboard. Browsers on phones lay it over the page and only report the visible part. */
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

const whole = {width: 0, height: 0}

/** Some browsers shrink the page for the keyboard and report nothing else. */
function isKeyboardOpen() {
  const {width = 0, height = 0, scale = 1} = window.visualViewport ?? {}
  if (Math.abs(width * scale - whole.width) > 1) Object.assign(whole, {width: width * scale, height: 0})
  whole.height = Math.max(whole.height, height * scale)
  return whole.height - height * scale > 100 && !!document.activeElement?.matches('input, textarea')
}
isKeyboardOpen()

/**
 * Milliseconds. A tap beside the field takes its focus before the browser looks for the target of the click: what the
 * page shows without the keyboard must not move that target away.
 */
const clickMs = 300

export function useIsKeyboardOpen(): boolean {
  const [isOpen, setIsOpen] = useState(isKeyboardOpen)
  useEffect(() => {
    const look = () => setIsOpen(isKeyboardOpen())
    let timer: ReturnType<typeof setTimeout> | undefined
    const lookAfterClick = () => {
      clearTimeout(timer)
      timer = setTimeout(look, clickMs)
    }
    const stop = new AbortController()
    const {signal} = stop
    window.visualViewport?.addEventListener('resize', look, {signal})
    for (const event of ['focusin', 'focusout']) document.addEventListener(event, lookAfterClick, {signal})
    return () => {
      stop.abort()
      clearTimeout(timer)
    }
  }, [])
  return isOpen
}
