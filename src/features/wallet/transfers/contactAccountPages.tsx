import {observer} from 'mobx-react-lite'
import {Keyboard} from 'react-native'
import {OrvelButton} from '@/design/OrvelButton'
import {ask} from '@/design/questions'
import {Screen} from '@/design/Screen'
import {tellUnmade} from '@/network/change'
import {AmplitudService} from '@/platform/analytics'
import {requestPinFromUser} from '@/features/pin'
import type {TransferBankAccount} from '../bankAccounts/bankAccountsApi'
import {changeBankAccount} from '../bankAccounts/changeBankAccount'
import {NewBankContactPage} from '../bankAccounts/NewBankContactPage'
import {RecipientFields} from '../bankAccounts/RecipientFields'
import {RecipientForm} from '../bankAccounts/RecipientForm'
import type {AgendaContact} from '../contacts/Agenda'
import {wallet} from '../WalletStore'
import {openTransferToNewAccount} from './transferToBank'

/** Asks for another bank account of a contact, which is stored after the first transfer to it. */
export function addContactAccount(contact: AgendaContact): void {
  const form = new RecipientForm(wallet().banks, undefined, {keepsRutError: true})
  openForm('Agregar cuenta bancaria', form, () => openTransferToNewAccount(contact, form))
}

export function editContactAccount({phone}: AgendaContact, account: TransferBankAccount): void {
  const form = new RecipientForm(wallet().banks, account)
  const closeForm = openForm('Editar cuenta bancaria', form, async () => {
    if ((await requestPinFromUser()).pinStatus !== 'valid') return
    const answer = await changeBankAccount('editarCuenta', {owner: phone, account: form.account})
    if (answer.kind === 'answer') return closeForm()
    await tellUnmade(answer, {
      message: 'No pudimos guardar los cambios de la cuenta bancaria. Por favor inténtalo más tarde.',
      whether: 'los cambios quedaron guardados',
      next: 'Toca “Continuar” otra vez.',
    })
  })
}

/**
 * Opens two pages, one for the owner of the account and one for its bank and number. Returns a function that closes
 * both.
 */
function openForm(title: string, form: RecipientForm, onComplete: () => unknown): () => void {
  let closeAccount = () => {}
  const openAccount = () => {
    AmplitudService.logEvent('ingresarDatosPersonalesTef')
    const complete = () => {
      Keyboard.dismiss()
      return onComplete()
    }
    const page = ask(
      () => <NewBankContactPage title={title} picks={form.picks} isKnown={!!form.known} onContinue={complete} />,
      'page',
    )
    closeAccount = () => page.close()
  }
  const person = ask(() => <PersonPage title={title} form={form} onContinue={openAccount} />, 'page')
  return () => {
    closeAccount()
    person.close()
  }
}

type PersonPageProps = {title: string; form: RecipientForm; onContinue: () => unknown}

const PersonPage = observer(function PersonPage({title, form, onContinue}: PersonPageProps) {
  return (
    <Screen
      title={title}
      bottom={<OrvelButton label="Continuar" wide onPressed={form.isPersonComplete ? onContinue : null} />}
    >
      <RecipientFields form={form} />
    </Screen>
  )
})
