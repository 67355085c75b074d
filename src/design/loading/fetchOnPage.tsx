import type {ReactNode} from 'react'
import {openRoutes, untilStack} from '../navigation'
import {LoadingPage} from '../overlays/LoadingPage'
import {ask} from '../questions'
import {asWayToPage} from './nextPage'
import {waitBriefly} from './waitBriefly'

/** The title of the loading page, or its whole content. */
type Page = string | ((leave: () => void) => ReactNode)

/**
 * Loads data that decides which page comes next: `const fetched = await fetchOnPage(loadCompanies, 'Empresas')`. If it
 * takes long, the user waits on a loading page with a title and a back button. If `coming` renders its own page, that
 * opens at once. Returns `undefined` if the user has left the page: then nothing must open.
 */
export const fetchOnPage = <T,>(fetch: () => Promise<T>, coming?: Page): Promise<{answer: T} | undefined> =>
  asWayToPage(waitForPage(fetch, coming))

async function waitForPage<T>(fetch: () => Promise<T>, coming?: Page): Promise<{answer: T} | undefined> {
  const isDrawn = typeof coming === 'function'
  const from = topPageKey()
  const {length} = openRoutes()
  const fetching = fetch().then(answer => ({answer}))
  let soon = !isDrawn && (await waitBriefly(fetching))
  // The request has opened a message and waits for the user. The loading page would cover it.
  while (!soon && !isDrawn && topPageKey() === from && openRoutes().length > length) {
    await Promise.race([fetching, untilStack(() => openRoutes().length <= length)])
    soon = await waitBriefly(fetching)
  }
  // The app has opened another page meanwhile, for example because the session has ended.
  if (topPageKey() !== from) return undefined
  if (soon) return soon
  const page = ask(isDrawn ? coming : () => <LoadingPage title={coming} hasWaited />, 'page')
  const key = topPageKey()
  const fetched = await Promise.race([fetching, page.answered])
  const isLeft = topPageKey() !== key
  page.close()
  return isLeft ? undefined : (fetched ?? undefined)
}

/** Returns the key of the current page, ignoring dialogs and sheets above it. */
const topPageKey = () => openRoutes().findLast(({name}) => name !== 'dialog' && name !== 'sheet')?.key
