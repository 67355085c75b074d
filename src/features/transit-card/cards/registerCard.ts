import {showUnexpectedError} from '../../../design/dialogs'
import {openRoute} from '../../../design/navigation'
import {guestCard, returnToZezHome, transitCards} from '../TransitCardStore'
import {showZezError} from '../ZezErrorPage'
import {createZezCard} from '../zezApi'
import {logZezView, tagZez} from '../zezEvents'

type NewCard = {number: string; alias: string; isKept: boolean; isAutomatic: boolean}

/** Registers a card and goes on to its first amount. */
export async function registerCard({number, alias, isKept, isAutomatic}: NewCard): Promise<void> {
  tagZez('Registro_Tarjeta_Continuar', {NTarjeta: number, Alias: alias, Checkbox: String(isKept)})
  const {error} = await createZezCard(number, alias, isKept)
  if (error) {
    // Nobody has answered: that is what the person can do something about.
    if (Number(error.statusCode) <= 0) await showUnexpectedError()
    tagZez('Registro_Tarjeta_Error', {Mensaje: error.userMessage})
    logZezView('refusedCard')
    if ((await showZezError(error.userMessage, {canGoHome: true})) === 'home') returnToZezHome()
    return
  }
  const store = transitCards()
  await store.load()
  // One that is not kept is used this once.
  store.select(store.cards.find(({tarjetaId}) => tarjetaId === number) ?? guestCard(number, alias))
  logZezView(isAutomatic ? 'automaticAmount' : 'amount')
  openRoute('/zez/monto', {isAutomatic})
}
