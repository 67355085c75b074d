import {openRoute} from '@/design/navigation'
import {showActions} from '@/design/showActions'
import {askBeforeDeleting, deletions} from '../askBeforeDeleting'
import {dangerRed} from '../cards/cardOptions'
import {tagZez} from '../zezEvents'
import type {ZezCard} from '../zezRecords'
import {applyAutoTopUpChange} from './applyAutoTopUpChange'

/** Offers to change or end a card's nightly top-up. */
export function manageAutoTopUp(card: ZezCard): void {
  tagZez('Home_Editar_ALT')
  showActions('Carga automática', [
    {label: 'Editar recarga automática', icon: 'lib/assets/edit.png', run: edit},
    {
      label: 'Eliminar recarga automática',
      icon: 'lib/assets/trash.png',
      color: dangerRed,
      run: () => end(card),
    },
  ])
}

function edit() {
  tagZez('Home_BottomShip_ALT_Editar')
  openRoute('/zez/monto', {isAutomatic: true})
}

async function end(card: ZezCard) {
  tagZez('Home_BottomShip_ALT_Eliminar')
  if (!(await askBeforeDeleting(deletions.scheduledTopUp))) return false
  tagZez('Home_BottomShip_ALT_Eliminar_Conf')
  // The back end requires a payment method here, too.
  return applyAutoTopUpChange(card, 0, {tipoFormaPago: 'ONECLICK', idFormaPago: '000'})
}
