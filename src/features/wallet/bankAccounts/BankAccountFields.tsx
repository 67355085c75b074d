/*
 * Draws the inputs for a bank account on top of a BankAccountPicks, which holds the values. The
 * two choices open a sheet that works on the same picks, while the number is written straight to
 * them. As an observer, the component draws again when a value that it has read changes, so
 * picking a bank with account types also enables the second field.
 */
import {observer} from 'mobx-react-lite'
import {ChoiceField} from '@/design/fields/ChoiceField'
import {kitBlue} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {TextField} from '@/design/TextField'
import type {BankAccountPicks} from './BankAccountPicks'
import {openBankChoiceSheet} from './openBankChoiceSheet'

/**
 * With isNumberFixed only the number is locked; the bank and the type can still be changed.
 */
type BankAccountFieldsProps = {picks: BankAccountPicks; isNumberFixed?: boolean}

/** Bank, type and number of an account, one below the other. */
export const BankAccountFields = observer(function BankAccountFields({picks, isNumberFixed}: BankAccountFieldsProps) {
  const arrow = <Picture name="chevron_down.svg" width={20} height={20} color={kitBlue} />
  return (
    <>
      <ChoiceField
        label="Banco"
        value={picks.selectedBank.name}
        onPress={() => openBankChoiceSheet(picks, 'bank')}
        trailing={arrow}
      />
      <ChoiceField
        label="Tipo de cuenta"
        value={picks.selectedAccountType.name}
        onPress={picks.accountTypes.length ? () => openBankChoiceSheet(picks, 'accountType') : null}
        trailing={arrow}
      />
      <TextField
        label="Nº de Cuenta"
        value={picks.accountNumber}
        onChange={picks.setAccountNumber}
        keyboard="numeric"
        maxLength={14}
        submitKey="done"
        disabled={isNumberFixed}
      />
    </>
  )
})
