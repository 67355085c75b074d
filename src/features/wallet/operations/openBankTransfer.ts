import {AmplitudService, firebaseGenericTag} from '@/platform/analytics'
import {log} from '@/platform/log'
import {stripRutPunctuation} from '@/values/rut'
import {showOperationFailed, showTransactionFailed} from '../accountStates/failurePages'
import type {TransferBankAccount} from '../bankAccounts/bankAccountsApi'
import {synchroniseContacts} from '../contacts/openContacts'
import {showReceipt} from '../movements/showReceipt'
import {returnToWalletHome, wallet} from '../WalletStore'
import {buildTransferAmountView, type TransferAmount} from './buildTransferAmountView'
import {executeWalletOutflow} from './executeWalletOutflow'

type BankTransfer = {
  /** A withdrawal goes to an account of the person's own. */
  type: 'tef' | 'tefNewContact' | 'withdrawal'
  account: TransferBankAccount
  /** The recipient's; empty when nobody knows it. */
  phone: string
  /** Runs once the money is there: what was typed for this transfer serves the next one. */
  keep?: () => Promise<unknown>
  /** Leads to where a transfer begins. */
  startAgain: () => unknown
  /** Leads from the amount to the data that the bank did not like, where they can be changed. */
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

/** Asks how much is to go to a bank account, and sends it. */
export function openBankTransfer(transfer: BankTransfer, texts?: {title: string; buttonLabel: string}): void {
  const {type, account, keep, edit} = transfer
  const closeAndEdit = () => {
    view.close()
    return edit?.()
  }
  const view = buildTransferAmountView({
    type,
    ...texts,
    bankAccount: account,
    isNewAccount: !!keep,
    onConfirm: amount => send({...transfer, edit: edit && closeAndEdit}, amount),
  })
}

async function send(transfer: BankTransfer, amount: TransferAmount): Promise<void> {
  const {type, startAgain, edit} = transfer
  const words = wordsOf(transfer)
  const outcome = await order(transfer, amount)
  if (outcome.kind === 'over') return
  if (outcome.kind === 'refused') {
    const {message, wasTakenOn, wayOut} = outcome.refusal
    if (!wasTakenOn) {
      // Its way on leads back to the amount.
      await showTransactionFailed(message, 'Reintentar', type)
      return
    }
    firebaseGenericTag(`billetera_${words.event}_nok`)
    const goOn = wayOut && {retry: () => send(transfer, amount), edit}[wayOut]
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
  void keepRecipient(transfer)
  const way = await showReceipt({
    headline: words.done,
    label: words.again,
    movement: outcome.movement,
    comment: outcome.movement.glosa.comentario,
  })
  if (way === 'other') AmplitudService.logEvent(words.againEvent)
  if (way === 'other' || way === 'back') startAgain()
  if (way !== 'home') return
  if (wallet().account.tipoCuenta === 'natural') AmplitudService.logEvent('volverInicioComprobante')
  returnToWalletHome()
}

/** From the chosen account of the wallet. */
const order = ({type, account, phone}: BankTransfer, {pesos, comment}: TransferAmount) =>
  executeWalletOutflow({
    type,
    operation: 'gateway_egresoscca_crear',
    what: `${wallet().account.cuentaId}:${account.idBanco}:${account.numeroCuenta}`,
    pesos,
    bank: account.banco,
    data: {
      contactoId: phone,
      cuentaId: wallet().account.cuentaId,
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

async function keepRecipient({type, keep}: BankTransfer) {
  try {
    await keep?.()
  } catch (error) {
    log.error('[insertOrUpdateLocalContactIntoLocalDB] error=> ', error)
  }
  // Whatever was kept: this may be the first bank account of a contact.
  if (type !== 'withdrawal') await synchroniseContacts()
}
