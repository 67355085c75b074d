import {observer} from 'mobx-react-lite'
import {StyleSheet, Text, View} from 'react-native'
import {Heading} from '@/design/Heading'
import {replaceRoute} from '@/design/navigation'
import {OrvelButton} from '@/design/OrvelButton'
import {OrvelButtonStyle} from '@/design/OrvelButtonStyle'
import {kitCardBorder, kitGreyText, kitNavyText} from '@/design/palette'
import {Outdated} from '@/design/loading/Outdated'
import {useReturn} from '@/design/loading/useLoadable'
import {Retry} from '@/design/notices/Retry'
import {Picture} from '@/design/Picture'
import {PicturePage} from '@/design/PicturePage'
import {Screen} from '@/design/Screen'
import {bodyTextStyle14, bodyTextStyle16, subtitleTextStyle} from '@/design/text'
import {formatDateEsCl} from '@/values/dates'
import {pesos, pesosOrDash} from '@/values/thousands'
import {capitaliseWords} from '@/values/words'
import {mallIconForName} from '../parkingParts'
import {openParkingScreen} from '../openParkingScreen'
import type {Debt} from '../parkingApi'
import {parkingHome} from '../ParkingHome'

const openDebtCheckout = (debt: Debt) => replaceRoute('/estacionamiento/pago', {debt})

/** For example "5 de Marzo 2024". */
const formatChargeDate = (day: Date) =>
  `${day.getDate()} de ${capitaliseWords(formatDateEsCl(day, {pattern: 'MMMM'}))} ${day.getFullYear()}`

/** Stays that could not be charged automatically. */
export const PendingChargesScreen = observer(function PendingChargesScreen() {
  const {debts, debtTotal, owed, hasDebts} = parkingHome()
  useReturn(owed.load)
  const [only] = debts.length === 1 ? debts : []
  const total = debtTotal === undefined ? undefined : pesos(debtTotal)
  const lacksPrice = debts.some(({monto}) => monto === undefined)
  if (hasDebts === false) return <NothingPending />
  if (!debts.length) return <DebtsWithoutList total={total} />
  return (
    <Screen
      hasCross
      onBack={() => openParkingScreen('home')}
      hasSystemBack={false}
      bottom={
        only && (
          <OrvelButton
            label={`Pagar ${total ?? ''}`.trim()}
            wide
            onPressed={lacksPrice ? null : () => openDebtCheckout(only)}
          />
        )
      }
      contentStyle={styles.content}
    >
      <Outdated of={owed} />
      <Picture name="img_pending_payments.svg" width={180} height={140} />
      <Heading size={24} style={styles.centred}>
        {only
          ? `Tienes un cobro pendiente${total ? ` de ${total}` : ''}`
          : `Tienes ${debts.length} cobros pendientes${total ? ` por un total de ${total}` : ''}`}
      </Heading>
      <Text style={[bodyTextStyle16(kitGreyText), styles.centred]}>
        Ponte al día para evitar problemas en tu próxima visita.
      </Text>
      <View style={styles.list}>
        {debts.map((debt, index) => (
          <View key={index} style={styles.charge}>
            <Picture name={mallIconForName(debt.nombreMall)} width={40} height={40} />
            <View style={styles.texts}>
              <Text style={subtitleTextStyle({color: kitNavyText})}>{debt.nombreMall}</Text>
              <Text style={bodyTextStyle14(kitGreyText)}>
                {only
                  ? formatChargeDate(debt.fechaSalida)
                  : `${pesosOrDash(debt.monto)} el ${formatChargeDate(debt.fechaSalida)}`}
              </Text>
            </View>
            {!only && (
              <OrvelButton
                label="Pagar"
                size="small"
                style={OrvelButtonStyle.outlined}
                onPressed={debt.monto === undefined ? null : () => openDebtCheckout(debt)}
              />
            )}
          </View>
        ))}
      </View>
      {lacksPrice && (
        <Retry
          title="No pudimos cargar el valor de tus cobros"
          text="Inténtalo nuevamente para pagarlos."
          onPress={owed.load}
        />
      )}
    </Screen>
  )
})

/** Shown when the back end says that there are debts, but does not list them. */
const DebtsWithoutList = observer(function DebtsWithoutList({total}: {total: string | undefined}) {
  return (
    <Screen hasCross onBack={() => openParkingScreen('home')} hasSystemBack={false} contentStyle={styles.content}>
      <Picture name="img_pending_payments.svg" width={180} height={140} />
      <Heading size={24} style={styles.centred}>
        {`Tienes cobros pendientes${total ? ` por un total de ${total}` : ''}`}
      </Heading>
      <Retry
        title="No pudimos cargar el detalle de tus cobros"
        text="Inténtalo nuevamente para pagarlos."
        onPress={parkingHome().owed.load}
      />
    </Screen>
  )
})

/** Shown when the debts were paid meanwhile, here or on another phone. */
const NothingPending = () => (
  <PicturePage
    stays
    picture="lib/assets/state_success.png"
    title="No tienes cobros pendientes"
    text="Todos tus estacionamientos están pagados."
    bottom={<OrvelButton label="Entendido" wide onPressed={() => openParkingScreen('home')} />}
  />
)

const styles = StyleSheet.create({
  content: {alignItems: 'center', rowGap: 16},
  centred: {textAlign: 'center'},
  list: {alignSelf: 'stretch', marginTop: 12, rowGap: 12},
  charge: {
    flexDirection: 'row',
    alignItems: 'center',
    columnGap: 12,
    paddingVertical: 12,
    paddingHorizontal: 16,
    borderWidth: 1,
    borderColor: kitCardBorder,
    borderRadius: 16,
  },
  texts: {flex: 1, rowGap: 4},
})
