/*
 * Shows the accounts of a `Loadable` that belongs to the caller, below a header for adding one.
 * `Loaded` draws the placeholder, the error text or the list, and taps go back to the caller
 * together with their account. The component keeps no state of its own.
 */
import {observer} from 'mobx-react-lite'
import type {ReactNode} from 'react'
import {StyleSheet, View} from 'react-native'
import type {Loadable} from '@/design/loading/Loadable'
import {Loaded} from '@/design/loading/Loaded'
import {ShimmerBox} from '@/design/lists/ShimmerBox'
import {BankAccountsHeader} from './BankAccountsHeader'
import {BankAccountOptionTile} from './BankAccountTile'
import type {TransferBankAccount} from './bankAccountsApi'

type StoredBankAccountsProps = {
  of: Loadable<TransferBankAccount[]>
  /** Shown above the accounts. */
  head?: ReactNode
  /** Shown when there are none. */
  empty: ReactNode
  /**
   * Called from the header, which is absent when `empty` is shown, so that a first account has to
   * be added from there.
   */
  onAdd: () => unknown
  onChoose: (account: TransferBankAccount) => unknown
  onOptions: (account: TransferBankAccount) => unknown
}

/** The stored bank accounts to which money can be sent. If they can't be loaded, the user can still add one. */
export const StoredBankAccounts = observer(function StoredBankAccounts(props: StoredBankAccountsProps) {
  const {of, head, empty, onAdd, onChoose, onOptions} = props
  // Used in two places: above the error of a failed load, and above a list with accounts. The
  // first place stays empty while accounts of an earlier load are held.
  const top = (
    <>
      {head}
      <BankAccountsHeader onAdd={onAdd} />
    </>
  )
  return (
    <View style={styles.section}>
      {of.hasFailed && !of.value && top}
      <Loaded
        of={of}
        title="No pudimos sincronizar las cuentas bancarias."
        text="Por favor inténtalo más tarde."
        placeholder={<Placeholder />}
      >
        {accounts =>
          accounts.length ? (
            <>
              {top}
              {accounts.map(account => (
                <BankAccountOptionTile
                  key={account.idDatosBancarios}
                  account={account}
                  onPress={() => onChoose(account)}
                  onOptions={() => onOptions(account)}
                />
              ))}
            </>
          ) : (
            empty
          )
        }
      </Loaded>
    </View>
  )
})

/**
 * Stands in for the header and one tile; `aria-busy` tells screen readers that the content is
 * still loading.
 */
const Placeholder = () => (
  <View aria-busy style={styles.section}>
    <ShimmerBox width={120} height={16} borderRadius={8} />
    <ShimmerBox width="100%" height={88} borderRadius={18} />
  </View>
)

const styles = StyleSheet.create({section: {flexGrow: 1, rowGap: 12}})
