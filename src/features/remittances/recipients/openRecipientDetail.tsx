import {StyleSheet, Text} from 'react-native'
import {showConfirm} from '../../../design/dialogs'
import {openRoute} from '../../../design/navigation'
import {kitBlue} from '../../../design/palette'
import {Picture} from '../../../design/Picture'
import {ask} from '../../../design/questions'
import {Sheet} from '../../../design/Sheet'
import {SheetHeader} from '../../../design/SheetHeader'
import {Tap} from '../../../design/Tap'
import {subtitleTextStyle} from '../../../design/text'
import {OrvelToastController} from '../../../design/toast'
import {showWaiting} from '../../../design/waiting'
import {AmplitudService, remittancesLogScreenView} from '../../../platform/analytics'
import {showProblem} from '../MessagePage'
import type {DestinationOption, Recipient} from '../remittanceRecords'
import {deleteRecipient} from '../remittancesApi'
import {remittances} from '../RemittancesStore'
import {sendMoney} from '../simulator/SendMoneyState'

type Action = 'send' | 'edit' | 'delete'

const actions: {action: Action; label: string; icon: string; color: string}[] = [
  {action: 'send', label: 'Enviar dinero', icon: 'send.svg', color: kitBlue},
  {action: 'edit', label: 'Editar datos', icon: 'edit.svg', color: kitBlue},
  {action: 'delete', label: 'Eliminar contacto', icon: 'trash.svg', color: '#F0003B'},
]

const fullName = ({nombre_destinatario, apellido_destinatario}: Recipient) =>
  `${nombre_destinatario} ${apellido_destinatario}`

/** What can be done with a recipient; where no money can be sent any more, they can only be deleted. */
export async function openRecipientDetail(recipient: Recipient): Promise<void> {
  const option = remittances().isOffered(recipient) ? remittances().optionOf(recipient) : undefined
  const choice = await ask<Action>(
    answer => (
      <Sheet onClose={answer} style={styles.sheet}>
        <SheetHeader title={fullName(recipient)} />
        {actions.map(
          ({action, label, icon, color}) =>
            (option || action === 'delete') && (
              <Tap key={action} onPress={() => answer(action)} reach={0} style={styles.row}>
                <Picture name={icon} width={24} height={24} color={color} />
                <Text style={subtitleTextStyle({color})}>{label}</Text>
              </Tap>
            ),
        )}
      </Sheet>
    ),
    'sheet',
  ).answered
  if (choice === 'delete') return confirmRecipientDeletion(recipient)
  if (choice && option) (choice === 'send' ? sendTo : edit)(recipient, option)
}

function sendTo(recipient: Recipient, option: DestinationOption) {
  remittances().selectRecipient(recipient)
  sendMoney().selectDestination(option)
  openRoute('/remesas/simulador')
  void AmplitudService.logEvent('enviarDineroDestinatarioRemesas')
}

function edit(recipient: Recipient, option: DestinationOption) {
  remittancesLogScreenView(329, '/remEdi', 'Remesas editar un destinatario', 'remDes')
  void AmplitudService.logEvent('editarDatosDestinatarioRemesas')
  openRoute('/remesas/editar-destinatario', {recipient, option})
}

async function confirmRecipientDeletion(recipient: Recipient): Promise<void> {
  void AmplitudService.logEvent('eliminarDestinatarioRemesas')
  const choice = await showConfirm({
    title: `¿Quieres eliminar a ${fullName(recipient)}?`,
    secondaryLabel: 'Cancelar',
    primaryLabel: 'Eliminar destinatario',
    primaryStyle: {fillColor: '#FF4B4B'},
  })
  if (choice !== 'primary') return
  const stopWaiting = showWaiting()
  const {kind} = await deleteRecipient(recipient.destinatario_id).finally(stopWaiting)
  if (kind !== 'answer') return showProblem()
  remittances().removeRecipient(recipient.destinatario_id)
  OrvelToastController.show('Tu destinatario se ha eliminado exitosamente')
}

const styles = StyleSheet.create({
  sheet: {paddingHorizontal: 24, paddingTop: 24, paddingBottom: 16},
  row: {minHeight: 56, flexDirection: 'row', alignItems: 'center', columnGap: 12},
})
