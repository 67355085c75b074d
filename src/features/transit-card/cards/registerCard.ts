import {isOpen, openRoute, returnToRoute} from '@/design/navigation'
import {guestCard, returnToZezHome, transitCards} from '../TransitCardStore'
import {showZezError} from '../ZezErrorPage'
import {zezComplaint} from '../zezApi'
import {registerZezCard, tellCardUnchanged} from '../zezChanges'
import {logZezView, tagZez} from '../zezEvents'

type NewCard = {number: string; alias: string; isKept: boolean; isAutomatic: boolean}

/** Registers a card and goes on to its first amount. */
export async function registerCard({number, alias, isKept, isAutomatic}: NewCard): Promise<void> {
  tagZez('Registro_Tarjeta_Continuar', {NTarjeta: number, Alias: alias, Checkbox: String(isKept)})
  const answer = await registerZezCard(number, alias, isKept)
  if (answer.kind !== 'answer') {
    const complaint = zezComplaint(answer)
    tagZez('Registro_Tarjeta_Error', {Mensaje: complaint})
    if (answer.kind === 'lost') return tellCardUnchanged(answer, 'tu tarjeta quedó registrada')
    logZezView('refusedCard')
    if ((await showZezError(complaint, {canGoHome: true})) === 'home') returnToZezHome()
    return
  }
  const store = transitCards()
  await store.account.load()
  // One that is not kept is used this once.
  const kept = store.cards.find(({tarjetaId}) => tarjetaId === number)
  if (kept) store.select(kept)
  const card = kept ?? guestCard(number, alias)
  logZezView(isAutomatic ? 'automaticAmount' : 'amount')
  // Whoever was about to fill another one has chosen an amount already.
  if (isOpen('/zez/monto')) returnToRoute('/zez/monto', {isAutomatic, card})
  else openRoute('/zez/monto', {isAutomatic, card})
}
