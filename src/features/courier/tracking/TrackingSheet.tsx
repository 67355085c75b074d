/*
 * Shows the sheet in which a user gives a shipment an alias and switches its notifications, before
 * following it or afterwards. The typed alias and the touched switches live in local state and are
 * merged into one set of changes on saving. A new shipment goes to `followShipment`, a followed
 * one to `changeShipment`, or to `stopFollowing` after a confirmation. After a change or a removal
 * the sheet closes, and the list opens once the page where this began is back in front.
 */
import {useState} from 'react'
import {StyleSheet, Text, View} from 'react-native'
import {showConfirm} from '@/design/dialogs'
import {OrvelButton} from '@/design/OrvelButton'
import {OrvelButtonStyle} from '@/design/OrvelButtonStyle'
import {kitErrorRed, kitGreyText, kitNavyText} from '@/design/palette'
import {pageInFront, type PageHandle} from '@/design/pageHandle'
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

/** Adds a shipment to the user's list, or changes its alias and notifications. */
export const openTrackingSheet = (shipment: TrackedShipment, {isNew = false} = {}) =>
  ask(close => <TrackingSheet shipment={shipment} isNew={isNew} onClose={close} />, 'sheet')

const channels = {
  wantSms: 'Notificaciones SMS',
  wantMail: 'Notificaciones por correo electrónico',
  wantPush: 'Notificaciones Push',
}
type Wants = Partial<Record<keyof typeof channels, boolean>>

/**
 * The defaults turn only unknown settings into `false`, so a new shipment starts with all three
 * known and shows three switches.
 */
const wantsOf = ({wantSms = false, wantMail = false, wantPush = false}: TrackedShipment): Wants => ({
  wantSms,
  wantMail,
  wantPush,
})

type TrackingSheetProps = {shipment: TrackedShipment; isNew: boolean; onClose: () => void}

function TrackingSheet({shipment, isNew, onClose}: TrackingSheetProps) {
  const [typed, setTyped] = useState(shipment.alias ?? '')
  // For a followed shipment this stays empty until a switch is touched, so saving does not pass on
  // settings that the user left alone.
  const [wants, setWants] = useState<Wants>(isNew ? wantsOf(shipment) : {})
  /** Closes the sheet and opens the list. A user who has followed a link meanwhile stays there until they return. */
  const closeAndOpenList = async (page: PageHandle) => {
    onClose()
    if (await page.isBackInFront()) openTrackingList()
  }
  const save = useBusyGuard(async () => {
    // A blank field keeps the old alias: clearing "Polera" gives "Polera" again. Without an old
    // one, `alias` can be `undefined` and then stays out of the changes.
    const alias = typed.trim() || shipment.alias
    const changes = alias === undefined ? wants : {...wants, alias}
    // The empty alias counts only when `changes` has none, because the spread comes after it. A
    // falsy result leaves the sheet open.
    if (isNew) return (await followShipment(shipment, {alias: '', ...changes})) && onClose()
    const page = pageInFront()
    // A switch turned on and off again leaves `wantSms: false` in the changes. That equals the
    // shipment's value, so nothing is sent and the sheet just closes.
    const isChanged = Object.entries(changes).some(([key, value]) => shipment[key as keyof typeof changes] !== value)
    if (isChanged && (await changeShipment(shipment, changes))) {
      showCourierNotice('¡Listo! Tu cambio quedó guardado', 'success')
    }
    if (isChanged) await closeAndOpenList(page)
    else onClose()
  })
  const remove = async () => {
    const choice = await showConfirm({
      title: `¿Quieres eliminar ${shipment.alias || `el envío ${shipment.orderId}`} de tus seguimientos?`,
      primaryLabel: 'Eliminar',
      primaryStyle: {fillColor: kitErrorRed, borderColor: kitErrorRed},
      secondaryLabel: 'Cancelar',
    })
    if (choice !== 'primary') return
    const page = pageInFront()
    await stopFollowing(shipment)
    await closeAndOpenList(page)
  }
  // The user's own choice wins over the shipment's value. When both are `undefined`, a grey text
  // replaces the switch, since a switch that is off would claim something unknown.
  const known = Object.entries(channels).map(([name, label]) => {
    const key = name as keyof Wants
    return {key, label, isOn: wants[key] ?? shipment[key]}
  })
  return (
    <Sheet onClose={onClose} label="Seguimiento" style={styles.sheet}>
      <SheetHeader title={isNew ? 'Nuevo seguimiento' : 'Editar seguimiento'} />
      <View style={styles.group}>
        <Text style={bodyTextStyle16(kitNavyText)}>Ingresa un alias</Text>
        <TextField label="Alias" value={typed} onChange={setTyped} maxLength={35} capitalize="words" submitKey="done" />
      </View>
      <View style={styles.group}>
        {known.map(
          ({key, label, isOn}) =>
            isOn !== undefined && (
              <View key={key} style={styles.line}>
                <Text style={[bodyTextStyle14(kitNavyText), styles.label]}>{label}</Text>
                <Switch label={label} isOn={isOn} onChange={isNowOn => setWants({...wants, [key]: isNowOn})} />
              </View>
            ),
        )}
        {known.some(({isOn}) => isOn === undefined) && (
          <Text style={bodyTextStyle14(kitGreyText)}>No pudimos consultar qué notificaciones tienes activadas.</Text>
        )}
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
