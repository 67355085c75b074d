import {observer} from 'mobx-react-lite'
import type {ReactNode} from 'react'
import {StyleSheet, Text, View} from 'react-native'
import {ChoiceGroup} from '@/design/controls/ChoiceGroup'
import {InlineLink} from '@/design/controls/InlineLink'
import {Notice} from '@/design/notices/Notice'
import {kitGreyText, kitNavyText, kitWhite} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {buildTextStyle, captionTextStyle12} from '@/design/text'
import {userDataState} from '@/session/appState'
import {type Payee, walletMethod, type PaymentMethod} from '@/session/paymentMethods/paymentMethods'
import {appRemoteSettings} from '@/session/remoteSettings'
import {AddPaymentMethodTile} from '../methods/AddPaymentMethodTile'
import type {PickerOptions} from '../methods/PaymentMethodPicker'
import {PaymentMethodTile} from '../methods/PaymentMethodTile'
import {refusalOf} from '../methods/refusalOf'
import {enrolCard, pickPaymentMethod} from '../waysToPay'
import {CheckoutHeading} from './CheckoutHeading'
import {WalletMethodTile} from './WalletMethodTile'

type CheckoutMethodsProps = Omit<PickerOptions, 'chosen'> & {
  payee: Payee
  chosen: PaymentMethod | undefined
  /** Called when the user has chosen or added a method. `isFromList` is `true` for the sheet with all methods. */
  onChoose: (method: PaymentMethod, isFromList?: boolean) => unknown
  /** Calls `onChoose` also when the user taps the method that is chosen already. */
  repeats?: boolean
  /** Called when the user opens the sheet with all methods. */
  onLook?: () => unknown
  /** The remote settings decide whether the wallet shows its balance. The sheet never does. */
  hasOptionalBalance?: boolean
  /** Advertises the wallet to users without one. */
  promotesWallet?: boolean
  /** Shown below the tiles. */
  children?: ReactNode
}

/** Payment methods of a checkout: the wallet, the chosen card, and a link to the others. */
export const CheckoutMethods = observer(function CheckoutMethods({
  chosen,
  onChoose,
  onLook,
  pesos = 0,
  hasOptionalBalance = false,
  promotesWallet = true,
  repeats = false,
  children,
  ...options
}: CheckoutMethodsProps) {
  const {payee, others = [], addMethod = enrolCard} = options
  const methods = options.methods?.() ?? userDataState.current.formasDePago
  const wallet = walletMethod(methods)
  const other = chosen?.kind === 'wallet' ? undefined : chosen
  const choose = async (answer: Promise<PaymentMethod | undefined>, isFromList = false) => {
    const method = await answer
    if (method) await onChoose(method, isFromList)
  }
  const change = () => {
    onLook?.()
    return choose(pickPaymentMethod({...options, chosen, pesos: hasOptionalBalance ? undefined : pesos}), true)
  }
  const add = () => choose(addMethod())
  const pick = (method: PaymentMethod) => () => {
    if (repeats || method.code !== chosen?.code) void onChoose(method)
  }
  const refusal = other && refusalOf(other, payee)
  return (
    <View>
      <CheckoutHeading
        title="Método de pago"
        link="Cambiar"
        onLink={methods.length || others.length ? change : undefined}
      />
      <ChoiceGroup label="Método de pago" style={styles.list}>
        {!wallet && promotesWallet && <WalletPromotion />}
        {!!wallet && (
          <WalletMethodTile
            method={wallet}
            payee={payee}
            isChosen={!!chosen && !other}
            onPress={pick(wallet)}
            pesos={hasOptionalBalance && !appRemoteSettings.walletBalancePanel ? undefined : pesos}
          />
        )}
        {!!other && <PaymentMethodTile method={other} isChosen refusal={refusal} onPress={pick(other)} />}
        {!!refusal && <Refusal refused={other} methods={methods} onChange={change} onAdd={add} />}
        {!chosen &&
          (methods.length ? (
            <AddPaymentMethodTile label="Elegir método de pago" onPress={change} />
          ) : (
            <AddPaymentMethodTile onPress={add} />
          ))}
        {children}
      </ChoiceGroup>
    </View>
  )
})

type RefusalProps = {
  refused: PaymentMethod
  methods: PaymentMethod[]
  onChange: () => unknown
  onAdd: () => unknown
}

/** Shown when the chosen method can't pay. Offers another method, or to add one if all are of the same kind. */
function Refusal({refused, methods, onChange, onAdd}: RefusalProps) {
  const areAlike = methods.every(({kind}) => kind === refused.kind)
  return (
    <Notice kind="warning">
      {'No es posible continuar con el método de pago seleccionado. '}
      <InlineLink
        text={areAlike ? 'Agrega un nuevo método de pago' : 'Cambiar método de pago'}
        onPress={areAlike ? onAdd : onChange}
      />
    </Notice>
  )
}

const WalletPromotion = () => (
  <View style={styles.promotion}>
    <Text style={captionTextStyle12(kitGreyText)}>
      {'50% extra de puntos Brio, '}
      <Text style={buildTextStyle({color: kitNavyText, size: 12, weight: 700})}>activando</Text>
    </Text>
    <Picture name="orvel_pay_label_checkout.svg" width={75} />
  </View>
)

const styles = StyleSheet.create({
  list: {rowGap: 8},
  promotion: {
    minHeight: 48,
    flexDirection: 'row',
    alignItems: 'center',
    flexWrap: 'wrap',
    columnGap: 6,
    padding: 12,
    borderRadius: 12,
    backgroundColor: kitWhite,
  },
})
