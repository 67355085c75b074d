import {observer} from 'mobx-react-lite'
import {useState, type ReactNode} from 'react'
import {Keyboard, StyleSheet, Text, View} from 'react-native'
import {OrvelButton} from '@/design/OrvelButton'
import {kitGreyText, kitNavyText} from '@/design/palette'
import {ask, type Question} from '@/design/questions'
import {Screen} from '@/design/Screen'
import {bodyTextStyle14, subtitleTextStyle} from '@/design/text'
import {TextField} from '@/design/TextField'
import {useBusyGuard} from '@/design/useBusyGuard'
import type {TransactionType} from '@/values/enumerations'
import {BankAccountTile} from '../bankAccounts/BankAccountTile'
import type {TransferBankAccount} from '../bankAccounts/bankAccountsApi'
import {wordsWith} from '@/values/inputChecks'
import {AmountEntry} from './AmountEntry'
import {confirmTransferAmount, type Recipient} from './confirmTransferAmount'
import {payingAccount} from './payingAccount'
import {complaintAboutTransfer} from './transferLimits'

export type TransferAmount = {pesos: number; comment: string}

type TransferAmountOptions = {
  type: TransactionType
  /** The money comes from the business account. */
  isBusiness?: boolean
  title?: string
  buttonLabel?: string
  /** The destination: either this or `contact`. */
  bankAccount?: TransferBankAccount
  /** The first transfer to a bank account has a limit of its own. */
  isNewAccount?: boolean
  /** A contact with a wallet. */
  contact?: Recipient
  /** Shown above the message. */
  contactTile?: ReactNode
  /** Called after the user has confirmed. The page stays open until the caller closes it. */
  onConfirm: (amount: TransferAmount) => unknown
}

/** Asks for the amount of a transfer, and to confirm its destination. */
export const buildTransferAmountView = (options: TransferAmountOptions): Question<void> =>
  ask(() => <TransferAmountView {...options} />, 'page')

const allowedInMessage = wordsWith('.,;()¿?¡!')

const TransferAmountView = observer(function TransferAmountView({
  type,
  isBusiness,
  title = '¿Cuánto quieres transferir?',
  buttonLabel = 'Transferir',
  bankAccount,
  isNewAccount,
  contact,
  contactTile,
  onConfirm,
}: TransferAmountOptions) {
  const [pesos, setPesos] = useState(0)
  const [comment, setComment] = useState('')
  const complaint = pesos
    ? complaintAboutTransfer(pesos, type, {isBusiness, isToWallet: !!contact, isNew: isNewAccount})
    : ''
  const isValid = !!pesos && !complaint
  const goOn = useBusyGuard(async () => {
    Keyboard.dismiss()
    if (await confirmTransferAmount({type, isBusiness, pesos, bankAccount, contact})) await onConfirm({pesos, comment})
  })
  return (
    <Screen
      title={title}
      bottom={<OrvelButton label={buttonLabel} wide onPressed={isValid ? goOn : null} />}
      contentStyle={styles.content}
    >
      <AmountEntry
        account={payingAccount(isBusiness)}
        pesos={pesos}
        onChange={setPesos}
        digits={contact ? 6 : 7}
        complaint={complaint}
      />
      {!!contact && (
        <Destination title="Cuenta de contacto">
          {contactTile ?? <Text style={subtitleTextStyle({color: kitNavyText})}>{contact.name}</Text>}
        </Destination>
      )}
      {!!bankAccount && (
        <Destination title="Cuenta bancaria">
          <BankAccountTile account={bankAccount} />
        </Destination>
      )}
      {type !== 'withdrawal' && (
        <TextField
          label="Mensaje (opcional)"
          value={comment}
          onChange={setComment}
          maxLength={50}
          allowed={allowedInMessage}
          submitKey="done"
        />
      )}
    </Screen>
  )
})

const Destination = ({title, children}: {title: string; children: ReactNode}) => (
  <View style={styles.destination}>
    <Text style={bodyTextStyle14(kitGreyText)}>{title}</Text>
    {children}
  </View>
)

const styles = StyleSheet.create({
  content: {rowGap: 24},
  destination: {rowGap: 10},
})
