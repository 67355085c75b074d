import {showUnexpectedError} from '../../../design/dialogs'
import {openRoute} from '../../../design/navigation'
import {guestCard, returnToZezHome, transitCards} from '../TransitCardStore'
import {showZezError} from '../ZezErrorPage'
import {createZezCard, zezComplaint} from '../zezApi'
import {logZezView, tagZez} from '../zezEvents'

type NewCard = {number: string; alias: string; isKept: boolean; isAutomatic: boolean}

/** Registers a card and goes on to its first amount. */
export async function registerCard({number, alias, isKept, isAutomatic}: NewCard): Promise<void> {
  tagZez('Registro_Tarjeta_Continuar', {NTarjeta: number, Alias: alias, Checkbox: String(isKept)})
  const answer = await createZezCard(number, alias, isKept)
  if (answer.kind !== 'answer') {
    // Nobody has answered: that is what the person can do something about.
    if (answer.kind === 'lost') await showUnexpectedError()
    const complaint = zezComplaint(answer)
    tagZez('Registro_Tarjeta_Error', {Mensaje: complaint})
    logZezView('refusedCard')
    if ((await showZezError(complaint, {canGoHome: true})) === 'home') returnToZezHome()
    return
  }
  const store = transitCards()
  await store.load()
  // One that is not kept is used this once.
  store.select(store.cards.find(({tarjetaId}) => tarjetaId === number) ?? guestCard(number, alias))
  logZezView(isAutomatic ? 'automaticAmount' : 'amount')
  openRoute('/zez/monto', {isAutomatic})
}
