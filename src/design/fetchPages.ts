import {log} from '@/platform/log'
import {showUnexpectedError} from './dialogs'
import {asWayToPage} from './loading/nextPage'
import {showWaiting} from './waiting'

/** Pages that come with their first use: `await fetchPages(() => import('./screens'))`. Nothing when that has failed. */
export async function fetchPages<Pages>(load: () => Promise<Pages>): Promise<Pages | undefined> {
  let stopWaiting: (() => void) | undefined
  // Those that are there already come before it.
  const timer = setTimeout(() => (stopWaiting = showWaiting()))
  const pages = await asWayToPage(load()).catch(error => log.error('[fetchPages] They could not be loaded: ', error))
  clearTimeout(timer)
  stopWaiting?.()
  if (pages) return pages
  await showUnexpectedError()
  return undefined
}
