/*
 * Shows one charge of an electric car as a row of the history, and opens its receipt on a tap.
 */
import {Text} from 'react-native'
import {openRoute} from '@/design/navigation'
import {kitNavy} from '@/design/palette'
import {subtitleTextStyle} from '@/design/text'
import {rendered} from '@/values/records'
import {pesosOrDash} from '@/values/thousands'
import type {Charge} from './chargesApi'
import {companyName} from './CompanyLogo'
import {HistoryRow} from './HistoryRow'

export function ChargeTile({charge}: {charge: Charge}) {
  const {transaccionId, direccion, fechaCreacion, costoTotal} = charge
  // The company is fixed, since a charge carries no code of its own here. The receipt gets only
  // the id, not the charge.
  return (
    <HistoryRow
      code="AMBREL"
      title={companyName('AMBREL')}
      place={rendered(direccion).toUpperCase()}
      at={fechaCreacion}
      amount={<Text style={subtitleTextStyle({color: kitNavy})}>{pesosOrDash(costoTotal)}</Text>}
      onPress={() => openRoute('/ambrel/comprobante', {transaccionId})}
    />
  )
}
