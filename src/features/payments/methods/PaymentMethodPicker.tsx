import {observer} from 'mobx-react-lite'
import {Fragment, type ReactNode} from 'react'
import {StyleSheet, Text} from 'react-native'
import {ChoiceGroup} from '@/design/controls/ChoiceGroup'
import {useFresh} from '@/design/loading/useLoadable'
import {Notice} from '@/design/notices/Notice'
import {kitNavyText} from '@/design/palette'
import {ask} from '@/design/questions'
import {Sheet} from '@/design/Sheet'
import {SheetHeader} from '@/design/SheetHeader'
import {textStyleMedium} from '@/design/text'
import {userDataState} from '@/session/appState'
import {fetchPaymentMethods} from '@/session/payments/fetchPaymentMethods'
import {isCard, walletMethod, type Payee, type PaymentMethod} from '@/session/payments/paymentMethods'
import {WalletMethodTile} from '../checkout/WalletMethodTile'
import {enrolCard} from '../enrolment/enrol'
import {AddPaymentMethodTile} from './AddPaymentMethodTile'
import {PaymentMethodTile} from './PaymentMethodTile'
import {refusalOf} from './refusalOf'

export type PickerOptions = {
  /** What is chosen now. */
  chosen?: PaymentMethod
  title?: string
  /** All of the person's when left out. Asked again while the sheet is open. */
  methods?: () => PaymentMethod[]
  /** Who gets the money: what they don't take can't be chosen. */
  payee?: Payee
  /** Shows the wallet's balance beside this amount. */
  pesos?: number
  /** Over the cards. */
  cardsTitle?: string
  /** What adds another one. */
  addLabel?: string
  /** Stands for the digits that nobody sees. */
  mask?: string
  /** For who tells cards by their brand. */
  pictureOf?: (method: PaymentMethod) => string
  /** Ways that are not enrolled, like paying at the till. */
  others?: PaymentMethod[]
  /** Under the cards. */
  notice?: ReactNode
  /** What "Agregar nueva tarjeta" does; it enrols a card when left out. What it gives is the answer. */
  addMethod?: () => Promise<PaymentMethod | undefined>
}

/** Lets the person choose with what to pay, or add a card and pay with that. Nothing when the sheet was closed. */
export async function pickPaymentMethod(options: PickerOptions = {}): Promise<PaymentMethod | undefined> {
  const {addMethod = enrolCard} = options
  const answer = await ask<PaymentMethod | 'new'>(
    choose => <PaymentMethodPicker {...options} onPick={choose} />,
    'sheet',
  ).answered
  return answer === 'new' ? addMethod() : answer
}

type PaymentMethodPickerProps = PickerOptions & {onPick: (answer?: PaymentMethod | 'new') => void}

const PaymentMethodPicker = observer(function PaymentMethodPicker({
  chosen,
  title = 'Tus métodos de pago',
  methods: listMethods,
  payee,
  pesos,
  cardsTitle = 'Tus tarjetas',
  addLabel,
  mask,
  pictureOf,
  others = [],
  notice,
  onPick,
}: PaymentMethodPickerProps) {
  // A card may have been added on another phone, or taken away.
  useFresh(fetchPaymentMethods)
  const methods = listMethods?.() ?? userDataState.current.formasDePago
  const wallet = walletMethod(methods)
  const cards = methods.filter(isCard)
  const isChosen = (method: PaymentMethod) => method.code === chosen?.code
  const tile = (method: PaymentMethod) => {
    const refusal = refusalOf(method, payee)
    return (
      <Fragment key={method.code}>
        <PaymentMethodTile
          method={method}
          isChosen={isChosen(method)}
          refusal={refusal}
          picture={pictureOf?.(method)}
          mask={mask}
          onPress={() => onPick(method)}
        />
        {/* A partner's till says only now what it takes. */}
        {typeof payee === 'object' && isChosen(method) && !!refusal && (
          <Notice kind="warning">No es posible continuar con el método de pago seleccionado.</Notice>
        )}
      </Fragment>
    )
  }
  return (
    <Sheet onClose={onPick} radius={18} style={styles.sheet}>
      <SheetHeader title={title} />
      {!!wallet && (
        <Group title="Orvel Pay">
          <WalletMethodTile
            method={wallet}
            payee={payee}
            isChosen={isChosen(wallet)}
            onPress={() => onPick(wallet)}
            pesos={pesos}
          />
        </Group>
      )}
      <Group title={cardsTitle}>
        {cards.map(tile)}
        {notice}
        <AddPaymentMethodTile label={addLabel} onPress={() => onPick('new')} />
      </Group>
      {others.length > 0 && <Group title="Otros">{others.map(tile)}</Group>}
    </Sheet>
  )
})

const Group = ({title, children}: {title: string; children: ReactNode}) => (
  <ChoiceGroup label={title} style={styles.group}>
    <Text style={textStyleMedium({color: kitNavyText})}>{title}</Text>
    {children}
  </ChoiceGroup>
)

const styles = StyleSheet.create({
  sheet: {paddingHorizontal: 24, paddingTop: 20, paddingBottom: 30, rowGap: 20},
  group: {rowGap: 10},
})
