import {isOpen, openRoute, returnToRoute} from '@/design/navigation'
import {guestCard, returnToZezHome, transitCards} from '../TransitCardStore'
import {showZezError} from '../ZezErrorPage'
import {zezComplaint} from '../zezApi'
import {registerZezCard, tellCardUnchanged} from '../zezChanges'
import {logZezView, tagZez} from '../zezEvents'

type NewCard = {number: string; alias: string; isKept: boolean; isAutomatic: boolean}

/** Registers a card and opens the page for its first top-up. */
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
  store.describeNewCard()
  // The new list of cards may still be loading, and never contains a card that is not saved.
  const card = store.cards.find(({tarjetaId}) => tarjetaId === number) ?? guestCard(number, alias)
  if (isKept) store.select(card)
  logZezView(isAutomatic ? 'automaticAmount' : 'amount')
  // Returns to a top-up that the user has begun, and keeps its amount.
  if (isOpen('/zez/monto')) returnToRoute('/zez/monto', {isAutomatic, card})
  else openRoute('/zez/monto', {isAutomatic, card})
}
