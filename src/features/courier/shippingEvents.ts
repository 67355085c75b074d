/*
 * Reports the shipment pages to analytics, all through `logShippingView`, which gives each view
 * the same path prefix, title prefix and funnel.
 */
import {useEffect} from 'react'
import {courierLogScreenView} from '@/platform/analytics'

export const logShippingView = (id: number, screen: string, name: string) =>
  courierLogScreenView(id, `/nimExpEnv_${screen}`, `Nimbo Express Envíos - ${name}`, 'nimExpEnv')

/** Reports a page once, when it is opened. */
export function useShippingView(id: number, screen: string, name: string): void {
  useEffect(() => logShippingView(id, screen, name), [id, screen, name])
}

export const logCheckoutView = () => logShippingView(287, 'checkoutNimboEnv', 'Checkout envío Nimbo Express')
