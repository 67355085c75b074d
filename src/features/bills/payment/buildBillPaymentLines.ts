/*
 * Turns the accounts to be paid into the entries of one payment order. It first checks that the
 * method can pay bills, then has the amounts authorised, and last joins account data, amounts with
 * the fee and the envelope, if there is one. Amounts, envelopes and entries keep the order of
 * `accounts`, because the index alone links them.
 */
import {closeRoute} from '@/design/navigation'
import type {Envelope} from '@/network/wallet'
import {canPay, type PaymentMethod} from '@/session/paymentMethods/paymentMethods'
import {authoriseEach, tellWalletIsClosed} from '@/features/payments'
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

/**
 * Builds the order's entries, one for each account. Returns an empty list when nothing can be paid, for example without
 * the PIN.
 */
export async function buildBillPaymentLines(
  accounts: UserAccount[],
  method: PaymentMethod,
  fee: ServiceFee,
): Promise<BillPaymentLine[]> {
  if (!canPay('bills', method)) return []
  const amounts = accounts.map(({monto}) => monto)
  const envelopes = await authoriseEach(method, amounts, {tellClosed})
  // Only a missing list stops the payment. An empty one is truthy, so a method without envelopes
  // passes, and its entries lack `data_billetera`.
  if (!envelopes) return []
  return accounts.map((account, index) => ({
    debtId: account.selectedDebt?.debtId ?? '',
    convenio_id: account.agreementId,
    modality_id: account.modalityId,
    convenio_nombre: account.accountName,
    categoria: bills().companyOf(account)?.category ?? '',
    alias: account.alias,
    identifierValue: account.identifierValue,
    ...amountsOf(account.monto, fee),
    ...(envelopes[index] && {data_billetera: envelopes[index]}),
  }))
}

async function tellClosed() {
  await tellWalletIsClosed()
  closeRoute()
}
