import {returnToRoute} from '@/design/navigation'
import {stripRutPunctuation} from '@/values/rut'
import type {TransferBankAccount} from '../bankAccounts/bankAccountsApi'
import {bankAccountsOf} from '../bankAccounts/bankAccountsOf'
import type {RecipientForm} from '../bankAccounts/RecipientForm'
import type {AgendaContact} from '../contacts/Agenda'
import {openBankTransfer} from '../operations/openBankTransfer'

type SavedTransfer = {contact: AgendaContact; account: TransferBankAccount; edit: () => unknown}

/** Opens a transfer to a stored account of a contact. */
export function openTransferToAccount({contact, account, edit}: SavedTransfer): void {
  openBankTransfer({type: 'tef', account, phone: contact.phone, startAgain: () => returnToAccountsOf(contact), edit})
}

/** Opens a transfer to a new account of a contact, which is stored after the transfer. */
export function openTransferToNewAccount(contact: AgendaContact, {account}: RecipientForm): void {
  const {phone} = contact
  const startAgain = () => returnToAccountsOf(contact)
  openBankTransfer({type: 'tef', account, phone, newAccount: {account, owner: phone}, startAgain, edit() {}})
}

/** Opens a transfer to a new contact, who is stored after the transfer. */
export function openTransferToNewContact(form: RecipientForm): void {
  const {account, knownPhone: phone} = form
  openBankTransfer({
    type: 'tefNewContact',
    account,
    phone,
    // Contacts without a phone number are stored under their RUT.
    newAccount: {account, owner: phone || stripRutPunctuation(form.rut), isOfNewContact: true},
    startAgain: () => returnToRoute('/orvelpay/transferir/contactos'),
    edit() {},
  })
}

function returnToAccountsOf(contact: AgendaContact) {
  returnToRoute('/orvelpay/transferir/cuentas', {contact})
  void bankAccountsOf(contact.phone).load()
}
