/*
 * Shows how a top-up will be paid and lets the user change it. The draft owns the chosen method;
 * this section reads it and hands every new choice back through chooseMethod. Without a method it
 * shows loading, an invitation to add one, or a retry. With one it shows the tile, plus a banner
 * if that method can't pay for transit cards.
 */
import {observer} from 'mobx-react-lite'
import {StyleSheet, Text, View} from 'react-native'
import {Retry} from '@/design/notices/Retry'
import {
  errorGround,
  kitBlue,
  kitButtonBlue,
  kitCardBorder,
  kitGreyText,
  kitNavyText,
  warningGround,
} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {Tap} from '@/design/Tap'
import {bodyTextStyle14, mediumTextStyle, subtitleTextStyle} from '@/design/text'
import {userDataState} from '@/session/appState'
import {accepts, canPay, type PaymentMethod} from '@/session/paymentMethods/paymentMethods'
import {hasNoPaymentMethod} from '@/session/paymentMethods/paymentSelection'
import {enrolCard, PaymentMethodTile, pickPaymentMethod} from '@/features/payments'
import {tagZez} from '../zezEvents'
import type {TopUpDraft} from './TopUpDraft'

/**
 * Used both by the picker's own add button and by the direct add actions, so that enrolling is
 * tagged the same way from either.
 */
async function addMethod(): Promise<PaymentMethod | undefined> {
  tagZez('Monto_AgregarMP_Solo_BANES')
  return enrolCard()
}

export const PaymentSection = observer(function PaymentSection({draft}: {draft: TopUpDraft}) {
  const {method, areMethodsLoading, isAutomatic, chooseMethod, loadMethods} = draft
  // The method on the page is one of these, so more than one means that there is another to change
  // to. This decides whether the banner opens the picker or goes straight to enrolling.
  const hasOthers = userDataState.current.formasDePago.length > 1
  const pick = async () => {
    const picked = await pickPaymentMethod({
      chosen: method,
      payee: 'transitCard',
      cardsTitle: 'Mis tarjetas',
      addLabel: 'Agregar método de pago',
      addMethod,
    })
    // Leaving the picker without a choice keeps the present method.
    if (picked) chooseMethod(picked)
  }
  const add = async () => {
    const added = await addMethod()
    if (added) chooseMethod(added)
  }
  const change = () => {
    tagZez('Monto_Cambiar_Pago', {Flujo: isAutomatic ? 'ALT' : ' SPOT'})
    return pick()
  }
  const replace = () => {
    tagZez('Monto_AgregarMP_BANES_TARJETA')
    return pick()
  }

  // The order matters. A known method stays usable while the list is loaded again, and an empty
  // list is not judged before loading has ended. What remains, no method although
  // hasNoPaymentMethod is false, is offered as a retry.
  if (!method) {
    if (areMethodsLoading) return <Text style={bodyTextStyle14(kitGreyText)}>Cargando...</Text>
    if (hasNoPaymentMethod()) return <NoPaymentMethod onAdd={add} />
    return <Retry title="No pudimos cargar tus métodos de pago" onPress={loadMethods} />
  }
  // The banner depends on canPay for this very method, while its last sentence depends on accepts
  // for the kind alone. That sentence, about registering the card again, is added only if the kind
  // itself is not accepted.
  const isGood: boolean = canPay('transitCard', method)
  return (
    <>
      <PaymentMethodTile
        method={method}
        mask="**** **** "
        action={
          <Tap onPress={change} reach={12}>
            <Text style={mediumTextStyle(kitBlue)}>Cambiar</Text>
          </Tap>
        }
      />
      {!isGood && (
        <Tap onPress={hasOthers ? replace : add} reach={0} style={[styles.banner, !hasOthers && styles.urgent]}>
          <Picture name={hasOthers ? 'alert_triangle' : 'alert_circle_red'} width={24} height={24} />
          <Text style={[bodyTextStyle14(kitNavyText), styles.text]}>
            No es posible cargar tu zez! con el método de pago seleccionado.{' '}
            <Text style={styles.link}>
              {hasOthers ? 'Cambia el método de pago ' : 'Agrega un nuevo método de pago '}
            </Text>
            <Text>{accepts('transitCard', method.kind) ? '' : 'o registra tu tarjeta Banco Estado nuevamente.'}</Text>
          </Text>
        </Tap>
      )}
    </>
  )
})

const NoPaymentMethod = ({onAdd}: {onAdd: () => unknown}) => (
  <View style={styles.nothing}>
    <Picture name="wallet.png" width={100} height={80} />
    <Text style={subtitleTextStyle({color: kitNavyText})}>Sin método de pago</Text>
    <Text style={[bodyTextStyle14(kitGreyText), styles.centred]}>
      Para cargar tu zez!, agrega un método de pago en app Orvel
    </Text>
    <Tap onPress={onAdd} style={styles.add}>
      <Picture name="plus_sign" width={20} height={20} />
      <Text style={mediumTextStyle(kitBlue)}>Agregar método de pago</Text>
    </Tap>
  </View>
)

const styles = StyleSheet.create({
  banner: {flexDirection: 'row', columnGap: 12, padding: 16, borderRadius: 16, backgroundColor: warningGround},
  urgent: {backgroundColor: errorGround},
  text: {flex: 1},
  link: {color: kitButtonBlue, textDecorationLine: 'underline'},
  nothing: {alignItems: 'center', rowGap: 8, padding: 20, borderWidth: 1, borderColor: kitCardBorder, borderRadius: 18},
  centred: {textAlign: 'center'},
  add: {flexDirection: 'row', alignItems: 'center', columnGap: 6, paddingVertical: 8},
})
