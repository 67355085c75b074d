import {StyleSheet, Text, View} from 'react-native'
import {showConfirm} from '@/design/dialogs'
import {kitBlue, kitCardBorder, kitErrorRed} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {ask} from '@/design/questions'
import {Sheet} from '@/design/Sheet'
import {SheetHeader} from '@/design/SheetHeader'
import {Tap} from '@/design/Tap'
import {bodyTextStyle16} from '@/design/text'
import {tellUnmade} from '@/network/change'
import {requestPinFromUser} from '@/features/pin'
import {synchroniseContacts} from '../contacts/openContacts'
import {nameOfBankAccount, type TransferBankAccount} from './bankAccountsApi'
import {changeBankAccount} from './changeBankAccount'

type Options = {
  account: TransferBankAccount
  /** The key under which the account is stored: a phone number or a RUT. */
  owner: string
  /** The user's own accounts can be deleted, but not edited. */
  isOwn?: boolean
}

/**
 * Shows the options for a stored bank account. Deletes the account if the user wants that. Returns "edit" when the
 * caller has to open the form.
 */
export async function openBankAccountOptions({account, owner, isOwn}: Options): Promise<'edit' | undefined> {
  const choice = await ask<'edit' | 'delete'>(
    answer => <BankAccountOptionsSheet name={nameOfBankAccount(account)} isOwn={isOwn} onAnswer={answer} />,
    'sheet',
  ).answered
  if (choice !== 'delete') return choice
  const confirmation = await showConfirm({
    title: isOwn
      ? `¿Seguro que quieres eliminar tu cuenta ${account.banco}?`
      : `¿Quieres eliminar la cuenta de ${account.banco} de tu contacto?`,
    primaryLabel: 'Eliminar cuenta bancaria',
    secondaryLabel: 'Cancelar',
  })
  if (confirmation !== 'primary') return undefined
  if ((await requestPinFromUser()).pinStatus !== 'valid') return undefined
  const answer = await changeBankAccount('borrarCuenta', {owner, account})
  if (answer.kind !== 'answer') {
    await tellUnmade(answer, {
      message: 'No pudimos eliminar la cuenta bancaria. Por favor inténtalo más tarde.',
      whether: 'la cuenta bancaria se eliminó',
      next: 'Actualiza la lista.',
    })
  } else if (!isOwn) {
    // It may have been the contact's only bank account, which the contacts still show.
    void synchroniseContacts()
  }
  return undefined
}

type SheetProps = {name: string; isOwn?: boolean; onAnswer: (choice?: 'edit' | 'delete') => void}

const BankAccountOptionsSheet = ({name, isOwn, onAnswer}: SheetProps) => (
  <Sheet onClose={onAnswer} hasHandle style={styles.sheet}>
    <SheetHeader title={name} />
    <View style={styles.options}>
      {!isOwn && (
        <Tap onPress={() => onAnswer('edit')} reach={0} style={[styles.option, styles.divided]}>
          <Picture name="lib/assets/edit_icon.png" width={24} height={24} color={kitBlue} />
          <Text style={bodyTextStyle16(kitBlue)}>Editar cuenta bancaria</Text>
        </Tap>
      )}
      <Tap onPress={() => onAnswer('delete')} reach={0} style={styles.option}>
        <Picture name="lib/assets/trash_icon.png" width={24} height={24} />
        <Text style={bodyTextStyle16(kitErrorRed)}>Eliminar cuenta bancaria</Text>
      </Tap>
    </View>
  </Sheet>
)

const styles = StyleSheet.create({
  sheet: {padding: 24, paddingTop: 16},
  options: {marginTop: 12},
  option: {minHeight: 60, flexDirection: 'row', alignItems: 'center', columnGap: 12},
  divided: {borderBottomWidth: 1, borderColor: kitCardBorder},
})
