import {showConfirm} from '@/design/dialogs'
import {openRoute} from '@/design/navigation'
import {showActions} from '@/design/showActions'
import {OrvelToastController} from '@/design/toast'
import {AmplitudService, remittancesLogScreenView} from '@/platform/analytics'
import {fullName} from '../parts'
import {removeRecipient, tellNotDone} from '../remittanceChanges'
import type {DestinationOption, Recipient} from '../remittanceRecords'
import {remittances} from '../RemittancesStore'
import {sendMoney} from '../simulator/SendMoneyState'

const nameOf = ({nombre_destinatario, apellido_destinatario}: Recipient) =>
  fullName(nombre_destinatario, apellido_destinatario)

/** Offers actions for a recipient. Without a valid destination, the recipient can only be deleted. */
export function openRecipientDetail(recipient: Recipient): void {
  const option = remittances().isOffered(recipient) ? remittances().optionOf(recipient) : undefined
  const remove = {label: 'Eliminar contacto', icon: 'trash.svg', color: '#F0003B'}
  showActions(nameOf(recipient), [
    ...(option
      ? [
          {label: 'Enviar dinero', icon: 'send.svg', run: () => sendTo(recipient, option)},
          {label: 'Editar datos', icon: 'edit.svg', run: () => edit(recipient, option)},
        ]
      : []),
    {...remove, run: () => confirmRecipientDeletion(recipient)},
  ])
}

function sendTo(recipient: Recipient, option: DestinationOption) {
  sendMoney().selectDestination(option)
  openRoute('/remesas/simulador', {recipient})
  AmplitudService.logEvent('enviarDineroDestinatarioRemesas')
}

function edit(recipient: Recipient, option: DestinationOption) {
  remittancesLogScreenView(329, '/remEdi', 'Remesas editar un destinatario', 'remDes')
  AmplitudService.logEvent('editarDatosDestinatarioRemesas')
  openRoute('/remesas/editar-destinatario', {recipient, option})
}

/** Returns `false` when the recipient was not deleted. */
async function confirmRecipientDeletion(recipient: Recipient): Promise<boolean> {
  AmplitudService.logEvent('eliminarDestinatarioRemesas')
  const choice = await showConfirm({
    title: `¿Quieres eliminar a ${nameOf(recipient)}?`,
    secondaryLabel: 'Cancelar',
    primaryLabel: 'Eliminar destinatario',
    primaryStyle: {fillColor: '#FF4B4B'},
  })
  if (choice !== 'primary') return false
  const answer = await removeRecipient(recipient)
  if (answer.kind !== 'answer') {
    await tellNotDone(answer, 'tu destinatario se eliminó', 'Míralo en tus destinatarios.')
    return false
  }
  remittances().removeRecipient(recipient.destinatario_id)
  OrvelToastController.show('Tu destinatario se ha eliminado exitosamente')
  return true
}
