import {AmplitudService, firebaseGenericTag} from '@/platform/analytics'
import {stripRutPunctuation} from '@/values/rut'
import {showOperationFailed, showTransactionFailed} from '../accountStates/failurePages'
import type {TransferBankAccount} from '../bankAccounts/bankAccountsApi'
import {synchroniseContacts} from '../contacts/openContacts'
import {showReceipt} from '../movements/showReceipt'
import {returnToWalletHome} from '../WalletStore'
import {buildTransferAmountView, type TransferAmount} from './buildTransferAmountView'
import {executeWalletOutflow, type OutflowOutcome} from './executeWalletOutflow'
import {needPayingAccount} from './payingAccount'
import type {NewAccount} from './storeNewAccount'

type BankTransfer = {
  /** "withdrawal" goes to the user's own bank account. */
  type: 'tef' | 'tefNewContact' | 'withdrawal'
  /** The money comes from the business account. */
  isBusiness?: boolean
  account: TransferBankAccount
  /** The recipient's phone number, or an empty text when it is unknown. */
  phone: string
  /** Set if the user has just typed the account, which is stored after the transfer. */
  newAccount?: NewAccount
  /** Returns to the page on which a transfer begins. */
  startAgain: () => unknown
  /** Opens the account's data after the bank has rejected them. */
  edit?: () => unknown
}

const toOthers = {
  event: 'transferir',
  edit: 'Editar contacto',
  done: 'Transferencia realizada',
  again: 'Realizar otra transferencia',
  againEvent: 'realizarOtraTransferencia',
}
const toOneself = {
  event: 'retirar',
  edit: 'Editar datos bancarios',
  done: 'Retiro realizado',
  again: 'Realizar otro retiro',
  againEvent: 'realizarOtroRetiroTef',
}
const wordsOf = ({type}: BankTransfer) => (type === 'withdrawal' ? toOneself : toOthers)

/** Asks for the amount, and transfers it to a bank account. */
export function openBankTransfer(transfer: BankTransfer, texts?: {title: string; buttonLabel: string}): void {
  const {type, isBusiness, account, newAccount, edit} = transfer
  const closeAndEdit = () => {
    view.close()
    return edit?.()
  }
  const view = buildTransferAmountView({
    type,
    isBusiness,
    ...texts,
    bankAccount: account,
    isNewAccount: !!newAccount,
    onConfirm: amount => send({...transfer, edit: edit && closeAndEdit}, amount, () => view.close()),
  })
}

async function send(transfer: BankTransfer, amount: TransferAmount, closeAmount: () => void): Promise<void> {
  const {type, startAgain, edit} = transfer
  const words = wordsOf(transfer)
  const outcome = await order(transfer, amount)
  if (outcome.kind === 'over') return
  if (outcome.kind === 'refused') {
    const {message, wasTakenOn, wayOut} = outcome.refusal
    if (!wasTakenOn) {
      // "Reintentar" closes the message and returns to the page with the amount, which is still open below.
      await showTransactionFailed(message, 'Reintentar', type)
      return
    }
    firebaseGenericTag(`billetera_${words.event}_nok`)
    const goOn = wayOut && {retry: () => send(transfer, amount, closeAmount), edit}[wayOut]
    const choice = await showOperationFailed({
      title: 'No pudimos realizar la\n transferencia',
      message,
      primaryLabel: 'Ir al inicio',
      secondaryLabel: goOn && {retry: 'Reintentar', edit: words.edit}[wayOut],
    })
    if (choice === 'primary') startAgain()
    if (choice === 'secondary') await goOn?.()
    return
  }
  firebaseGenericTag(`billetera_${words.event}_ok`)
  if (transfer.type !== 'withdrawal') void synchroniseContacts()
  const way = await showReceipt({
    headline: words.done,
    label: words.again,
    movement: outcome.movement,
    comment: outcome.movement.glosa.comentario,
  })
  // It may lie under the page of a link, where the user could transfer the same amount again.
  closeAmount()
  if (way === 'other') AmplitudService.logEvent(words.againEvent)
  if (way === 'other' || way === 'back') startAgain()
  if (way !== 'home') return
  if (!transfer.isBusiness) AmplitudService.logEvent('volverInicioComprobante')
  returnToWalletHome()
}

async function order(
  {type, isBusiness, account, newAccount, phone}: BankTransfer,
  {pesos, comment}: TransferAmount,
): Promise<OutflowOutcome> {
  const {cuentaId} = (await needPayingAccount(isBusiness)) ?? {}
  if (!cuentaId) return {kind: 'over'}
  return executeWalletOutflow({
    type,
    operation: 'gateway_egresoscca_crear',
    what: `${cuentaId}:${account.idBanco}:${account.numeroCuenta}`,
    pesos,
    bank: account.banco,
    newAccount,
    data: {
      contactoId: phone,
      cuentaId,
      localOExterior: 'L',
      ccaCuenta: account.numeroCuenta,
      ccaBanco: account.idBanco,
      ccaNombreBanco: account.banco,
      ccaEmail: account.mail,
      ccaUsuarioNombre: account.nombre,
      comentario: comment,
      ccaCuentaTipo: account.tipoCuentaId,
      ccaRut: stripRutPunctuation(account.rut),
      tipoAutorizador: 'PERSONAS',
      esCuentaPersonal: type === 'withdrawal',
    },
  })
}
