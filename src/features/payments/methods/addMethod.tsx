import {StyleSheet, Text} from 'react-native'
import {kitCardBorder, kitNavyText} from '../../../design/palette'
import {Picture} from '../../../design/Picture'
import {ask} from '../../../design/questions'
import {Sheet} from '../../../design/Sheet'
import {SheetHeader} from '../../../design/SheetHeader'
import {Tap} from '../../../design/Tap'
import {subtitleTextStyle} from '../../../design/text'
import {AmplitudService} from '../../../platform/analytics'
import {appRemoteSettings} from '../../../session/remoteSettings'
import type {UrlType} from '../../../values/enumerations'
import {enrolCard, enrolStateBankAccount} from '../enrolment/enrol'

const funnel = {funnel: 'Metodos de Pago'}

/** Asks first of which kind, where accounts of the state's bank can be added too. */
export async function addMethod(): Promise<void> {
  void AmplitudService.logEvent('agregarTarjetaInicio', funnel)
  const kind = appRemoteSettings.enrolmentSwitch
    ? await ask<UrlType>(answer => <AddMethodSheet onPick={answer} />, 'sheet').answered
    : 'tbk'
  if (!kind) return
  void AmplitudService.logEvent(kind === 'tbk' ? 'agregarTarjetaTBK' : 'agregarTarjetaBE', funnel)
  await (kind === 'tbk' ? enrolCard() : enrolStateBankAccount())
}

const AddMethodSheet = ({onPick}: {onPick: (kind?: UrlType) => void}) => (
  <Sheet onClose={onPick} style={styles.sheet}>
    <SheetHeader title="Agregar nueva tarjeta" />
    <Option icon="credit-debit-icon.svg" label="Tarjeta débito, crédito y prepago" onPress={() => onPick('tbk')} />
    <Option icon="bes-icon.svg" label="Cuenta Banco Estado" onPress={() => onPick('bes')} />
  </Sheet>
)

const Option = ({icon, label, onPress}: {icon: string; label: string; onPress: () => void}) => (
  <Tap onPress={onPress} reach={0} style={styles.option}>
    <Picture name={icon} width={36} height={36} />
    <Text style={[subtitleTextStyle({color: kitNavyText}), styles.label]}>{label}</Text>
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
