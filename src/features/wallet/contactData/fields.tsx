import {observer} from 'mobx-react-lite'
import {StyleSheet, Text, View} from 'react-native'
import {ChoiceField} from '@/design/fields/ChoiceField'
import {kitErrorRed, kitGreyText} from '@/design/palette'
import {buildTextStyle, captionTextStyle12} from '@/design/text'
import {TextField} from '@/design/TextField'
import {nameLetters, plainWords} from '@/values/inputChecks'
import {chooseAddress, chooseOccupation} from '../search/searchPages'
import {AcceptanceRow} from '../terms/AcceptanceRow'
import type {ContactDataForm} from './ContactDataForm'

type FieldsProps = {form: ContactDataForm}

/** The fields of the user's address. */
export const AddressFields = observer(function AddressFields({form}: FieldsProps) {
  const pick = async () => {
    const address = await chooseAddress()
    if (address) form.chooseAddress(address)
  }
  return (
    <>
      <ChoiceField label="Dirección particular" value={form.address} onPress={pick} />
      <View style={styles.field}>
        <TextField
          label={form.hasNoNumber ? 'Sin número' : 'Número'}
          value={form.number}
          onChange={form.setNumber}
          keyboard="numeric"
          maxLength={10}
          allowed={plainWords}
          submitKey="next"
          disabled={form.hasNoNumber}
        />
        <Text style={captionTextStyle12(kitGreyText)}>
          {'Campo obligatorio '}
          <Text style={buildTextStyle({color: kitErrorRed, size: 12, weight: 700})}>*</Text>
        </Text>
      </View>
      <AcceptanceRow isAccepted={form.hasNoNumber} onToggle={form.toggleNoNumber} text="Domicilio sin número" />
      <TextField
        label="Dpto / oficina / piso"
        value={form.flat}
        onChange={form.setFlat}
        maxLength={20}
        allowed={plainWords}
        submitKey="next"
      />
    </>
  )
})

/** The user's occupation, from the list or typed. */
export const OccupationFields = observer(function OccupationFields({form}: FieldsProps) {
  const pick = async () => {
    const occupation = await chooseOccupation()
    if (occupation) form.chooseOccupation(occupation)
  }
  return (
    <>
      <ChoiceField label="Profesión, oficio o actividad" value={form.occupation} onPress={pick} />
      {form.isOtherOccupation && (
        <TextField
          label="Otra ocupación"
          value={form.typedOccupation}
          onChange={form.typeOccupation}
          maxLength={50}
          allowed={nameLetters}
        />
      )}
    </>
  )
})

const styles = StyleSheet.create({field: {rowGap: 6}})
