import {isSignedOutOrCancelled, makeChange, tellUnknown, type Proof, type Unmade} from '@/network/change'
import {lacks} from '@/values/records'
import {transitCards} from './TransitCardStore'
import {showZezError} from './ZezErrorPage'
import {createZezCard, deleteZezCard, renameZezCard, updateAutoTopUp, zezComplaint, type ZezPayment} from './zezApi'
import type {ZezCard} from './zezRecords'

/**
 * Checks in the user's cards whether a change was made. `isTold` returns `false` for a card whose record lacks the
 * changed values.
 */
const inCard = (
  number: string,
  isMade: (card?: ZezCard) => boolean | undefined,
  isTold: (card: ZezCard) => boolean = () => true,
): Proof<true, {card?: ZezCard}> => {
  const find = (cards?: ZezCard[]) => {
    const card = cards?.find(({tarjetaId}) => tarjetaId === number)
    return cards && (!card || isTold(card)) ? {card} : undefined
  }
  return {
    before: find(transitCards().account.value?.tarjetas),
    look: async () => find(await transitCards().refresh()),
    shows: ({card}) => isMade(card),
  }
}

/**
 * A card that is not saved can't be found afterwards, so its request is repeated. One with another alias proves nothing:
 * it may have been added on another phone.
 */
export const registerZezCard = (number: string, alias: string, isKept: boolean) =>
  makeChange(
    () => createZezCard(number, alias, isKept),
    isKept ? inCard(number, card => !!card && (card.alias === alias || undefined)) : 'again',
  )

export const renameCard = (number: string, alias: string) =>
  makeChange(
    () => renameZezCard(number, alias),
    inCard(number, card => card?.alias === alias),
  )

export const deleteCard = (number: string) =>
  makeChange(() => deleteZezCard(number), {
    before: transitCards().account.value?.tarjetas,
    look: transitCards().refresh,
    shows: cards => lacks(cards, ({tarjetaId}) => tarjetaId === number),
  })

/** Sets the amount of the nightly top-up. 0 ends it. */
export const changeAutoTopUp = (number: string, pesos: number, payment: ZezPayment) =>
  makeChange(
    () => updateAutoTopUp(number, pesos, pesos > 0, payment),
    inCard(
      number,
      card => {
        if (!card?.isALT) return !pesos
        return card.montoALT === pesos && card.idFormaPago === payment.idFormaPago
      },
      ({isALT, montoALT, idFormaPago}) => isALT === false || (!!isALT && !!montoALT && !!idFormaPago),
    ),
  )

export async function tellCardUnchanged(answer: Unmade, whether: string): Promise<void> {
  if (answer.kind === 'lost') return tellUnknown(answer, {whether, next: 'Míralo en tus tarjetas.'})
  if (!isSignedOutOrCancelled(answer)) await showZezError(zezComplaint(answer))
}
