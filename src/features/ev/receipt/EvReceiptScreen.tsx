import {observer} from 'mobx-react-lite'
import {useEffect} from 'react'
import {StyleSheet, Text, View} from 'react-native'
import {Loaded} from '@/design/loading/Loaded'
import {useLoadable} from '@/design/loading/useLoadable'
import {Notice} from '@/design/notices/Notice'
import {OrvelButton} from '@/design/OrvelButton'
import {kitBlue, kitCardBorder, kitGreyText, kitNavyText, kitSurfaceBlue, kitWhite} from '@/design/palette'
import {closeRoute} from '@/design/navigation'
import {DetailRow} from '@/design/purchases/DetailRow'
import {Screen} from '@/design/Screen'
import {
  bodyTextStyle14,
  buildTextStyle,
  captionTextStyle12,
  mediumTextStyle,
  mediumTextStyle12,
  subtitleTextStyle,
} from '@/design/text'
import {resultOf} from '@/network/operation'
import {useEffectEvent} from '@/platform/useEffectEvent'
import {leaveService, returnHome} from '@/session/home'
import {appRemoteSettings} from '@/session/remoteSettings'
import type {PlanType} from '@/values/enumerations'
import {parseDate} from '@/values/dates'
import {pesosOrDash} from '@/values/thousands'
import {showServiceRating} from '@/features/rating'
import {getChargeStatus, type ChargeSession} from '../evApi'

type Props = {route: {params: {transaccionId: string; isNew?: boolean}}}

/** The receipt of a charge. `isNew`: it has just been paid. */
export const EvReceiptScreen = observer(function EvReceiptScreen({
  route: {
    params: {transaccionId, isNew = false},
  },
}: Props) {
  const charge = useLoadable(async () => resultOf(await getChargeStatus(transaccionId)))
  const rate = useEffectEvent((isWanted: () => boolean) => {
    const {company: codigoEmpresa, origin: tipoOrigen, createdAt = ''} = charge.value!
    const fechaTx = momentOf(createdAt)
    if (!fechaTx || !codigoEmpresa || !tipoOrigen || appRemoteSettings.ratingCase === 'defaultCase') return
    void showServiceRating({codigoTx: transaccionId, codigoEmpresa, tipoOrigen, fechaTx}, {isWanted})
  })
  const isRated = isNew && !!charge.value
  useEffect(() => {
    let isHere = true
    if (isRated) rate(() => isHere)
    return () => void (isHere = false)
  }, [isRated])
  return (
    <Screen
      title="Comprobante de compra"
      hasBack={!isNew}
      onBack={isNew ? leaveService : undefined}
      background={kitSurfaceBlue}
      bottom={<OrvelButton label="Volver al inicio" wide onPressed={isNew ? returnHome : closeRoute} />}
      contentStyle={styles.content}
    >
      <Loaded of={charge}>{known => <ChargeReceipt charge={known} />}</Loaded>
    </Screen>
  )
})

/** Reads "05/03/2026 a las 14:07 horas". */
function momentOf(text: string): number | undefined {
  const [, day, month, year, time] = /^(\d\d)\/(\d\d)\/(\d{4}) a las (\d\d:\d\d) horas$/.exec(text) ?? []
  return parseDate(`${year}-${month}-${day}T${time}`)?.getTime()
}

function inMinutes(seconds: number): string {
  const minutes = Math.floor(seconds / 60)
  return `${minutes} ${minutes === 1 ? 'minuto' : 'minutos'}`
}

const planNames: Partial<Record<PlanType, string>> = {
  basic: 'Plan básico',
  business: 'Plan empresa',
  promotion: 'Plan promoción',
  subscription: 'Plan suscripción',
}
const discountLabels: Partial<Record<PlanType, string>> = {
  promotion: 'Dscto por promoción',
  subscription: 'Dscto por suscripción',
}

function ChargeReceipt({charge}: {charge: ChargeSession}) {
  const {address, paidUnder, createdAt, totalSeconds, subtotal, total} = charge
  const {kilowatts, energy = '—', price = '—', discountRate} = charge
  const discount = discountLabels[paidUnder]
  const plan = planNames[paidUnder]
  return (
    <>
      <View style={styles.summary}>
        <Text style={subtitleTextStyle({color: kitNavyText})}>{address}</Text>
        {!!plan && <Text style={buildTextStyle({color: kitBlue, size: 12, weight: 700})}>{plan}</Text>}
        {!!createdAt && <Text style={captionTextStyle12(kitGreyText)}>{createdAt}</Text>}
        <Text style={bodyTextStyle14(kitGreyText)}>
          {`Tiempo de carga: ${totalSeconds === undefined ? '—' : inMinutes(totalSeconds)}`}
        </Text>
      </View>
      <View style={styles.card}>
        <Row cells={['Potencia', 'kWh', 'Precio', 'Total']} color={kitGreyText} isFirst />
        <Row
          cells={[kilowatts === undefined ? '—' : `${kilowatts} kW`, energy, price, pesosOrDash(subtotal)]}
          color={kitNavyText}
        />
        <DetailRow label="Subtotal" value={pesosOrDash(subtotal)} isStrong />
        {!!discount && (
          <View style={styles.discount}>
            <Text style={[bodyTextStyle14(green), styles.fill]}>
              {discountRate === undefined ? discount : `${discount} $${discountRate}/kWh`}
            </Text>
            <Text style={mediumTextStyle(green)}>{pesosOrDash(charge.discount)}</Text>
          </View>
        )}
        <DetailRow label="Total" value={pesosOrDash(total)} isStrong />
      </View>
      {paidUnder === 'business' && <Notice>El monto será facturado a tu empresa y se cobrará a fin de mes.</Notice>}
    </>
  )
}

const green = '#0B7A57'
const sides = ['left', 'center', 'center', 'right'] as const

const Row = ({cells, color, isFirst}: {cells: string[]; color: string; isFirst?: boolean}) => (
  <View style={[styles.row, !isFirst && styles.lined]}>
    {cells.map((cell, index) => (
      <Text key={index} style={[mediumTextStyle12(color), styles.fill, {textAlign: sides[index]}]}>
        {cell}
      </Text>
    ))}
  </View>
)

const styles = StyleSheet.create({
  content: {rowGap: 20},
  summary: {rowGap: 4},
  card: {paddingHorizontal: 16, paddingVertical: 4, borderRadius: 16, backgroundColor: kitWhite},
  row: {flexDirection: 'row', paddingVertical: 14},
  lined: {borderTopWidth: 1, borderColor: kitCardBorder},
  discount: {flexDirection: 'row', marginVertical: 10, padding: 10, borderRadius: 8, backgroundColor: '#E4F8F0'},
  fill: {flex: 1},
})
