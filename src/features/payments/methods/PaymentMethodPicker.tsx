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
import {fetchPaymentMethods} from '@/session/paymentMethods/fetchPaymentMethods'
import {isCard, walletMethod, type Payee, type PaymentMethod} from '@/session/paymentMethods/paymentMethods'
import {WalletMethodTile} from '../checkout/WalletMethodTile'
import {enrolCard} from '../enrolment/enrol'
import {AddPaymentMethodTile} from './AddPaymentMethodTile'
import {PaymentMethodTile} from './PaymentMethodTile'
import {refusalOf} from './refusalOf'

export type PickerOptions = {
  /** The current choice. */
  chosen?: PaymentMethod
  title?: string
  /** Returns the methods to choose from; by default all of the user's. Called at each render. */
  methods?: () => PaymentMethod[]
  /** Methods that the payee does not accept can't be chosen. */
  payee?: Payee
  /** The amount to pay. With it the wallet shows its balance. */
  pesos?: number
  /** Heading above the cards. */
  cardsTitle?: string
  /** Label of the tile that adds a card. */
  addLabel?: string
  /** Replaces the hidden digits. */
  mask?: string
  /** Returns a picture by brand, for example. */
  pictureOf?: (method: PaymentMethod) => string
  /** Methods that are not enrolled, such as paying at the till. */
  others?: PaymentMethod[]
  /** Shown below the cards. */
  notice?: ReactNode
  /** Adds a method and returns it as the choice; by default enrols a card. */
  addMethod?: () => Promise<PaymentMethod | undefined>
}

/** Lets the user choose a payment method or add a card. Returns `undefined` when they close the sheet. */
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
  // Cards may have been added or removed on another phone.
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
