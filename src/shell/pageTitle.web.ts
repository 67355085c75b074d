import {useEffect, type RefObject} from 'react'
import {moveFocus, nameDialog, returnFocus} from '@/design/overlays/focus.web'
import {untilDrawn} from '@/values/pause'

type Page = RefObject<HTMLElement | null>

/** The first heading of a page or dialog is its title. It may be rendered later than the page. */
function nameParts(page: HTMLElement | null) {
  const title = titleOf(page)
  for (const heading of page?.querySelectorAll('[role=heading]') ?? []) {
    const level = heading === title ? '1' : '2'
    if (heading.getAttribute('aria-level') !== level) heading.setAttribute('aria-level', level)
  }
  nameDialog(page?.querySelector('[role=dialog]'))
}

/** A page that only shows a status has no other title. Pages of a carousel that are not in front are hidden. */
const titleOf = (page: HTMLElement | null) =>
  page?.querySelector<HTMLElement>('[role=heading]:not([aria-hidden=true] *)') ??
  page?.querySelector<HTMLElement>('[role=status]')

const hasFocusInside = (page: HTMLElement) => page !== document.activeElement && page.contains(document.activeElement)

/** Moves the focus to where it was on this page, or to its title, unless the page has focused something else. */
function beginInside(page: HTMLElement | null, before: Element | null = null) {
  if (!page || page.inert || hasFocusInside(page)) return
  returnFocus(before)
  if (!hasFocusInside(page)) moveFocus(titleOf(page) ?? page)
}

/**
 * A page may change its title without being left, for example when a checkout shows the result of the payment. If the
 * focused element is gone, the focus moves to the new title, so that screen readers announce it. The browser's tab
 * shows the title, too.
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
    /** The title when the page was last focused. */
    let heard: string | undefined
    const begin = (before?: Element | null) => {
      beginInside(page.current, before)
      heard = titleOf(page.current)?.textContent
    }
    // Focusing makes the browser lay out the whole page, so the page is painted first.
    void untilDrawn().then(() => {
      if (isHere) begin(lastFocus.current)
      hasBegun = true
    })
    let timer: ReturnType<typeof setTimeout> | undefined
    let title = titleOf(page.current)?.textContent
    const tell = () => {
      // The first page has the name of the app, and a dialog the title of the page below.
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
      // The Enter key removes the focus from a field. If the title has not changed, the focus returns to the field.
      if (hasBegun && isLost) begin(title === heard ? lastFocus.current : undefined)
    }
    // Waits, because overlays such as the waiting overlay return the focus by themselves.
    const observer = new MutationObserver(() => (timer ??= setTimeout(look, 100)))
    observer.observe(document.body, {childList: true, characterData: true, subtree: true})
    return () => {
      isHere = false
      observer.disconnect()
      clearTimeout(timer)
    }
  }, [page, lastFocus, isTop, isDialog, isFirst])
}
