import {showAlert} from '@/design/dialogs'
import type {ToastContent, PageHandle} from '@/design/pageHandle'
import {OrvelToastController} from '@/design/toast'
import {pesos} from '@/values/thousands'

/* Messages about a payment that ended differently than the user expects, or about an earlier payment of the same item. */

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

/**
 * Says that another phone, or an order that this phone no longer knows, has already paid the item. Shows nothing for an
 * item that has ended without a payment: its page says so.
 */
export async function tellPaidOtherwise(total: number | undefined): Promise<void> {
  if (total === 0) return
  await showAlert({
    kind: 'info',
    title: 'Ya estaba pagado',
    message: `Encontramos un pago anterior${total === undefined ? '' : ` de ${pesos(total)}`}, así que no hicimos otro. Puedes verlo en tu historial.`,
    primaryLabel: 'Aceptar',
  })
}

export const tellEarlierIsRunning = (choice: string) =>
  showAlert({
    kind: 'info',
    title: 'Tu operación anterior sigue en proceso',
    message: `Aún no sabemos si se completó${named(choice)}. Revisa tu historial antes de hacer otra.`,
    primaryLabel: 'Entendido',
  })

/** Asks whether to pay again although the app can no longer find out how the earlier payment ended. */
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

/** Says how a payment at a pump or a till ended, to a user who has not seen it. */
export const tellSaleEnd = (words: string, isPaid: boolean) =>
  showAlert({
    kind: isPaid ? 'success' : 'info',
    title: isPaid ? 'Tu pago se realizó' : 'Tu pago no se realizó',
    message: isPaid ? `${words}. Puedes verlo en tu historial.` : `${words}. No te cobramos.`,
    primaryLabel: 'Entendido',
  })

/** Says that the payment succeeded and the pump is ready. Returns whether the user wants to see how to refuel. */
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

/** Items that are paid together share one dialog. */
function sharedDialog(show: () => Promise<unknown>) {
  let open: Promise<unknown> | undefined
  return () => (open ??= show().finally(() => (open = undefined)))
}

/** Says that the order never reached the back end. */
export const tellNothingPaid = sharedDialog(() =>
  showAlert({
    kind: 'info',
    title: 'No se hizo ningún pago',
    message: 'Tu pago no alcanzó a llegar, así que no te cobramos. Si aún lo quieres, puedes intentarlo otra vez.',
    primaryLabel: 'Entendido',
  }),
)

/**
 * Says that the phone's storage is full. An order that can't be stored is not sent: after a restart the app could not find out
 * whether it was paid.
 */
export const tellNoRoom = sharedDialog(() =>
  showAlert({
    kind: 'info',
    title: 'Tu teléfono no tiene espacio',
    message: 'Por eso no hicimos tu operación. Libera un poco y vuelve a intentarlo.',
    primaryLabel: 'Entendido',
  }),
)

/** Says that the total has changed, with a closable toast: the timer of an earlier toast would hide a plain one. */
export const tellTotalChanged = () =>
  OrvelToastController.showClosable('El total de tu compra cambió. Revísalo antes de pagar.', 'warning', 6)

const toastOf: Partial<Record<string, (choice: string) => ToastContent>> = {
  paid: choice => ({text: `Tu operación se realizó${named(choice)}.`}),
  refused: choice => ({text: `Tu operación no se realizó${named(choice)}. No te cobramos.`, type: 'error'}),
  running: choice => ({text: `Aún no sabemos si se realizó tu operación${named(choice)}.`, type: 'warning'}),
}

/** Shows the end of a payment as a toast to a user who has left its page. */
export function tellElsewhere(page: PageHandle, outcome: string, choice: string) {
  const toast = toastOf[outcome]
  if (toast) page.tell(toast(choice))
}
