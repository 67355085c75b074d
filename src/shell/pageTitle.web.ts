import {useEffect, type RefObject} from 'react'
import {moveFocus, nameDialog, returnFocus} from '@/design/overlays/focus.web'
import {untilDrawn} from '@/values/pause'

type Page = RefObject<HTMLElement | null>

/** The first heading of a page is its title, also of a dialog; those after it name its parts. Any of them may come late. */
function nameParts(page: HTMLElement | null) {
  const title = titleOf(page)
  for (const heading of page?.querySelectorAll('[role=heading]') ?? []) {
    const level = heading === title ? '1' : '2'
    if (heading.getAttribute('aria-level') !== level) heading.setAttribute('aria-level', level)
  }
  nameDialog(page?.querySelector('[role=dialog]'))
}

/** A page that only says what is under way has no other title. */
const titleOf = (page: HTMLElement | null) =>
  page?.querySelector<HTMLElement>('[role=heading]') ?? page?.querySelector<HTMLElement>('[role=status]')

const hasFocusInside = (page: HTMLElement) => page !== document.activeElement && page.contains(document.activeElement)

/** Keys and screen readers go on where they were before on this page, or at its title, unless it has led them elsewhere. */
function beginInside(page: HTMLElement | null, before: Element | null = null) {
  if (!page || page.inert || hasFocusInside(page)) return
  returnFocus(before)
  if (!hasFocusInside(page)) moveFocus(titleOf(page) ?? page)
}

/**
 * A page may become another one without being left: the checkout that now says how the payment ended. Whoever was on
 * something that went with it goes on at the new title and so hears of it; the browser's tab shows the title as well.
 */
export function useTitle(
  page: Page,
  lastFocus: RefObject<Element | null>,
  isTop: boolean,
  {isDialog, isFirst}: {isDialog: boolean; isFirst: boolean},
) {
  useEffect(() => {
    if (!isTop) return
    let isHere = true
    let hasBegun = false
    /** The title that was there when the focus last came to this page. */
    let heard: string | undefined
    const begin = (before?: Element | null) => {
      beginInside(page.current, before)
      heard = titleOf(page.current)?.textContent
    }
    // To move the focus the browser lays out the whole page at once: first it may show it.
    void untilDrawn().then(() => {
      if (isHere) begin(lastFocus.current)
      hasBegun = true
    })
    let timer: ReturnType<typeof setTimeout> | undefined
    let title = titleOf(page.current)?.textContent
    const tell = () => {
      // Where the app begins bears its name, and a dialog that of the page below.
      if (!isDialog) document.title = title && !isFirst ? `${title} · Orvel` : 'Orvel'
    }
    tell()
    nameParts(page.current)
    const look = () => {
      timer = undefined
      title = titleOf(page.current)?.textContent
      tell()
      nameParts(page.current)
      const {activeElement} = document
      const isLost = activeElement === document.body || (activeElement === page.current && title !== heard)
      if (hasBegun && isLost) begin()
    }
    // Not at once: what has held the focus for a while, like the sign of waiting, gives it back by itself.
    const observer = new MutationObserver(() => (timer ??= setTimeout(look, 100)))
    observer.observe(document.body, {childList: true, characterData: true, subtree: true})
    return () => {
      isHere = false
      observer.disconnect()
      clearTimeout(timer)
    }
  }, [page, lastFocus, isTop, isDialog, isFirst])
}
