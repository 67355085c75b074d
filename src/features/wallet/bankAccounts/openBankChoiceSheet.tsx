/*
 * Opens a sheet with radio options for a bank or an account type and writes the choice into the
 * `BankAccountPicks` of the caller. The returned promise carries no choice: it tells that the
 * sheet has closed, and the caller then reads `picks`. Without options the sheet offers to load
 * the wallet's banks again.
 */
import {observer} from 'mobx-react-lite'
import {ScrollView, StyleSheet, Text} from 'react-native'
import {ChoiceGroup} from '@/design/controls/ChoiceGroup'
import {Retry} from '@/design/notices/Retry'
import {kitCardBorder, kitNavyText} from '@/design/palette'
import {ask} from '@/design/questions'
import {Sheet} from '@/design/Sheet'
import {SheetHeader} from '@/design/SheetHeader'
import {Tap} from '@/design/Tap'
import {bodyTextStyle16} from '@/design/text'
import type {FieldType} from '@/values/enumerations'
import {wallet} from '../WalletStore'
import type {BankAccountPicks} from './BankAccountPicks'

/** Lets the user choose a bank, or one of the account types of the chosen bank. */
export function openBankChoiceSheet(picks: BankAccountPicks, kind: FieldType) {
  return ask(close => <BankChoiceSheet picks={picks} kind={kind} onClose={close} />, 'sheet').answered
}

type BankChoiceSheetProps = {picks: BankAccountPicks; kind: FieldType; onClose: () => void}

const BankChoiceSheet = observer(function BankChoiceSheet({picks, kind, onClose}: BankChoiceSheetProps) {
  // Both kinds are brought to the same four values, so that the markup below doesn't depend on
  // `kind`.
  const {title, options, chosen, pick} =
    kind === 'bank'
      ? {title: 'Banco', options: picks.banks, chosen: picks.selectedBank, pick: picks.pickBank}
      : {
          title: 'Tipo de cuenta',
          options: picks.accountTypes,
          chosen: picks.selectedAccountType,
          pick: picks.pickAccountType,
        }
  return (
    <Sheet onClose={onClose} style={styles.sheet}>
      <SheetHeader title={title} />
      <ScrollView nestedScrollEnabled style={styles.list}>
        {!options.length && <Retry title="No pudimos cargar los bancos" onPress={() => reloadBanks(picks)} />}
        <ChoiceGroup label={title}>
          {options.map((option, index) => (
            <Tap
              key={option.id}
              role="radio"
              checked={option.id === chosen.id}
              onPress={() => {
                // The pick goes by position, so `options` has to keep the order of the list in
                // `picks`. It comes before closing, so that whoever waits for the sheet finds the
                // new choice.
                pick(index)
                onClose()
              }}
              style={styles.row}
            >
              <Text style={bodyTextStyle16(kitNavyText)}>{option.name}</Text>
            </Tap>
          ))}
        </ChoiceGroup>
      </ScrollView>
    </Sheet>
  )
})

async function reloadBanks(picks: BankAccountPicks) {
  // The banks are read after the refresh has ended; before that they would be the old ones. If
  // there are still none, `Retry` stays and can be pressed again.
  await wallet().refresh()
  picks.setBanks(wallet().banks)
}

/**
 * The fixed height of `list` keeps the sheet the same size for few options and for many, which
 * scroll inside it.
 */
const styles = StyleSheet.create({
  sheet: {paddingTop: 24, paddingHorizontal: 24, rowGap: 8},
  list: {height: 300},
  row: {minHeight: 52, justifyContent: 'center', borderBottomWidth: 1, borderColor: kitCardBorder},
})
