import {showMessage} from '../../../design/dialogs'
import {generateTransactionId} from '../../../network/transactionId'
import {preauthorizeWalletPayment, type Envelope} from '../../../network/wallet'
import type {PaymentForm} from '../../../session/userData'
import {requestPinAuthorization} from '../../pin'

/** What somebody is about to pay to one company. */
export type DebtToPay = {
  debtId: string
  convenio_id: string
  modality_id: string
  convenio_nombre: string
  alias: string
  identifierValue: string
  /** Pesos, without the fee. */
  monto: number
}

/** In thousandths of the amount; the second one after a promotion. */
export type ServiceFee = {comision_base: number; comision_actual: number}

export type BillPaymentLine = Omit<DebtToPay, 'monto'> & {
  transaccion_id: string
  categoria: string
  monto: number
  monto_sin_comision: number
  monto_comision: number
  monto_descuento_comision: number
  data_billetera?: Envelope
}

type Purchase = {
  debts: DebtToPay[]
  method: PaymentForm
  /** That of the method: the wallet has its own. */
  fee: ServiceFee
  categoryOf: (company: string) => string | undefined
}

/** What the payment engine gets, a line for each debt. An empty list means that nothing is to be paid. */
export async function buildBillPaymentLines({debts, method, fee, categoryOf}: Purchase): Promise<BillPaymentLine[]> {
  if (method.TipoFormaPago === 'bes') return []
  const isWallet = method.TipoFormaPago === 'wallet'
  const pin = isWallet ? await askForPin() : ''
  if (isWallet && !pin) return []
  const lines: BillPaymentLine[] = []
  for (const debt of debts) {
    const data_billetera = pin ? preauthorizeWalletPayment({monto: debt.monto}, pin) : undefined
    // Without its authorisation a line would be paid by nobody.
    if (isWallet && !data_billetera) return []
    lines.push({
      ...debt,
      transaccion_id: generateTransactionId(),
      categoria: categoryOf(debt.convenio_nombre) ?? '',
      ...amountsOf(debt.monto, fee),
      ...(data_billetera && {data_billetera}),
    })
  }
  return lines
}

export function amountsOf(amount: number, {comision_base: base, comision_actual: actual}: ServiceFee) {
  const fee = Math.trunc((base / 1000) * amount)
  const discount = base === actual ? 0 : Math.trunc(((base - actual) / 1000) * amount)
  return {
    monto: amount + fee - discount,
    monto_sin_comision: amount,
    monto_comision: fee,
    monto_descuento_comision: discount,
  }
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
  }
  return ''
}
