/*
 * Runs the adding of a payment method from the first log entry to the enrolment. A remote setting
 * decides whether the user picks a kind in a sheet or goes straight on with 'tbk'. Each step is
 * logged before the next begins, so abandoned attempts leave a trace too.
 */
import {StyleSheet, Text} from 'react-native'
import {kitCardBorder, kitNavyText} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {ask} from '@/design/questions'
import {Sheet} from '@/design/Sheet'
import {SheetHeader} from '@/design/SheetHeader'
import {Tap} from '@/design/Tap'
import {subtitleTextStyle} from '@/design/text'
import {AmplitudService} from '@/platform/analytics'
import {kinds} from '@/session/paymentMethods/paymentMethods'
import {appRemoteSettings} from '@/session/remoteSettings'
import type {UrlType} from '@/values/enumerations'
import {addableKinds, additions} from '../enrolment/additions'
import {enrol} from '../enrolment/enrol'

const funnel = {funnel: 'Metodos de Pago'}

/** Adds a payment method. Asks for its kind where accounts of Banco Estado can be added, too. */
export async function addMethod(): Promise<void> {
  AmplitudService.logEvent('agregarTarjetaInicio', funnel)
  // The setting is read at each call, so a changed value applies from the next attempt.
  const kind = appRemoteSettings.enrolmentSwitch
    ? await ask<UrlType>(answer => <AddMethodSheet onPick={answer} />, 'sheet').answered
    : 'tbk'
  // Undefined when the sheet was closed: the start has been logged, but no choice is.
  if (!kind) return
  AmplitudService.logEvent(additions[kind].choice, funnel)
  await enrol(kind)
}

const AddMethodSheet = ({onPick}: {onPick: (kind?: UrlType) => void}) => (
  <Sheet onClose={onPick} style={styles.sheet}>
    <SheetHeader title="Agregar nueva tarjeta" />
    {addableKinds.map(kind => (
      <Option key={kind} kind={kind} onPick={onPick} />
    ))}
  </Sheet>
)

/**
 * Two lookups are needed for the picture: `additions` turns the kind of enrolment into a kind of
 * payment method, and `kinds` holds the picture for that.
 */
const Option = ({kind, onPick}: {kind: UrlType; onPick: (kind: UrlType) => void}) => (
  <Tap onPress={() => onPick(kind)} reach={0} style={styles.option}>
    <Picture name={kinds[additions[kind].kind].picture} width={36} height={36} />
    <Text style={[subtitleTextStyle({color: kitNavyText}), styles.label]}>{additions[kind].name}</Text>
    <Picture name="icon_chevron_right.svg" width={20} height={20} />
  </Tap>
)

const styles = StyleSheet.create({
  sheet: {padding: 24, rowGap: 12},
  option: {
    minHeight: 72,
    flexDirection: 'row',
    alignItems: 'center',
    columnGap: 16,
    paddingHorizontal: 16,
    borderWidth: 1,
    borderColor: kitCardBorder,
    borderRadius: 16,
  },
  label: {flex: 1},
})
