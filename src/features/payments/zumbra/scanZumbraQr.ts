import {openRoute} from '@/design/navigation'
import {firebaseGenericTag} from '@/platform/analytics'
import {readZumbraSale} from './zumbraApi'

export async function scanZumbraQr(code: string): Promise<void> {
  const sale = await readZumbraSale(code)
  if (!sale) return
  firebaseGenericTag('inicio_flujo_zumbra')
  openRoute('/zmb_ready_for_payment', {sale})
}
