import {useState} from 'react'
import {StyleSheet, Text, View} from 'react-native'
import {showConfirm} from '@/design/dialogs'
import {OrvelButton} from '@/design/OrvelButton'
import {OrvelButtonStyle} from '@/design/OrvelButtonStyle'
import {kitErrorRed, kitNavyText} from '@/design/palette'
import {ask} from '@/design/questions'
import {Sheet} from '@/design/Sheet'
import {SheetHeader} from '@/design/SheetHeader'
import {Switch} from '@/design/controls/Switch'
import {bodyTextStyle14, bodyTextStyle16} from '@/design/text'
import {TextField} from '@/design/TextField'
import {useBusyGuard} from '@/design/useBusyGuard'
import {showCourierNotice} from '../courierNotice'
import {openTrackingList} from './openTracking'
import type {TrackedShipment} from './trackedShipment'
import {changeShipment, followShipment, stopFollowing} from './trackingChanges'

/** Puts a shipment on the person's list, or changes how it stands there. */
export const openTrackingSheet = (shipment: TrackedShipment, {isNew = false} = {}) =>
  ask(close => <TrackingSheet shipment={shipment} isNew={isNew} onClose={close} />, 'sheet')

type TrackingSheetProps = {shipment: TrackedShipment; isNew: boolean; onClose: () => void}

function TrackingSheet({shipment, isNew, onClose}: TrackingSheetProps) {
  const [alias, setAlias] = useState(shipment.alias)
  const [wants, setWants] = useState({
    wantSms: shipment.wantSms,
    wantMail: shipment.wantMail,
    wantPush: shipment.wantPush,
  })
  const changes = {...wants, alias: alias.trim() || shipment.alias}
  const save = useBusyGuard(async () => {
    if (isNew) return (await followShipment(shipment, changes)) && onClose()
    const isChanged = Object.entries(changes).some(([key, value]) => shipment[key as keyof typeof changes] !== value)
    if (isChanged && (await changeShipment(shipment, changes))) {
      showCourierNotice('¡Listo! Tu cambio quedó guardado', 'success')
    }
    onClose()
    if (isChanged) openTrackingList()
  })
  const remove = async () => {
    const choice = await showConfirm({
      title: `¿Quieres eliminar ${shipment.alias} de tus seguimientos?`,
      primaryLabel: 'Eliminar',
      primaryStyle: {fillColor: kitErrorRed, borderColor: kitErrorRed},
      secondaryLabel: 'Cancelar',
    })
    if (choice !== 'primary') return
    await stopFollowing(shipment)
    onClose()
    openTrackingList()
  }
  const want = (key: keyof typeof wants, label: string) => (
    <View style={styles.line}>
      <Text style={[bodyTextStyle14(kitNavyText), styles.label]}>{label}</Text>
      <Switch label={label} isOn={wants[key]} onChange={isOn => setWants({...wants, [key]: isOn})} />
    </View>
  )
  return (
    <Sheet onClose={onClose} label="Seguimiento" style={styles.sheet}>
      <SheetHeader title={isNew ? 'Nuevo seguimiento' : 'Editar seguimiento'} />
      <View style={styles.group}>
        <Text style={bodyTextStyle16(kitNavyText)}>Ingresa un alias</Text>
        <TextField label="Alias" value={alias} onChange={setAlias} maxLength={35} capitalize="words" submitKey="done" />
      </View>
      <View style={styles.group}>
        {want('wantSms', 'Notificaciones SMS')}
        {want('wantMail', 'Notificaciones por correo electrónico')}
        {want('wantPush', 'Notificaciones Push')}
      </View>
      <View style={styles.buttons}>
        {!isNew && (
          <OrvelButton label="Eliminar seguimiento" wide style={OrvelButtonStyle.removal} onPressed={remove} />
        )}
        <OrvelButton label="Guardar" wide onPressed={save} />
      </View>
    </Sheet>
  )
}

const styles = StyleSheet.create({
  sheet: {padding: 24, rowGap: 32},
  group: {rowGap: 16},
  line: {flexDirection: 'row', alignItems: 'center', columnGap: 12},
  label: {flex: 1},
  buttons: {rowGap: 12},
})
