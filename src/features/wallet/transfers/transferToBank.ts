import {returnToRoute} from '@/design/navigation'
import {stripRutPunctuation} from '@/values/rut'
import type {TransferBankAccount} from '../bankAccounts/bankAccountsApi'
import {keepBankAccount} from '../bankAccounts/changeBankAccount'
import type {RecipientForm} from '../bankAccounts/RecipientForm'
import type {AgendaContact} from '../contacts/Agenda'
import {keepTransferContact} from '../contacts/keepTransferContact'
import {openBankTransfer} from '../operations/openBankTransfer'
import {contactAccounts} from './ContactAccounts'

type SavedTransfer = {contact: AgendaContact; account: TransferBankAccount; edit: () => unknown}

/** Opens a transfer to a stored account of a contact. */
export function openTransferToAccount({contact, account, edit}: SavedTransfer): void {
  openBankTransfer({type: 'tef', account, phone: contact.phone, startAgain: () => returnToAccountsOf(contact), edit})
}

/** Opens a transfer to a new account of a contact, which is stored after the transfer. */
export function openTransferToNewAccount(contact: AgendaContact, {account}: RecipientForm): void {
  const {phone} = contact
  const keep = () => keepBankAccount({account, phone, list: contactAccounts()})
  openBankTransfer({type: 'tef', account, phone, keep, startAgain: () => returnToAccountsOf(contact), edit() {}})
}

/** Opens a transfer to a new contact, who is stored after the transfer. */
export function openTransferToNewContact(form: RecipientForm): void {
  const {account, knownPhone: phone} = form
  // Contacts without a phone number are stored under their RUT.
  const key = phone || stripRutPunctuation(form.rut)
  openBankTransfer({
    type: 'tefNewContact',
    account,
    phone,
    async keep() {
      await keepTransferContact({name: account.alias || account.nombre, key, mail: account.mail})
      await keepBankAccount({account, phone: key})
    },
    startAgain: () => returnToRoute('/orvelpay/transferir/contactos'),
    edit() {},
  })
}

function returnToAccountsOf(contact: AgendaContact) {
  returnToRoute('/orvelpay/transferir/cuentas', {contact})
  void contactAccounts().load(contact.phone)
}
