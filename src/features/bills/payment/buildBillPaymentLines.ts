import {showMessage} from '../../../design/dialogs'
import {closeRoute} from '../../../design/navigation'
import {preauthorizeWalletPayment, type Envelope} from '../../../network/wallet'
import type {PaymentMethod} from '../../../session/payments/paymentMethods'
import {requestPinAuthorization} from '../../pin'
import type {ServiceFee} from '../billRecords'
import {bills} from '../BillsStore'
import type {UserAccount} from '../UserAccount'
import {amountsOf} from './amountsOf'

export type BillPaymentLine = ReturnType<typeof amountsOf> & {
  debtId: string
  convenio_id: string
  modality_id: string
  convenio_nombre: string
  categoria: string
  alias: string
  identifierValue: string
  data_billetera?: Envelope
}

/** What the payment engine gets, a line for each account. An empty list means that nothing is to be paid. */
export async function buildBillPaymentLines(
  accounts: UserAccount[],
  {kind: type}: PaymentMethod,
  fee: ServiceFee,
): Promise<BillPaymentLine[]> {
  if (type === 'bes') return []
  const isWallet = type === 'wallet'
  const pin = isWallet ? await askForPin() : ''
  if (isWallet && !pin) return []
  const lines: BillPaymentLine[] = []
  for (const account of accounts) {
    const data_billetera = pin ? preauthorizeWalletPayment({monto: account.monto}, pin) : undefined
    // Without its authorisation a line would be paid by nobody.
    if (isWallet && !data_billetera) return []
    lines.push({
      debtId: account.selectedDebt?.debtId ?? '',
      convenio_id: account.agreementId,
      modality_id: account.modalityId,
      convenio_nombre: account.accountName,
      categoria: bills().companyOf(account)?.category ?? '',
      alias: account.alias,
      identifierValue: account.identifierValue,
      ...amountsOf(account.monto, fee),
      ...(data_billetera && {data_billetera}),
    })
  }
  return lines
}

async function askForPin(): Promise<string> {
  const {pinStatus, pin} = await requestPinAuthorization()
  if (pinStatus === 'valid') return pin
  if (pinStatus !== 'cancel') {
    await showMessage({
      title: '¡No hemos podido hacer tu pago!',
      message: 'Para hacerlo tienes que recuperar tu cuenta Orvel Pay o cambiar tu método de pago.',
      primaryLabel: 'Entendido',
    })
    closeRoute()
  }
  return ''
}
