import {useEffect, type RefObject} from 'react'
import type {View} from 'react-native'
import {useEffectEvent} from '@/platform/useEffectEvent'

type Cover = RefObject<View | null>
const elementOf = (cover: Cover) => cover.current as unknown as HTMLElement | null

let namedDialogs = 0

const isReadWhole = (dialog: Element) => !!dialog.id && dialog.getAttribute('aria-labelledby') === dialog.id

/** One that has no name of its own is called by its title, or by what it says first. */
export function nameDialog(dialog: Element | null | undefined) {
  if (!dialog || dialog.ariaLabel || isReadWhole(dialog)) return
  const title = dialog.querySelector('[role=heading]') ?? dialog.querySelector('[dir]:not(button *)')
  if (!title) return
  title.id ||= `dialog-title-${++namedDialogs}`
  dialog.setAttribute('aria-labelledby', title.id)
}

/** Keys and screen readers go on in the dialog that has come, and hear its title. */
export function useDialogFocus(cover: Cover) {
  useEffect(() => {
    const dialog = elementOf(cover)?.querySelector<HTMLElement>('[role=dialog]')
    if (!dialog) return
    nameDialog(dialog)
    if (!dialog.contains(document.activeElement)) moveFocus(dialog)
  }, [cover])
}

/** A short one is read out as a whole as soon as it comes. */
export function useDialogText(cover: Cover) {
  useEffect(() => {
    const dialog = elementOf(cover)
    if (!dialog) return
    dialog.id ||= `dialog-${++namedDialogs}`
    dialog.setAttribute('aria-labelledby', dialog.id)
    moveFocus(dialog)
  }, [cover])
}

/** Keys go round in what lies over a page that can still be touched. */
export function useFocusTrap(cover: Cover, onEscape: () => void) {
  const close = useEffectEvent(onEscape)
  useEffect(() => {
    const before = document.activeElement
    const keep = (event: KeyboardEvent) => {
      // Whatever lies over the whole page has the keys.
      if ((event.key !== 'Tab' && event.key !== 'Escape') || elementOf(cover)?.closest('[inert]')) return
      event.preventDefault()
      if (event.key === 'Escape') return close()
      const stops = [...(elementOf(cover)?.querySelectorAll<HTMLElement>('a[href], button, [tabindex="0"]') ?? [])]
      const at = stops.findIndex(stop => stop === document.activeElement)
      stops.at(event.shiftKey ? Math.max(at, 0) - 1 : (at + 1) % stops.length)?.focus()
    }
    addEventListener('keydown', keep)
    return () => {
      removeEventListener('keydown', keep)
      returnFocus(before)
    }
  }, [cover])
}

/** While something runs, keys reach nothing that could be pressed. */
export function useHeldFocus(cover: Cover) {
  useEffect(() => {
    const before = document.activeElement
    const overlay = elementOf(cover)
    if (overlay) moveFocus(overlay)
    const swallow = (event: KeyboardEvent) => {
      if (!['Tab', 'Enter', ' ', 'Escape'].includes(event.key)) return
      event.preventDefault()
      event.stopPropagation()
    }
    addEventListener('keydown', swallow, true)
    return () => {
      removeEventListener('keydown', swallow, true)
      // Another screen may have taken it meanwhile.
      if (document.activeElement === document.body) returnFocus(before)
    }
  }, [cover])
}

/** Whether keys have led there, and not a finger. */
export const hasKeyboardFocus = (target: unknown) => target instanceof Element && target.matches(':focus-visible')

/** On a touch screen a text field would bring the keyboard up again. */
export function returnFocus(element: Element | null) {
  const opensKeyboard = element?.matches('input, textarea') && matchMedia('(pointer: coarse)').matches
  if (element instanceof HTMLElement && !opensKeyboard) moveFocus(element)
}

/** Also to what keys alone cannot reach, like a heading. */
export function moveFocus(element: HTMLElement) {
  if (element.tabIndex < 0 && !element.hasAttribute('tabindex')) {
    element.tabIndex = -1
    element.style.outline = 'none'
  }
  element.focus({preventScroll: true})
}
