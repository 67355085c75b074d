import {currentPageName, isOpen, navigation, type RouteName} from '@/design/navigation'
import {fetchPictures} from '@/design/Picture'
import {log} from '@/platform/log'
import {whenIdle} from '@/values/pause'
import {routes} from './routes'

/** Whatever does not arrive is fetched again when it is opened. */
const fetchPage = (name: RouteName) =>
  routes[name]?.fetch?.().catch(error => log.debug(`[fetchAhead] ${name} error `, error))

/** While somebody waits for their code, the screens that follow arrive. */
export function fetchAhead(): void {
  const stop = navigation.addListener('state', () => {
    if (!isOpen('/ingreso/codigo')) return
    stop()
    fetchPictures().catch(() => undefined)
    for (const name of ['/onboarding', '/hq'] as const) void fetchPage(name)
  })
}

/** What people open most from home, in the order in which their fingers find it. */
const likely = [
  '/transaction_history',
  '/brio',
  '/tarjetas',
  // Its code asks for the PIN as well, with which the wallet opens.
  '/orvelpay/cambiar-pin',
  '/coupons',
  '/tindra/entrada',
  '/tindra',
  '/cuentas',
  '/promotion_detail',
  '/notificaciones',
] as const

/**
 * While somebody looks at home: one after the other, and each only when the phone has nothing else to do. Whoever has
 * gone on needs the phone for that; their next visit to home brings the rest.
 */
export async function fetchLikelyPages(): Promise<void> {
  for (const name of likely) {
    await whenIdle()
    if (currentPageName() !== '/hq') return
    await fetchPage(name)
  }
}
