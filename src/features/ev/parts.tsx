import {observer} from 'mobx-react-lite'
import {StyleSheet, Text, View} from 'react-native'
import {InlineLink} from '@/design/controls/InlineLink'
import {openRoute} from '@/design/navigation'
import {Notice} from '@/design/notices/Notice'
import {kitBlue, kitGreyText} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {Tap} from '@/design/Tap'
import {mediumTextStyle} from '@/design/text'
import {callSupport} from '@/network/support'
import {userDataState} from '@/session/appState'
import {accepts, isCard, type PaymentMethod} from '@/session/paymentMethods/paymentMethods'
import {AddPaymentMethodTile, enrolCard, PaymentMethodTile, pickPaymentMethod, refusalOf} from '@/features/payments'
import {logEvView} from './evEvents'

/** Help button in the top bar of all charging pages. */
export const AmbrelHelpAction = () => (
  <Tap
    onPress={() => {
      logEvView('help')
      openRoute('/ambrel/ayuda')
    }}
    label="Ayuda"
    reach={12}
  >
    <Picture name="help_icon.svg" width={24} height={24} color={kitBlue} />
  </Tap>
)

/** Link inside a notice that calls the support. */
export const SupportLink = ({text}: {text: string}) => <InlineLink text={text} onPress={callSupport} />

export type MethodPanelProps = {
  method: PaymentMethod | undefined
  onChoose: (method: PaymentMethod) => unknown
  title?: string
  /** Shows the method without a way to change it. */
  isFixed?: boolean
  isForPlan?: boolean
}

const cards = () => userDataState.current.formasDePago.filter(isCard)

/** The payment method for charging. The wallet and accounts of Banco Estado are not accepted. */
export const EvPaymentMethod = observer(function EvPaymentMethod({
  method,
  onChoose,
  title = 'Método de pago',
  isFixed = false,
  isForPlan = false,
}: MethodPanelProps) {
  const methods = cards()
  const hasRefused = methods.some(({kind}) => !accepts('charging', kind))
  const choose = async (answer: Promise<PaymentMethod | undefined>) => {
    const chosen = await answer
    if (chosen) await onChoose(chosen)
  }
  const change = () =>
    choose(
      pickPaymentMethod({
        title: 'Métodos de pago',
        cardsTitle: 'Tus Tarjetas',
        chosen: method,
        methods: cards,
        payee: 'charging',
        notice: hasRefused && (
          <Notice kind="warning">Recuerda que Ambrel no admite métodos de pago de Banco Estado.</Notice>
        ),
      }),
    )
  return (
    <View style={styles.panel}>
      {!!title && <Text style={mediumTextStyle(kitGreyText)}>{title}</Text>}
      {method ? (
        <PaymentMethodTile
          method={method}
          refusal={isFixed || !method.code ? undefined : refusalOf(method, 'charging')}
          action={
            isFixed ? (
              <View />
            ) : (
              <Tap onPress={change} reach={12}>
                <Text style={mediumTextStyle(kitBlue)}>Cambiar</Text>
              </Tap>
            )
          }
        />
      ) : (
        <>
          <AddPaymentMethodTile onPress={methods.length ? change : () => choose(enrolCard())} />
          {!isForPlan && (
            <Notice kind="warning">Recuerda que Orvel Ambrel no admite métodos de pago de Banco Estado.</Notice>
          )}
        </>
      )}
    </View>
  )
})

const styles = StyleSheet.create({
  panel: {rowGap: 10},
})
