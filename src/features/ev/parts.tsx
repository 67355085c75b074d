import {observer} from 'mobx-react-lite'
import type {ReactNode} from 'react'
import {StyleSheet, Text, View} from 'react-native'
import {openRoute} from '../../design/navigation'
import {kitBannerBlue, kitBlue, kitGreyText, kitNavyText} from '../../design/palette'
import {Picture} from '../../design/Picture'
import {Tap} from '../../design/Tap'
import {bodyTextStyle14, mediumTextStyle} from '../../design/text'
import {callSupport} from '../../network/support'
import {userDataState} from '../../session/appState'
import type {PaymentMethod} from '../../session/payments/paymentMethods'
import {AddPaymentMethodTile, enrolCard, PaymentMethodTile, pickPaymentMethod} from '../payments'
import {logEvView} from './evEvents'

/** Stands at the end of the top bar of every page of the charging network. */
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

type NoticeProps = {children: ReactNode; kind?: 'info' | 'warning' | 'error'}

const looks = {
  info: {icon: 'lib/assets/svg/info_circle.svg', color: kitBannerBlue},
  warning: {icon: 'lib/assets/svg/alert_triangle.svg', color: '#FFF4D6'},
  error: {icon: 'lib/assets/svg/error_circle.svg', color: '#FDECEC'},
}

export function Notice({children, kind = 'warning'}: NoticeProps) {
  const {icon, color} = looks[kind]
  return (
    <View role={kind === 'error' ? 'alert' : undefined} style={[styles.notice, {backgroundColor: color}]}>
      <Picture name={icon} width={24} height={24} />
      <Text style={[bodyTextStyle14(kitNavyText), styles.fill]}>{children}</Text>
    </View>
  )
}

/** The part of a notice that calls the support. */
export const SupportLink = ({text}: {text: string}) => (
  <Text role="link" onPress={() => void callSupport()} style={styles.link}>
    {text}
  </Text>
)

type MethodPanelProps = {
  method: PaymentMethod | undefined
  onChoose: (method: PaymentMethod) => unknown
  title?: string
  /** Where what was chosen can only be seen. */
  isFixed?: boolean
}

/** With what electricity is paid. Accounts of the state's bank and the wallet cannot. */
export const EvPaymentMethod = observer(function EvPaymentMethod({
  method,
  onChoose,
  title = 'Método de pago',
  isFixed = false,
}: MethodPanelProps) {
  const methods = userDataState.current.formasDePago.filter(({kind}) => kind !== 'wallet')
  const hasBankAccount = methods.some(({kind}) => kind === 'bes')
  const choose = async (answer: Promise<PaymentMethod | undefined>) => {
    const chosen = await answer
    if (chosen) await onChoose(chosen)
  }
  const change = () =>
    choose(
      pickPaymentMethod({
        title: 'Métodos de pago',
        chosen: method,
        methods,
        refusalOf: ({kind}) => (kind === 'bes' ? 'No disponible' : undefined),
        notice: hasBankAccount && <Notice>Recuerda que Ambrel no admite métodos de pago de Banco Estado.</Notice>,
      }),
    )
  return (
    <View style={styles.panel}>
      {!!title && <Text style={mediumTextStyle(kitGreyText)}>{title}</Text>}
      {method ? (
        <PaymentMethodTile
          method={method}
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
          <Notice>Recuerda que Orvel Ambrel no admite métodos de pago de Banco Estado.</Notice>
        </>
      )}
    </View>
  )
})

const styles = StyleSheet.create({
  notice: {flexDirection: 'row', alignItems: 'center', columnGap: 12, padding: 14, borderRadius: 12},
  fill: {flex: 1},
  link: {color: kitBlue, textDecorationLine: 'underline'},
  panel: {rowGap: 10},
})
