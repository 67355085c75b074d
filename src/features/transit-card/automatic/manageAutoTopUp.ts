import {openRoute} from '../../../design/navigation'
import {askBeforeDeleting, deletions} from '../askBeforeDeleting'
import {chooseOption, dangerRed} from '../cards/cardOptions'
import {tagZez} from '../zezEvents'
import type {ZezCard} from '../zezRecords'
import {applyAutoTopUpChange} from './applyAutoTopUpChange'

/** Changes the nightly top-up of a card, or ends it. */
export async function manageAutoTopUp(card: ZezCard): Promise<void> {
  tagZez('Home_Editar_ALT')
  const choice = await chooseOption('Carga automática', [
    {choice: 'edit', label: 'Editar recarga automática', icon: 'lib/assets/edit.png'},
    {choice: 'delete', label: 'Eliminar recarga automática', icon: 'lib/assets/trash.png', color: dangerRed},
  ])
  if (choice === 'edit') {
    tagZez('Home_BottomShip_ALT_Editar')
    openRoute('/zez/monto', {isAutomatic: true})
  }
  if (choice !== 'delete') return
  tagZez('Home_BottomShip_ALT_Eliminar')
  if (!(await askBeforeDeleting(deletions.scheduledTopUp))) return
  tagZez('Home_BottomShip_ALT_Eliminar_Conf')
  // The back end wants a way to pay even for nothing.
  await applyAutoTopUpChange(card, 0, {tipoFormaPago: 'ONECLICK', idFormaPago: '000'})
}
