import {currentPageName, isOpen, navigation} from '@/design/navigation'
import {fetchPictures} from '@/design/Picture'
import {log} from '@/platform/log'
import {whenIdle} from '@/values/pause'
import {routes} from './routes'

/** Loads the code of a page. If that fails, the page loads it when it is opened. */
const fetchPage = (name: keyof typeof routes) =>
  routes[name]?.fetch?.().catch(error => log.debug(`[fetchAhead] ${name} error `, error))

/** Loads the next screens while the user waits for the SMS code. */
export function fetchAhead(): void {
  const look = () => {
    if (!isOpen('/ingreso/codigo')) return
    stop()
    fetchPictures().catch(() => undefined)
    for (const name of ['/onboarding', '/hq'] as const) void fetchPage(name)
  }
  const stop = navigation.addListener('state', look)
  // On a slow phone the page for the SMS code may already be open.
  look()
}

/** The pages that are opened most from home, in the order in which users reach them. */
const likely = [
  '/transaction_history',
  '/brio',
  '/tarjetas',
  // This chunk also contains the PIN page, with which the wallet opens.
  '/orvelpay/cambiar-pin',
  '/coupons',
  '/tindra/entrada',
  '/tindra',
  '/cuentas',
  '/promotion_detail',
  '/notificaciones',
] as const

/**
 * Loads these pages one after the other while the user looks at home and the phone is idle. When they open another
 * page, their next visit to home loads the rest.
 */
export async function fetchLikelyPages(): Promise<void> {
  for (const name of likely) {
    await whenIdle()
    if (currentPageName() !== '/hq') return
    await fetchPage(name)
  }
}
