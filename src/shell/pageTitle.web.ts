import {useEffect, type RefObject} from 'react'
import {moveFocus, returnFocus} from '../design/overlays/focus'
import {untilDrawn} from '../values/pause'

type Page = RefObject<HTMLElement | null>

/** The first heading of a page is its title; those after it name its parts. */
function rankHeadings(page: HTMLElement | null) {
  const title = titleOf(page)
  const unranked = page?.querySelectorAll('[role=heading]:not([aria-level])') ?? []
  for (const heading of unranked) heading.setAttribute('aria-level', heading === title ? '1' : '2')
}

const titleOf = (page: HTMLElement | null) => page?.querySelector<HTMLElement>('[role=heading]')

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
    // To move the focus the browser lays out the whole page at once: first it may show it.
    void untilDrawn().then(() => {
      if (isHere) beginInside(page.current, lastFocus.current)
      hasBegun = true
    })
    let timer: ReturnType<typeof setTimeout> | undefined
    let title = titleOf(page.current)?.textContent
    const tell = () => {
      // Where the app begins bears its name, and a dialog that of the page below.
      if (!isDialog) document.title = title && !isFirst ? `${title} · Orvel` : 'Orvel'
    }
    tell()
    rankHeadings(page.current)
    const look = () => {
      timer = undefined
      const before = title
      title = titleOf(page.current)?.textContent
      tell()
      rankHeadings(page.current)
      const {activeElement} = document
      const isLost = activeElement === document.body || (activeElement === page.current && title !== before)
      if (hasBegun && isLost) beginInside(page.current)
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
