import {observer} from 'mobx-react-lite'
import {useState} from 'react'
import {StyleSheet} from 'react-native'
import {closeRoute} from '../../../design/navigation'
import {OrvelButton} from '../../../design/OrvelButton'
import {Screen} from '../../../design/Screen'
import {TextField} from '../../../design/TextField'
import {editUserAccountAlias} from '../billsApi'
import {bills} from '../BillsStore'
import {showProblem} from '../showProblem'
import {CompanyPill, FormHeading} from '../parts'

export const AccountAliasScreen = observer(function AccountAliasScreen({
  route: {
    params: {accountId},
  },
}: {
  route: {params: {accountId: string}}
}) {
  const account = bills().accounts?.find(({userAccountId}) => userAccountId === accountId)
  const [alias, setAlias] = useState(account?.alias ?? '')
  if (!account) return <Screen title="Agregar alias" />
  const save = async () => {
    const {kind} = await editUserAccountAlias(accountId, alias)
    if (kind !== 'answer') return showProblem()
    account.rename(alias)
    closeRoute()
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
