import {openRoute, returnToRoute} from '../../../../design/navigation'
import {AmplitudService, firebaseGenericTag} from '../../../../platform/analytics'
import {log} from '../../../../platform/log'
import {showOperationFailed, showTransactionFailed} from '../../accountStates/failurePages'
import type {TransferBankAccount} from '../../bankAccounts/bankAccountsApi'
import {keepBankAccount} from '../../bankAccounts/keepBankAccount'
import {showReceipt} from '../../movements/showReceipt'
import {buildTransferAmountView, type TransferAmount} from '../../operations/buildTransferAmountView'
import {sendToBankAccount} from '../../operations/sendToBankAccount'
import {logWalletView} from '../../walletEvents'
import {returnToWalletHome, wallet} from '../../WalletStore'
import {loadOwnBankAccounts, ownPhone} from './ownAccounts'

type Withdrawal = {
  account: TransferBankAccount
  /** It was typed for this withdrawal; once the money is there it is kept for the next. */
  isNew?: boolean
}

export function openBankForm(): void {
  void AmplitudService.logEvent('agregarCuentaRetiroTef')
  openRoute('/orvelpay/retiro/banco/nueva')
}

/** From over the list of the accounts that are there already. */
export function addToList(): void {
  openBankForm()
  logWalletView(138, 'agregarCuentaRetiro', 'Agregar Cuenta Retiro')
}

/** Asks how much is to go to this account, and sends it. */
export function openWithdrawalAmount(withdrawal: Withdrawal): void {
  const view = buildTransferAmountView({
    type: 'withdrawal',
    title: '¿Cuánto quieres retirar?',
    buttonLabel: 'Retirar',
    bankAccount: withdrawal.account,
    isNewAccount: withdrawal.isNew,
    onConfirm: amount => send(withdrawal, amount, view.close),
  })
}

async function send(withdrawal: Withdrawal, amount: TransferAmount, closeAmount: () => void): Promise<void> {
  const {account, isNew = false} = withdrawal
  const outcome = await sendToBankAccount({type: 'withdrawal', account, phone: ownPhone(), ...amount})
  if (outcome.kind === 'over') return
  if (outcome.kind === 'refused') {
    const {message, wasTakenOn, wayOut} = outcome.refusal
    if (!wasTakenOn) {
      // Its way on leads back to the amount.
      await showTransactionFailed(message, 'Reintentar', 'withdrawal')
      return
    }
    firebaseGenericTag('billetera_retirar_nok')
    const canHelp = wayOut === 'retry' || isNew
    const choice = await showOperationFailed({
      title: 'No pudimos realizar la\n transferencia',
      message,
      primaryLabel: 'Ir al inicio',
      secondaryLabel: canHelp && wayOut ? {retry: 'Reintentar', edit: 'Editar datos bancarios'}[wayOut] : undefined,
    })
    if (choice === 'primary') return startAgain()
    if (choice !== 'secondary') return undefined
    return wayOut === 'retry' ? send(withdrawal, amount, closeAmount) : closeAmount()
  }
  firebaseGenericTag('billetera_retirar_ok')
  // The receipt does not wait for this; the list of accounts does.
  const kept = (isNew ? keepBankAccount(account, ownPhone()) : Promise.resolve()).catch(error =>
    log.error('[addBankAsyncForWithdrawal] error=> ', error),
  )
  const way = await showReceipt({
    headline: 'Retiro realizado',
    label: 'Realizar otro retiro',
    movement: outcome.movement,
  })
  if (way === 'home') {
    if (wallet().account.tipoCuenta === 'natural') void AmplitudService.logEvent('volverInicioComprobante')
    void kept.then(loadOwnBankAccounts)
    return returnToWalletHome()
  }
  if (way === 'other') void AmplitudService.logEvent('realizarOtroRetiroTef')
  return startAgain(kept)
}

function startAgain(kept: Promise<unknown> = Promise.resolve()) {
  returnToRoute('/orvelpay/retiro/banco')
  void kept.then(loadOwnBankAccounts)
}
