/*
 * Page with the form for a recipient's bank account, used both to add one and to change a stored
 * one. The caller owns the picks and decides what follows; the page only enables its button while
 * picks.formValid holds. For a stored account the number is locked, and the notice about the first
 * transfer is left out.
 */
import {observer} from 'mobx-react-lite'
import {StyleSheet} from 'react-native'
import {Heading} from '@/design/Heading'
import {OrvelButton} from '@/design/OrvelButton'
import {Screen} from '@/design/Screen'
import {AmplitudService} from '@/platform/analytics'
import {BankAccountFields} from './BankAccountFields'
import type {BankAccountPicks} from './BankAccountPicks'
import {FirstTransferNotice} from './FirstTransferNotice'

type NewBankContactPageProps = {
  picks: BankAccountPicks
  onContinue: () => unknown
  title?: string
  /** The account is already stored, and the user changes it. */
  isKnown?: boolean
}

/** Asks for the bank account of a recipient. */
export const NewBankContactPage = observer(function NewBankContactPage({
  picks,
  onContinue,
  title = 'Agregar nuevo contacto',
  isKnown,
}: NewBankContactPageProps) {
  // Logs the event only for a new account, and returns the caller's result so that a promise isn't
  // lost.
  const goOn = () => {
    if (!isKnown) AmplitudService.logEvent('ingresarDatosBancariosTef')
    return onContinue()
  }
  return (
    <Screen
      title={title}
      bottom={<OrvelButton label="Continuar" wide onPressed={picks.formValid ? goOn : null} />}
      contentStyle={styles.content}
    >
      <Heading size={14}>Datos de la cuenta bancaria</Heading>
      <BankAccountFields picks={picks} isNumberFixed={isKnown} />
      {!isKnown && <FirstTransferNotice />}
    </Screen>
  )
})

const styles = StyleSheet.create({content: {rowGap: 20}})
