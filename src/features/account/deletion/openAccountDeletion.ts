/*
 * Opens the first deletion page and logs the visit.
 */
import {openRoute} from '@/design/navigation'
import {logDeletionOpened} from './deletionEvents'

export function openAccountDeletion() {
  openRoute('/perfil/eliminar-cuenta')
  logDeletionOpened()
}
