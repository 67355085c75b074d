import {useEffect} from 'react'
import {StyleSheet, Text, View} from 'react-native'
import {OrvelButton} from '@/design/OrvelButton'
import {kitCardBorder, kitGreyText, kitNavyText} from '@/design/palette'
import {ask} from '@/design/questions'
import {Sheet} from '@/design/Sheet'
import {SheetHeader} from '@/design/SheetHeader'
import {bodyTextStyle14, mediumTextStyle, titleTextStyle20} from '@/design/text'
import {AmplitudService, firebaseGenericTag} from '@/platform/analytics'
import {userDataState} from '@/session/appState'
import type {TransactionType} from '@/values/enumerations'
import {pesos as inPesos} from '@/values/thousands'
import {nameOfBankAccount, shortBankAccount, type TransferBankAccount} from '../bankAccounts/bankAccountsApi'
import {payingAccount} from './payingAccount'

/** A contact with a wallet. */
export type Recipient = {name: string; phone: string}

type Transfer = {
  type: TransactionType
  /** The money comes from the business account. */
  isBusiness?: boolean
  pesos: number
  bankAccount?: TransferBankAccount
  contact?: Recipient
}

/** Shows amount, origin and destination. Returns whether the user confirms the transfer. */
export async function confirmTransferAmount(transfer: Transfer): Promise<boolean> {
  const isConfirmed = await ask<boolean>(
    answer => <TransferConfirmationSheet transfer={transfer} onAnswer={answer} />,
    'sheet',
  ).answered
  if (isConfirmed) firebaseGenericTag('billetera_transferir_confirmar')
  return isConfirmed ?? false
}

const labels: Partial<Record<TransactionType, string>> = {
  tef: 'Monto de la transferencia',
  tefNewContact: 'Monto de la transferencia',
  pay: 'Monto del pago',
  payToPerson: 'Monto del pago',
  withdrawal: 'Monto del retiro',
}

type SheetProps = {transfer: Transfer; onAnswer: (isConfirmed?: boolean) => void}

function TransferConfirmationSheet({transfer, onAnswer}: SheetProps) {
  const {type, isBusiness, pesos, bankAccount, contact} = transfer
  const {nombre, apellido} = userDataState.current.usuario
  const isToBank = type === 'tef' || type === 'tefNewContact' || type === 'withdrawal'
  const from = isToBank
    ? `Cuenta Vista ****${payingAccount(isBusiness)?.cuentaId.slice(-4)}`
    : userDataState.phone && `+${userDataState.phone}`
  const destinationBank = bankAccount?.banco ?? 'Orvel Pay'
  useEffect(() => {
    AmplitudService.logEvent('confirmarMontoOrvelPay', {
      transaccion_tipo: type,
      monto: pesos,
      banco_destino: destinationBank,
    })
    const isTransfer = type === 'tef' || type === 'tefNewContact'
    firebaseGenericTag('billetera_transferir_define_monto', {
      Monto: inPesos(pesos),
      TipoPago: isTransfer ? 'TEF' : 'Orvel Pay',
    })
  }, [type, pesos, destinationBank])
  return (
    <Sheet onClose={onAnswer} hasHandle style={styles.sheet}>
      <SheetHeader title={bankAccount ? 'Confirma tu transferencia' : 'Confirma tu pago'} />
      <Side label="Desde" name={`${nombre} ${apellido}`} lines={from ? [from, 'Orvel Pay'] : ['Orvel Pay']} />
      {!!contact && <Side label="Hacia" name={contact.name} lines={[`+${contact.phone}`, 'Orvel Pay']} />}
      {!!bankAccount && (
        <Side
          label="Hacia"
          name={nameOfBankAccount(bankAccount)}
          lines={[shortBankAccount(bankAccount), bankAccount.banco]}
        />
      )}
      <View style={[styles.row, styles.amount]}>
        <Text style={bodyTextStyle14(kitGreyText)}>{labels[type] ?? 'Monto'}</Text>
        <Text style={titleTextStyle20(kitNavyText)}>{inPesos(pesos)}</Text>
      </View>
      <OrvelButton label="Autorizar" wide onPressed={() => onAnswer(true)} />
    </Sheet>
  )
}

const Side = ({label, name, lines}: {label: string; name: string; lines: string[]}) => (
  <View style={styles.row}>
    <Text style={bodyTextStyle14(kitGreyText)}>{label}</Text>
    <View style={styles.side}>
      <Text style={[mediumTextStyle(kitNavyText), styles.end]}>{name}</Text>
      {lines.map(line => (
        <Text key={line} style={[bodyTextStyle14(kitGreyText), styles.end]}>
          {line}
        </Text>
      ))}
    </View>
  </View>
)

const styles = StyleSheet.create({
  sheet: {padding: 24, rowGap: 16},
  row: {
    flexDirection: 'row',
    justifyContent: 'space-between',
    columnGap: 16,
    paddingBottom: 16,
    borderBottomWidth: 1,
    borderColor: kitCardBorder,
  },
  amount: {alignItems: 'center', borderBottomWidth: 0},
  side: {flex: 1, rowGap: 2},
  end: {textAlign: 'right'},
})
