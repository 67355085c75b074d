import {StyleSheet, Text, View} from 'react-native'
import {InlineLink} from '@/design/controls/InlineLink'
import {kitCardBorder, kitGreyText, kitNavyText} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {ask} from '@/design/questions'
import {Sheet} from '@/design/Sheet'
import {SheetHeader} from '@/design/SheetHeader'
import {captionTextStyle12, mediumTextStyle} from '@/design/text'
import {AmplitudService} from '@/platform/analytics'
import type {AnyText} from '@/values/records'
import {InfoLine} from '../parts'
import type {DestinationOption} from '../remittanceRecords'
import {tagRemittanceButton} from '../remittancesEvents'

/** The delivery time. Where it depends on the bank, a link lists all banks. */
export function DeliveryTimeInfo({option: {sla_label, sla_detalle}}: {option: DestinationOption}) {
  return (
    <InfoLine text={sla_label}>
      {sla_detalle && (
        <>
          {' '}
          <InlineLink text={sla_detalle.boton} onPress={() => showBankTimes(sla_detalle.bancos)} />
        </>
      )}
    </InfoLine>
  )
}

function showBankTimes(banks: {banco: string; sla: AnyText}[]) {
  tagRemittanceButton('remTrx_boton_verBancos')
  AmplitudService.logEvent('consultaTiempoEnvioRemesa')
  ask(
    close => (
      <Sheet onClose={close} style={styles.sheet}>
        <SheetHeader title="Tiempo de transferencia" />
        {banks.map(({banco, sla}) => (
          <View key={banco} style={styles.row}>
            <Picture name="bank-icon.svg" width={32} height={32} />
            <View style={styles.texts}>
              <Text style={mediumTextStyle(kitNavyText)}>{banco}</Text>
              <Text style={captionTextStyle12(kitGreyText)}>{sla}</Text>
            </View>
          </View>
        ))}
      </Sheet>
    ),
    'sheet',
  )
}

const styles = StyleSheet.create({
  sheet: {padding: 24, rowGap: 4},
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    columnGap: 12,
    paddingVertical: 12,
    borderBottomWidth: 1,
    borderColor: kitCardBorder,
  },
  texts: {flex: 1, rowGap: 2},
})
