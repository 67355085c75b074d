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

/** To an account that is kept for a contact. */
export function openTransferToAccount({contact, account, edit}: SavedTransfer): void {
  openBankTransfer({type: 'tef', account, phone: contact.phone, startAgain: () => returnToAccountsOf(contact), edit})
}

/** To an account that the person has just typed for one of their contacts. */
export function openTransferToNewAccount(contact: AgendaContact, {account}: RecipientForm): void {
  const {phone} = contact
  const keep = () => keepBankAccount({account, phone, list: contactAccounts()})
  openBankTransfer({type: 'tef', account, phone, keep, startAgain: () => returnToAccountsOf(contact), edit() {}})
}

/** To somebody who was not among the contacts. */
export function openTransferToNewContact(form: RecipientForm): void {
  const {account, knownPhone: phone} = form
  // Their RUT stands for a number that nobody knows.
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
