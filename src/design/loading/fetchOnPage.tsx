import type {ReactNode} from 'react'
import {openRoutes, untilStack} from '../navigation'
import {LoadingPage} from '../overlays/LoadingPage'
import {ask} from '../questions'
import {asWayToPage} from './nextPage'
import {waitBriefly} from './waitBriefly'

/** Its title, or a page of its own. */
type Page = string | ((leave: () => void) => ReactNode)

/**
 * Fetches what decides which page comes next: `const fetched = await fetchOnPage(loadCompanies, 'Empresas')`. Whoever has to
 * wait does so on a page with a way back that bears the name of what is coming, or from the first moment on one that is drawn
 * for it. Nothing when they have left it: then they go on where they are, and nothing opens.
 */
export const fetchOnPage = <T,>(fetch: () => Promise<T>, coming?: Page): Promise<{answer: T} | undefined> =>
  asWayToPage(waitForPage(fetch, coming))

async function waitForPage<T>(fetch: () => Promise<T>, coming?: Page): Promise<{answer: T} | undefined> {
  const isDrawn = typeof coming === 'function'
  const from = topPageKey()
  const {length} = openRoutes()
  const fetching = fetch().then(answer => ({answer}))
  let soon = !isDrawn && (await waitBriefly(fetching))
  // It has told the person something, and waits for them: the page would cover that.
  while (!soon && !isDrawn && topPageKey() === from && openRoutes().length > length) {
    await Promise.race([fetching, untilStack(() => openRoutes().length <= length)])
    soon = await waitBriefly(fetching)
  }
  // A session that has ended meanwhile leads elsewhere.
  if (topPageKey() !== from) return undefined
  if (soon) return soon
  const page = ask(isDrawn ? coming : () => <LoadingPage title={coming} hasWaited />, 'page')
  const key = topPageKey()
  const fetched = await Promise.race([fetching, page.answered])
  const isLeft = topPageKey() !== key
  page.close()
  return isLeft ? undefined : (fetched ?? undefined)
}

/** Dialogs and sheets lie over a page, and lead nowhere. */
const topPageKey = () => openRoutes().findLast(({name}) => name !== 'dialog' && name !== 'sheet')?.key
