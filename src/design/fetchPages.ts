import {log} from '@/platform/log'
import {showUnexpectedError} from './dialogs'
import {asWayToPage} from './loading/nextPage'
import {showWaiting} from './waiting'

/** Milliseconds before the waiting overlay appears. Code that is already loaded needs less, even on a slow phone. */
const overlayDelayMs = 50

/**
 * Loads code that is fetched on first use: `await fetchPages(() => import('./screens'))`. Returns `undefined` when that
 * fails.
 */
export async function fetchPages<Pages>(load: () => Promise<Pages>): Promise<Pages | undefined> {
  let stopWaiting: (() => void) | undefined
  const timer = setTimeout(() => (stopWaiting = showWaiting()), overlayDelayMs)
  const pages = await asWayToPage(load()).catch(error => log.error('[fetchPages] They could not be loaded: ', error))
  clearTimeout(timer)
  stopWaiting?.()
  if (pages) return pages
  await showUnexpectedError()
  return undefined
}
