import {observer} from 'mobx-react-lite'
import {StyleSheet, View} from 'react-native'
import {ask} from '../../../design/questions'
import {Sheet} from '../../../design/Sheet'
import {SheetHeader} from '../../../design/SheetHeader'
import {AmplitudService} from '../../../platform/analytics'
import {userDataState} from '../../../session/appState'
import type {PaymentForm} from '../../../session/userData'
import {AddPaymentMethodTile, enrolCard, PaymentMethodTile} from '../../payments'
import {SectionTitle} from '../parkingParts'
import {loadParkingHome} from '../start/loadParkingHome'
import {parkingHome} from '../start/ParkingHome'
import {enrolCardAndAdoptForParking, setParkingPaymentMethod} from './parkingPayment'

type Options = {
  /** Over the payment of a debt, which stays open. */
  isCheckout?: boolean
  /** A card added here pays for parking from now on. */
  adoptsNewCard?: boolean
}

export const logHomeTap = (control: string) =>
  void AmplitudService.logEvent('seleccionSubHomeParking', {nombre_cta: control})

export async function chooseParkingPaymentMethod({isCheckout = false, adoptsNewCard = false}: Options = {}) {
  const choice = await ask<PaymentForm | 'new'>(
    answer => (
      <Sheet onClose={answer} radius={18} style={styles.sheet}>
        <SheetHeader title="Métodos de pago" />
        <ParkingPaymentMethods onChoose={answer} />
      </Sheet>
    ),
    'sheet',
  ).answered
  if (choice === 'new') return addCard({isCheckout, adoptsNewCard})
  if (choice && choice.CodigoFormaPago !== parkingHome().paymentMethod?.CodigoFormaPago) {
    await setParkingPaymentMethod(choice, {refreshOnly: isCheckout})
  }
}

async function addCard({isCheckout, adoptsNewCard}: Options) {
  if (adoptsNewCard) {
    logHomeTap('Agregar Tarjeta')
    return enrolCardAndAdoptForParking()
  }
  if (await enrolCard()) await loadParkingHome({refreshOnly: isCheckout})
}

const ParkingPaymentMethods = observer(function ParkingPaymentMethods({
  onChoose,
}: {
  onChoose: (choice: PaymentForm | 'new') => void
}) {
  const methods = userDataState.current.formasDePago
  const wallet = methods.find(({TipoFormaPago}) => TipoFormaPago === 'wallet')
  const current = parkingHome().paymentMethod
  const tile = (method: PaymentForm) => (
    <PaymentMethodTile
      key={method.CodigoFormaPago}
      method={method}
      isChosen={method === current}
      refusal={method.TipoFormaPago === 'bes' ? 'No disponible' : undefined}
      onPress={() => onChoose(method)}
    />
  )
  return (
    <View role="radiogroup" style={styles.list}>
      {wallet && <SectionTitle title="Orvel Pay" />}
      {wallet && tile(wallet)}
      <SectionTitle title="Tus tarjetas" />
      {methods.filter(({TipoFormaPago}) => TipoFormaPago !== 'wallet').map(tile)}
      <AddPaymentMethodTile onPress={() => onChoose('new')} />
    </View>
  )
})

const styles = StyleSheet.create({
  sheet: {padding: 24, rowGap: 16},
  list: {rowGap: 10},
})
