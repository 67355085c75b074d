import {showAlert} from '@/design/dialogs'
import type {ToastContent, PageHandle} from '@/design/pageHandle'
import {OrvelToastController} from '@/design/toast'
import {pesos} from '@/values/thousands'

/* What the person hears of a payment that has ended otherwise than they expect, or of an earlier one of the same thing. */

const named = (choice: string) => (choice ? ` (${choice})` : '')

export const tellEarlierIsPaid = (choice: string, isSame: boolean) =>
  showAlert({
    kind: 'success',
    title: isSame ? 'Tu operación ya se realizó' : 'Tu operación anterior se realizó',
    message: isSame
      ? 'La que estaba en curso terminó bien, así que no hicimos otra. Puedes verla en tu historial.'
      : `La anterior${named(choice)} terminó bien. La nueva no la hicimos: si aún la quieres, vuelve a intentarlo.`,
    primaryLabel: 'Aceptar',
  })

/** Another phone, or an order that nobody remembers, has paid what can be paid once. */
export const tellPaidOtherwise = (total: number | undefined) =>
  showAlert({
    kind: 'info',
    title: 'Ya estaba pagado',
    message: `Encontramos un pago anterior${total === undefined ? '' : ` de ${pesos(total)}`}, así que no hicimos otro. Puedes verlo en tu historial.`,
    primaryLabel: 'Aceptar',
  })

export const tellEarlierIsRunning = (choice: string) =>
  showAlert({
    kind: 'info',
    title: 'Tu operación anterior sigue en proceso',
    message: `Aún no sabemos si se completó${named(choice)}. Revisa tu historial antes de hacer otra.`,
    primaryLabel: 'Entendido',
  })

/** Nobody can tell any more how the earlier one ended: only the person can find out, and decide. */
export async function wantsAnother(choice: string): Promise<boolean> {
  const answer = await showAlert({
    kind: 'info',
    title: 'No sabemos si tu operación anterior se completó',
    message: `Es posible que ya se haya realizado${named(choice)}. Revisa tu historial antes de hacer otra.`,
    secondaryLabel: 'Hacer otra',
    primaryLabel: 'Ahora no',
  })
  return answer === 'secondary'
}

/** For whoever did not see the end of what they paid at a pump or a till. */
export const tellSaleEnd = (words: string, isPaid: boolean) =>
  showAlert({
    kind: isPaid ? 'success' : 'info',
    title: isPaid ? 'Tu pago se realizó' : 'Tu pago no se realizó',
    message: isPaid ? `${words}. Puedes verlo en tu historial.` : `${words}. No te cobramos.`,
    primaryLabel: 'Entendido',
  })

/** The same where the pump waits for whoever has paid it; true when they want to see what to do there. */
export async function tellPumpWaits(words: string): Promise<boolean> {
  const answer = await showAlert({
    kind: 'success',
    title: 'Tu pago se realizó',
    message: `${words}. El surtidor te espera: ya puedes cargar.`,
    secondaryLabel: 'Entendido',
    primaryLabel: 'Ver cómo cargar',
  })
  return answer === 'primary'
}

/** The order has never arrived. */
export const tellNothingPaid = () =>
  showAlert({
    kind: 'info',
    title: 'No se hizo ningún pago',
    message: 'Tu pago no alcanzó a llegar, así que no te cobramos. Si aún lo quieres, puedes intentarlo otra vez.',
    primaryLabel: 'Entendido',
  })

let tellingNoRoom: Promise<unknown> | undefined

/** Nobody could find out later whether it was paid. Said once of all that is paid together. */
export const tellNoRoom = () =>
  (tellingNoRoom ??= showAlert({
    kind: 'info',
    title: 'Tu teléfono no tiene espacio',
    message: 'Por eso no hicimos tu operación. Libera un poco y vuelve a intentarlo.',
    primaryLabel: 'Entendido',
  }).finally(() => (tellingNoRoom = undefined)))

/** Nobody pays more than they have seen. What was said of their coupon a moment ago does not cut it short. */
export const tellTotalChanged = () =>
  OrvelToastController.showClosable('El total de tu compra cambió. Revísalo antes de pagar.', 'warning', 6)

const toastOf: Partial<Record<string, (choice: string) => ToastContent>> = {
  paid: choice => ({text: `Tu operación se realizó${named(choice)}.`}),
  refused: choice => ({text: `Tu operación no se realizó${named(choice)}. No te cobramos.`, type: 'error'}),
  running: choice => ({text: `Aún no sabemos si se realizó tu operación${named(choice)}.`, type: 'warning'}),
}

/** For who has left the page on which they paid. */
export function tellElsewhere(page: PageHandle, outcome: string, choice: string) {
  const toast = toastOf[outcome]
  if (toast) page.tell(toast(choice))
}
