/*
 * Turns a scanned till code into an open sale screen, or tells why there is none. The sale and the
 * payment methods are fetched together, before the screen opens. If the sale can't be read,
 * earlier attempts with the same code are looked up first, and the failure is told only if that
 * lookup told nothing.
 */
import {fetchOnPage} from '@/design/loading/fetchOnPage'
import {openRoute} from '@/design/navigation'
import {tellFailure} from '@/network/change'
import {firebaseGenericTag} from '@/platform/analytics'
import {fetchPaymentMethods} from '@/session/paymentMethods/fetchPaymentMethods'
import {tellIfPaid} from '../earlierTillSale'
import {readZumbraSale} from './zumbraApi'
import {isZumbraSale} from './zumbraAdapter'

/** Codes with which the back end says that a scanned code is unknown or has expired. */
const gone = ['0', '1']

export async function scanZumbraQr(code: string): Promise<void> {
  const fetched = await fetchOnPage(async () => {
    const [answer] = await Promise.all([readZumbraSale(code), fetchPaymentMethods()])
    return {answer, isTold: answer.kind !== 'answer' && (await tellIfPaid(isZumbraSale(code)))}
  }, 'Detalle de compra')
  if (!fetched || fetched.answer.isTold) return
  const {answer} = fetched.answer
  if (answer.kind === 'answer') {
    firebaseGenericTag('inicio_flujo_zumbra')
    return openRoute('/zmb_ready_for_payment', {sale: answer.data})
  }
  // Code '1' in a refusal gives the special title; the same code in another kind of answer
  // doesn't.
  const isGone = answer.kind === 'refused' && gone.includes(answer.code)
  await tellFailure(answer, isGone ? {title: '¡El código se ha ido!'} : {})
}
