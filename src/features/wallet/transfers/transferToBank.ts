import {returnToRoute} from '../../../design/navigation'
import {AmplitudService, firebaseGenericTag} from '../../../platform/analytics'
import {log} from '../../../platform/log'
import {stripRutPunctuation} from '../../../values/rut'
import {showOperationFailed, showTransactionFailed} from '../accountStates/failurePages'
import type {TransferBankAccount} from '../bankAccounts/bankAccountsApi'
import {keepBankAccount} from '../bankAccounts/keepBankAccount'
import type {RecipientForm} from '../bankAccounts/RecipientForm'
import type {AgendaContact} from '../contacts/Agenda'
import {withoutPlus} from '../contacts/contactNumbers'
import {keepTransferContact} from '../contacts/keepTransferContact'
import {synchroniseContacts} from '../contacts/openContacts'
import {showReceipt} from '../movements/showReceipt'
import {buildTransferAmountView, type TransferAmount} from '../operations/buildTransferAmountView'
import {sendToBankAccount} from '../operations/sendToBankAccount'
import {returnToWalletHome} from '../WalletStore'
import {contactAccounts} from './ContactAccounts'

type BankTransfer = {
  type: 'tef' | 'tefNewContact'
  account: TransferBankAccount
  /** Under which the account is kept: a phone number, or the RUT of somebody whose number nobody knows. */
  phone: string
  /** Runs once the money is there: what was typed for this transfer serves the next one. */
  keep?: () => Promise<unknown>
  /** Leads to where a transfer begins. */
  startAgain: () => unknown
  /** Leads to the data that the bank did not like. */
  edit: () => unknown
}

type SavedTransfer = {contact: AgendaContact; account: TransferBankAccount; edit: () => unknown}

/** To an account that is kept for a contact. */
export function openTransferToAccount({contact, account, edit}: SavedTransfer): void {
  openAmount({type: 'tef', account, phone: contact.phone, startAgain: () => returnToAccountsOf(contact), edit})
}

/** To an account that the person has just typed for one of their contacts. */
export function openTransferToNewAccount(contact: AgendaContact, {account}: RecipientForm): void {
  const {phone} = contact
  const keep = () => keepBankAccount(account, phone)
  openAmount({type: 'tef', account, phone, keep, startAgain: () => returnToAccountsOf(contact), edit() {}})
}

/** To somebody who was not among the contacts. */
export function openTransferToNewContact(form: RecipientForm): void {
  const {account, phone: typed} = form
  const phone = withoutPlus(typed)
  const key = phone.length >= 11 ? phone : stripRutPunctuation(form.rut)
  openAmount({
    type: 'tefNewContact',
    account,
    phone: key,
    async keep() {
      await keepTransferContact({name: account.alias || account.nombre, key, mail: account.mail})
      await keepBankAccount(account, key)
    },
    startAgain: () => returnToRoute('/orvelpay/transferir/contactos'),
    edit() {},
  })
}

function returnToAccountsOf(contact: AgendaContact) {
  returnToRoute('/orvelpay/transferir/cuentas', {contact})
  void contactAccounts().load(contact.phone)
}

function openAmount(transfer: BankTransfer) {
  const view = buildTransferAmountView({
    type: transfer.type,
    bankAccount: transfer.account,
    isNewAccount: !!transfer.keep,
    onConfirm: amount =>
      send(
        {
          ...transfer,
          edit() {
            view.close()
            transfer.edit()
          },
        },
        amount,
      ),
  })
}

/** The contacts are brought up to date whatever was kept: this may be the first bank account of one of them. */
async function keepRecipient({keep}: BankTransfer) {
  try {
    await keep?.()
  } catch (error) {
    log.error('[insertOrUpdateLocalContactIntoLocalDB] error=> ', error)
  }
  await synchroniseContacts()
}

async function send(transfer: BankTransfer, amount: TransferAmount): Promise<void> {
  const {type, account, phone} = transfer
  const outcome = await sendToBankAccount({type, account, phone, ...amount})
  if (outcome.kind === 'over') return
  if (outcome.kind === 'refused') {
    const {message, wasTakenOn, wayOut} = outcome.refusal
    if (!wasTakenOn) {
      // Its way on leads back to the amount.
      await showTransactionFailed(message, 'Reintentar', type)
      return
    }
    firebaseGenericTag('billetera_transferir_nok')
    const choice = await showOperationFailed({
      title: 'No pudimos realizar la\n transferencia',
      message,
      primaryLabel: 'Ir al inicio',
      secondaryLabel: wayOut && {retry: 'Reintentar', edit: 'Editar contacto'}[wayOut],
    })
    if (choice === 'primary') transfer.startAgain()
    if (choice === 'secondary') await (wayOut === 'retry' ? send(transfer, amount) : transfer.edit())
    return
  }
  firebaseGenericTag('billetera_transferir_ok')
  void keepRecipient(transfer)
  const way = await showReceipt({
    headline: 'Transferencia realizada',
    label: 'Realizar otra transferencia',
    movement: outcome.movement,
    comment: outcome.movement.glosa.comentario,
  })
  if (way === 'other') void AmplitudService.logEvent('realizarOtraTransferencia')
  if (way === 'other' || way === 'back') transfer.startAgain()
  if (way !== 'home') return
  void AmplitudService.logEvent('volverInicioComprobante')
  returnToWalletHome()
}
