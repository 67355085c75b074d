import {useEffect, type RefObject} from 'react'
import type {View} from 'react-native'
import {useEffectEvent} from '@/platform/useEffectEvent'

type Cover = RefObject<View | null>
const elementOf = (cover: Cover) => cover.current as unknown as HTMLElement | null

let namedDialogs = 0

const isReadWhole = (dialog: Element) => !!dialog.id && dialog.getAttribute('aria-labelledby') === dialog.id

/** Names a dialog without an `aria-label` after its heading or its first text. */
export function nameDialog(dialog: Element | null | undefined) {
  if (!dialog || dialog.ariaLabel || isReadWhole(dialog)) return
  const title = dialog.querySelector('[role=heading]') ?? dialog.querySelector('[dir]:not(button *)')
  if (!title) return
  title.id ||= `dialog-title-${++namedDialogs}`
  dialog.setAttribute('aria-labelledby', title.id)
}

/** Moves the focus into a new dialog, so that screen readers announce its title. */
export function useDialogFocus(cover: Cover) {
  useEffect(() => {
    const dialog = elementOf(cover)?.querySelector<HTMLElement>('[role=dialog]')
    if (!dialog) return
    nameDialog(dialog)
    if (!dialog.contains(document.activeElement)) moveFocus(dialog)
  }, [cover])
}

/** Makes screen readers read a short message as a whole when it appears. */
export function useDialogText(cover: Cover) {
  useEffect(() => {
    const dialog = elementOf(cover)
    if (!dialog) return
    dialog.id ||= `dialog-${++namedDialogs}`
    dialog.setAttribute('aria-labelledby', dialog.id)
    moveFocus(dialog)
  }, [cover])
}

/** Focus trap for an overlay whose page below still accepts touches. */
export function useFocusTrap(cover: Cover, onEscape: () => void) {
  const close = useEffectEvent(onEscape)
  useEffect(() => {
    const before = document.activeElement
    const keep = (event: KeyboardEvent) => {
      // The page is `inert` while another one covers it and handles the keyboard.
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

/** Keeps the keyboard from reaching any control while the waiting overlay is shown. */
export function useHeldFocus(cover: Cover) {
  useEffect(() => {
    let before = document.activeElement
    const overlay = elementOf(cover)
    if (overlay) moveFocus(overlay)
    // A page that appears below the overlay may focus one of its controls before the browser refuses that.
    const remember = ({target}: FocusEvent) => {
      if (target !== overlay) before = target as Element
    }
    addEventListener('focusin', remember)
    const swallow = (event: KeyboardEvent) => {
      if (!['Tab', 'Enter', ' ', 'Escape'].includes(event.key)) return
      event.preventDefault()
      event.stopPropagation()
    }
    addEventListener('keydown', swallow, true)
    return () => {
      removeEventListener('focusin', remember)
      removeEventListener('keydown', swallow, true)
      // Another screen may have taken the focus meanwhile.
      if (document.activeElement === document.body) returnFocus(before)
    }
  }, [cover])
}

/** Does nothing: browsers tell which control has the focus. */
export const rememberPressed = (_control: Cover) => {}

/** Moves the focus to this control when the one that had it has disappeared. */
export function takeLostFocus(control: Cover) {
  const element = elementOf(control)
  if (element && document.activeElement === document.body) moveFocus(element)
}

/** Moves the focus to the header of a section that closes while it contains the focus. */
export const useFoldedFocus = (header: Cover, isOpen: boolean) =>
  useEffect(() => (isOpen ? () => takeLostFocus(header) : undefined), [header, isOpen])

/** Whether the element was focused by keyboard, not by touch. */
export const hasKeyboardFocus = (target: unknown) => target instanceof Element && target.matches(':focus-visible')

/** Returns the focus, except to a text field on a touch screen, where it would open the keyboard again. */
export function returnFocus(element: Element | null) {
  const opensKeyboard = element?.matches('input, textarea') && matchMedia('(pointer: coarse)').matches
  if (element instanceof HTMLElement && !opensKeyboard) moveFocus(element)
}

/** Moves the focus, even to an element that the Tab key cannot reach, for example a heading. */
export function moveFocus(element: HTMLElement) {
  if (element.tabIndex < 0 && !element.hasAttribute('tabindex')) {
    element.tabIndex = -1
    element.style.outline = 'none'
  }
  element.focus({preventScroll: true})
}
