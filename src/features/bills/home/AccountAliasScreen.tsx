import {observer} from 'mobx-react-lite'
import {useState} from 'react'
import {StyleSheet} from 'react-native'
import {OrvelButton} from '@/design/OrvelButton'
import {pageInFront} from '@/design/pageHandle'
import {Screen} from '@/design/Screen'
import {TextField} from '@/design/TextField'
import {renameAccount, tellAccountUnchanged} from '../billChanges'
import {bills} from '../BillsStore'
import {CompanyPill, FormHeading} from '../parts'

export const AccountAliasScreen = observer(function AccountAliasScreen({
  route: {
    params: {accountId},
  },
}: {
  route: {params: {accountId: string}}
}) {
  const findAccount = () => bills().accounts?.find(({userAccountId}) => userAccountId === accountId)
  const account = findAccount()
  const [alias, setAlias] = useState(account?.alias ?? '')
  if (!account) return <Screen title="Agregar alias" />
  const save = async () => {
    const name = alias.trim()
    const page = pageInFront()
    const answer = await renameAccount(accountId, name)
    if (answer.kind === 'answer') account.rename(name)
    else await tellAccountUnchanged(answer, 'el alias de tu cuenta cambió')
    // The account may have been deleted on another phone.
    if (answer.kind === 'answer' || !findAccount()) page.close()
  }
  return (
    <Screen
      title="Agregar alias"
      bottom={<OrvelButton label="Continuar" wide onPressed={save} />}
      contentStyle={styles.page}
    >
      <CompanyPill name={account.accountName} />
      <FormHeading />
      <TextField label="Número de indentificador" value={account.identifierValue} onChange={() => {}} disabled />
      <TextField
        label="Alias (opcional)"
        value={alias}
        onChange={setAlias}
        maxLength={20}
        capitalize="sentences"
        submitKey="done"
        onSubmit={save}
        autoFocus
      />
    </Screen>
  )
})

const styles = StyleSheet.create({page: {rowGap: 16}})
