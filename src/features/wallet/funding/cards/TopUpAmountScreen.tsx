/*
 * Lets the user choose an amount and a card for a wallet top-up, and starts the charge. One
 * CardTopUp per mounted screen holds the amount, the card and the limits. The observer components
 * read it and change it through its methods, so a new card or amount redraws the parts that depend
 * on it. Once canConfirm holds, the button passes the store to finishCardTopUp, which carries out
 * the top-up and shows the result.
 */
import {observer} from 'mobx-react-lite'
import {useEffect, useState} from 'react'
import {StyleSheet, Text, View} from 'react-native'
import {Heading} from '@/design/Heading'
import {ChoiceGroup} from '@/design/controls/ChoiceGroup'
import {ChoiceChip} from '@/design/controls/ChoiceChip'
import {InlineLink} from '@/design/controls/InlineLink'
import {askAmount} from '@/design/fields/AmountEntrySheet'
import {Notice} from '@/design/notices/Notice'
import {OrvelButton} from '@/design/OrvelButton'
import {kitBlue, kitGreyText, kitNavyText, kitOptionBorder} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {Screen} from '@/design/Screen'
import {Tap} from '@/design/Tap'
import {accentTextStyle, bodyTextStyle14, mediumTextStyle, subtitleTextStyle} from '@/design/text'
import {useBusyGuard} from '@/design/useBusyGuard'
import {AmplitudService, firebaseGenericTag} from '@/platform/analytics'
import {accepts, canPay} from '@/session/paymentMethods/paymentMethods'
import {pesos as inPesos} from '@/values/thousands'
import {AddPaymentMethodTile, enrolCard, PaymentMethodTile, pickPaymentMethod, refusalOf} from '@/features/payments'
import {openAccountData} from '../../accountData/openAccountData'
import {leaveTopUp} from '../../firstFunding'
import {showWalletInfo} from '../../showWalletInfo'
import {wallet} from '../../WalletStore'
import {cardPictureOf} from './cardPictures'
import {CardTopUp, isDebitLikeMethod} from './CardTopUp'
import {finishCardTopUp} from './finishCardTopUp'

type Params = {route: {params?: {isForCheckout?: boolean}}}

export const TopUpAmountScreen = observer(function TopUpAmountScreen({route: {params}}: Params) {
  // Missing params count as a top-up outside the checkout.
  const isForCheckout = !!params?.isForCheckout
  // The initialiser runs once per mount. A store built directly in the render would lose the
  // amount and the card at each redraw.
  const [topUp] = useState(() => new CardTopUp())
  // `void` drops the promise, because an effect may return only a cleanup function or nothing.
  useEffect(() => void topUp.load(), [topUp])
  const confirm = useBusyGuard(async () => {
    const {method, pesos} = topUp
    // Sent before the charge, so these events count attempts, including those that are refused
    // later. The checkout sends neither of them.
    if (!isForCheckout) {
      AmplitudService.logEvent('confirmaAbonoTarjeta', {metodo_pago_abono: method?.name, monto: pesos})
      firebaseGenericTag('billetera_cargar_continuar', {monto: pesos})
    }
    // Awaited, so that the guarded action lasts until the result page has been answered and not
    // just until the charge is over.
    await finishCardTopUp(topUp, isForCheckout)
  })
  // Has three results: an accepted amount is chosen, 0 clears the choice, and any other empty
  // answer leaves the present amount as it was.
  const askOwnAmount = async () => {
    // Read when the sheet opens, so the description and both complaints use the same limits, those
    // of the card chosen at that moment.
    const {minimo, maximo} = topUp.limit
    const typed = await askAmount({
      title: isForCheckout ? 'Ingresa un monto a abonar' : 'Ingresa un monto',
      description: `Desde ${inPesos(minimo)} hasta ${inPesos(maximo)}`,
      // Both bounds are allowed, as in canConfirm. With limits of 1000 and 50000, the amounts 1000
      // and 50000 pass, while 999 and 50001 each get a message.
      complaintAbout(pesos) {
        if (pesos < minimo) return `El monto mínimo para abonar es ${inPesos(minimo)}`
        return pesos > maximo ? `El monto máximo para abonar es ${inPesos(maximo)}` : ''
      },
    })
    // An amount of 15000 lights the fixed chip and adds none, because setOwnAmount keeps only
    // amounts outside the fixed ones. 20000 becomes a fourth chip, placed before "Otro" and
    // switched on.
    if (typed) topUp.setOwnAmount(typed)
    // 0 means that the typed amount is not accepted: then none is chosen.
    else if (typed === 0) topUp.clearAmount()
  }
  // The chips are not filtered by the limits. If the maximum is 20000, the 30000 chip can still be
  // picked, but canConfirm is then false and the button gets null instead of a handler.
  return (
    <Screen
      title="¿Cuánto deseas abonar?"
      onBack={leaveTopUp}
      margin={0}
      bottom={
        <View style={styles.side}>
          <OrvelButton
            label={isForCheckout ? 'Continuar' : 'Confirmar'}
            wide
            onPressed={topUp.canConfirm ? confirm : null}
          />
        </View>
      }
      contentStyle={styles.page}
    >
      <View style={[styles.line, styles.side]}>
        <Text style={subtitleTextStyle({color: kitNavyText})}>Selecciona un monto</Text>
        <Tap onPress={() => explainLimit(topUp)} label="¿Hasta cuánto puedo abonar?">
          <Picture name="question_mark_icon.svg" width={20} height={20} color={kitBlue} />
        </Tap>
      </View>
      <ChoiceGroup label="Monto" style={[styles.chips, styles.side]}>
        {topUp.amounts.map(pesos => (
          <ChoiceChip
            key={pesos}
            label={inPesos(pesos)}
            isOn={pesos === topUp.pesos}
            onPress={() => topUp.pick(pesos)}
          />
        ))}
        <ChoiceChip label="Otro" onPress={askOwnAmount} />
      </ChoiceGroup>
      <View style={[styles.method, styles.side]}>
        {topUp.method ? <MethodSection topUp={topUp} /> : <NoPaymentMethodPanel topUp={topUp} />}
      </View>
    </Screen>
  )
})

/**
 * Looks only at the kind of the method to decide between the two messages. The maximum comes from
 * the store's limit, so it follows the chosen card.
 */
const explainLimit = ({method, limit}: CardTopUp) =>
  showWalletInfo({
    title: 'Abonos con tarjeta',
    message:
      method && !accepts('walletTopUp', method.kind)
        ? 'Lamentablemente no es posible abonar saldo en Orvel Pay con el método de pago seleccionado.'
        : `Recuerda que puedes abonar hasta ${inPesos(limit.maximo)} con tu tarjeta seleccionada.`,
  })

const openTransfer = () => openAccountData('Abonar con Transferencia')

/**
 * Shows the chosen method and one of three hints. If it can pay, the monthly cap is shown. If it
 * can't but another one can, the hint offers to change it. If none can, the user is sent to a bank
 * transfer or to adding a card.
 */
const MethodSection = observer(function MethodSection({topUp}: {topUp: CardTopUp}) {
  const {methods, method} = topUp
  // The parent mounts this section only when there is a method, so this mainly narrows the type
  // for the code below.
  if (!method) return null
  // Also decides whether "Cambiar" works: if no method can pay, it turns grey and loses its
  // handler.
  const hasCard = methods.some(one => canPay('walletTopUp', one))
  const isGood = canPay('walletTopUp', method)
  const change = async () => {
    firebaseGenericTag('boton_clic', {
      id: 28,
      funnel_nombre: 'oPayAbonoTar',
      componenteUi_nombre: 'oPayAbonoTar_boton_cambiarTarjeta',
    })
    const picked = await pickPaymentMethod({
      title: 'Métodos de pago',
      // Passed as a function, so that each call reads the store's present list, including a card
      // added in the meantime.
      methods: () => topUp.methods,
      chosen: method,
      payee: 'walletTopUp',
      // addCard chooses the new card in the store itself and resolves to undefined, so it hands no
      // card back to the picker.
      addMethod: () => addCard(topUp),
      mask: '**** ',
      pictureOf: cardPictureOf,
      notice: !accepts('walletTopUp', method.kind) && methods.length > 1 && (
        <Notice kind="warning">No es posible abonar saldo en Orvel Pay con el botón de pago Banco Estado.</Notice>
      ),
    })
    // Without isNew, choose always clears the amount, even one that would fit the limits of the
    // picked card. Closing the picker without a choice changes nothing.
    if (picked) topUp.choose(picked)
  }
  return (
    <>
      <View style={styles.line}>
        <MethodHeading />
        <Tap onPress={hasCard ? change : undefined}>
          <Text style={mediumTextStyle(hasCard ? kitBlue : kitGreyText)}>Cambiar</Text>
        </Tap>
      </View>
      <PaymentMethodTile
        method={method}
        picture={cardPictureOf(method)}
        refusal={refusalOf(method, 'walletTopUp')}
        action={<View />}
      />
      {isGood ? (
        <MonthlyCapNotice isDebit={isDebitLikeMethod(method)} />
      ) : hasCard ? (
        <Notice kind="warning">
          {'No es posible abonar saldo en Orvel Pay con el método de pago seleccionado. '}
          <InlineLink text="Cambia el método de pago" onPress={change} />
          {' o realiza una transferencia desde tu banco.'}
        </Notice>
      ) : (
        <>
          <Notice kind="warning">
            {'No es posible abonar saldo con el método de pago seleccionado. Agrega una tarjeta o'}
            <InlineLink text=" realiza una transferencia desde tu banco." onPress={openTransfer} />
          </Notice>
          <AddPaymentMethodTile onPress={() => addFirstCard(topUp)} />
        </>
      )}
    </>
  )
})

const MethodHeading = () => (
  <Heading size={16} weight={500}>
    Método de pago
  </Heading>
)

/**
 * Takes the limits from the wallet itself and, as an observer, redraws when they change.
 */
const MonthlyCapNotice = observer(function MonthlyCapNotice({isDebit}: {isDebit: boolean}) {
  const {recargas, recargasCredito} = wallet().limits
  // Picks limit and wording as a pair, so that they can't get out of step. The split must match
  // the one in CardTopUp.limit, or the notice would name another maximum than the one that is
  // enforced.
  const [limit, card] = isDebit ? [recargas, 'tarjeta de débito'] : [recargasCredito, 'tu tarjeta de crédito']
  return (
    <Notice>
      {`Podrás abonar mensualmente hasta ${inPesos(limit.maximo)} con ${card}. Si necesitas más, puedes `}
      <InlineLink text="transferir desde tu banco." onPress={openTransfer} />
    </Notice>
  )
})

/** Lets the user add a card, and chooses it. */
async function addCard(topUp: CardTopUp): Promise<undefined> {
  // If no card comes back, the former card and amount stay.
  const card = await enrolCard()
  // With isNew the amount survives if the new card allows it. A chosen 30000 stays with a maximum
  // of 50000, but is cleared with a maximum of 20000.
  if (card) topUp.choose(card, {isNew: true})
}

/**
 * Used where the user has no method that can pay. The picker calls addCard directly and so doesn't
 * send this event.
 */
function addFirstCard(topUp: CardTopUp) {
  firebaseGenericTag('billetera_cargar_asociar_tarjeta_nueva')
  return addCard(topUp)
}

/**
 * Needs no observer, because it only passes the store on to the handler. When a card is chosen,
 * the screen itself redraws and replaces this panel with MethodSection.
 */
const NoPaymentMethodPanel = ({topUp}: {topUp: CardTopUp}) => (
  <>
    <MethodHeading />
    <View style={styles.empty}>
      <Picture name="wallet_empty_no_payment_method.svg" width={140} height={140} />
      <Text style={subtitleTextStyle({color: kitNavyText})}>Aún no tienes métodos de pago</Text>
      <Text style={[bodyTextStyle14(kitGreyText), styles.text]}>
        {'Para abonar dinero a Orvel Pay,\nagrega una tarjeta de débito o prepago.'}
      </Text>
    </View>
    <Tap onPress={() => addFirstCard(topUp)} reach={0} style={styles.add}>
      <Text style={accentTextStyle()}>Agregar método de pago</Text>
    </Tap>
  </>
)

/**
 * The screen has no margin of its own, so each section brings its side padding through `side`.
 */
const styles = StyleSheet.create({
  page: {rowGap: 16},
  side: {paddingHorizontal: 24},
  line: {flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', columnGap: 12},
  // Wraps, because in a scrolling row the chosen amount might be out of sight.
  chips: {flexDirection: 'row', flexWrap: 'wrap', gap: 8},
  method: {marginTop: 16, rowGap: 12},
  empty: {alignItems: 'center', rowGap: 8},
  text: {textAlign: 'center'},
  add: {
    minHeight: 56,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderColor: kitOptionBorder,
    borderRadius: 16,
  },
})
