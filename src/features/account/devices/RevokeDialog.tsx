/*
 * Asks the user to confirm the removal of a session or connection and carries it out. The
 * confirming button logs the press, revokes the access through the shared state, and closes the
 * dialog only on success. After a failure the user sees why and can try again in the same dialog.
 */
import {StyleSheet, Text, View} from 'react-native'
import {DialogCard} from '@/design/overlays/DialogCard'
import {DialogCloseButton, DialogTitle} from '@/design/overlays/dialogParts'
import {OrvelButton} from '@/design/OrvelButton'
import {OrvelButtonStyle} from '@/design/OrvelButtonStyle'
import {kitGreyText} from '@/design/palette'
import {useScreenSize} from '@/design/screen'
import {bodyTextStyle16} from '@/design/text'
import {tellUnmade} from '@/network/change'
import type {LinkType} from '@/values/enumerations'
import {logLinkedDevicesButtonClick} from './devicesEvents'
import {failureText, linkedDevices} from './LinkedDevicesState'

/**
 * Names of the buttons in analytics, by the kind of access.
 */
const components = {
  session: {
    confirm: 'cerrarSesion_dispositivosVinculadosCierreSesion',
    cancel: 'cancelar_dispositivosVinculadosCierreSesion',
  },
  connection: {
    confirm: 'eliminarConexion_conexionesVinculadasCierreConexion',
    cancel: 'cancelar_conexionesVinculadasCierreConexion',
  },
}

/** Revokes the access and returns whether it is gone. */
async function confirmRevoke(kind: LinkType, id: string): Promise<boolean> {
  // Logged before the request, so that a press counts even if the removal fails.
  logLinkedDevicesButtonClick(components[kind].confirm)
  const answer = await linkedDevices().revoke(kind, id)
  // An answer can also mean that the request got no clear result but the reloaded list no longer
  // has the entry.
  if (answer.kind === 'answer') return true
  await tellUnmade(answer, {
    message: failureText,
    whether: kind === 'session' ? 'la sesión se cerró' : 'la conexión se eliminó',
    next: 'Inténtalo de nuevo.',
  })
  return false
}

/**
 * The caller supplies texts that fit `kind`, which itself selects only the request, the event
 * names and the failure text.
 */
type RevokeDialogProps = {
  kind: LinkType
  id: string
  title: string
  text: string
  action: string
  onClose: () => void
}

/** Stays open until the access is gone or the user cancels. */
export function RevokeDialog({kind, id, title, text, action, onClose}: RevokeDialogProps) {
  // At a screen width of 375, the margin below is about 32.
  const {width} = useScreenSize()
  // Returns its promise to the button, which ends once the request and any failure message are
  // over.
  const confirm = async () => {
    if (await confirmRevoke(kind, id)) onClose()
  }
  // Only the cancel button logs this event. Closing the dialog another way calls `onClose`
  // directly.
  const cancel = () => {
    onClose()
    logLinkedDevicesButtonClick(components[kind].cancel)
  }
  return (
    <DialogCard onClose={onClose} margin={width * 0.0853}>
      <View style={styles.content}>
        <DialogCloseButton />
        <DialogTitle text={title} />
        <Text style={[bodyTextStyle16(kitGreyText), styles.text]}>{text}</Text>
        <OrvelButton label={action} wide style={OrvelButtonStyle.removal} onPressed={confirm} />
        <OrvelButton label="Cancelar" wide style={OrvelButtonStyle.outlined} onPressed={cancel} />
      </View>
    </DialogCard>
  )
}

const styles = StyleSheet.create({
  content: {padding: 16, paddingBottom: 24, rowGap: 8},
  text: {textAlign: 'center', marginBottom: 16},
})
