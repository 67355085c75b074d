import {observer} from 'mobx-react-lite'
import {useState} from 'react'
import {StyleSheet, View} from 'react-native'
import {OrvelButton} from '@/design/OrvelButton'
import {Screen} from '@/design/Screen'
import {SectionTitle} from '../parts'
import type {DestinationOption, Recipient} from '../remittanceRecords'
import {groupTitles} from './groupTitles'
import {RecipientForm} from './RecipientForm'
import {RecipientFormFields} from './RecipientFormFields'
import {saveRecipientEdit} from './saveRecipient'

/** All data of a recipient on one page. */
export const EditRecipientScreen = observer(function EditRecipientScreen({
  route,
}: {
  route: {params: {recipient: Recipient; option: DestinationOption}}
}) {
  const {recipient, option} = route.params
  const [form] = useState(() => new RecipientForm(option, recipient))
  const save = () => {
    const wrong = form.filledGroups.filter(group => !form.check(group))
    // A recipient who is paid in cash has no bank account.
    const isCash = recipient.modalidad_destinatario === 'cashPickup'
    return wrong.every(group => isCash && group === 'bancario') ? saveRecipientEdit(form) : undefined
  }
  return (
    <Screen
      title="Editar datos"
      bottom={<OrvelButton label="Guardar" wide onPressed={form.isFilled() ? save : undefined} />}
      contentStyle={styles.page}
    >
      {form.filledGroups.map(group => (
        <View key={group} style={styles.section}>
          <SectionTitle text={groupTitles[group]} />
          <RecipientFormFields form={form} group={group} />
        </View>
      ))}
    </Screen>
  )
})

const styles = StyleSheet.create({page: {rowGap: 32}, section: {rowGap: 16}})
