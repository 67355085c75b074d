import {showAlert} from '../../design/dialogs'

/* What the person hears when they begin a payment while nobody knew yet how an earlier one of the same thing ended. */

const named = (choice: string) => (choice ? ` (${choice})` : '')

export const tellEarlierIsPaid = (choice: string, isSame: boolean) =>
  showAlert({
    kind: 'success',
    title: 'Tu operación ya se realizó',
    message: isSame
      ? 'La que estaba en curso terminó bien, así que no hicimos otra. Puedes verla en tu historial.'
      : `La anterior${named(choice)} terminó bien. La nueva no la hicimos: si aún la quieres, vuelve a intentarlo.`,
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
