import {observer} from 'mobx-react-lite'
import {StyleSheet, Text, View} from 'react-native'
import {ChoiceField} from '@/design/fields/ChoiceField'
import {kitBlue, kitErrorRed, kitGreyText} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {captionTextStyle12} from '@/design/text'
import {TextField} from '@/design/TextField'
import {rendered, type AnyText} from '@/values/records'
import type {FormFieldSpec} from '../remittanceRecords'
import {nameLetters} from '@/values/inputChecks'
import {FieldHelpIcon} from './FieldHelpIcon'
import {openOptionPicker} from './optionPickers'
import {fieldKeys, type RecipientField, type RecipientForm, type FormGroup} from './RecipientForm'

type RecipientFormFieldsProps = {form: RecipientForm; group: FormGroup}

export const RecipientFormFields = observer(function RecipientFormFields({form, group}: RecipientFormFieldsProps) {
  const fields = form.groups[group]
  return (
    <View style={styles.fields}>
      {fields.map((field, index) =>
        field.allowed.length ? (
          <OptionField key={field.spec.key} field={field} />
        ) : (
          <TypedField
            key={field.spec.key}
            field={field}
            hasWrongId={form.hasWrongId}
            isLast={index === fields.length - 1}
          />
        ),
      )}
    </View>
  )
})

type TypedFieldProps = {
  field: RecipientField
  hasWrongId: boolean
  isLast: boolean
}

const TypedField = observer(function TypedField({field, hasWrongId, isLast}: TypedFieldProps) {
  const {spec, text, error, maxLength, type, check} = field
  return (
    <View>
      <TextField
        label={rendered(spec.label)}
        value={text}
        onChange={type}
        onBlur={check}
        error={error}
        maxLength={maxLength}
        // Drops spaces, because account numbers are often typed and pasted in groups of four digits.
        allowed={spec.key === fieldKeys.account ? accountCharacters[spec.tipo] : allowedCharacters[spec.tipo]}
        keyboard={keyboards[spec.tipo]}
        capitalize={spec.tipo === 'email' ? 'none' : 'sentences'}
        submitKey={isLast ? 'done' : 'next'}
        trailing={spec.tooltip && <FieldHelpIcon spec={spec} color={hasWrongId ? kitErrorRed : kitBlue} />}
      />
      {!error && <HelpText text={spec.help_text} />}
    </View>
  )
})

const OptionField = observer(function OptionField({field}: {field: RecipientField}) {
  const {spec, text, error} = field
  return (
    <View>
      <ChoiceField
        label={rendered(spec.label)}
        value={text}
        onPress={() => openOptionPicker(field)}
        trailing={<Picture name="chevron_down" width={20} height={20} />}
      />
      {error ? (
        <Text role="alert" style={[captionTextStyle12(kitErrorRed), styles.under]}>
          {error}
        </Text>
      ) : (
        <HelpText text={spec.help_text} />
      )}
    </View>
  )
})

const HelpText = ({text}: {text: AnyText}) =>
  text ? <Text style={[captionTextStyle12(kitGreyText), styles.under]}>{text}</Text> : null

type Types<Value> = Partial<Record<FormFieldSpec['tipo'], Value>>

const allowedCharacters: Types<RegExp> = {
  alphabetic: nameLetters,
  numeric: /[0-9]/,
  alphaNumeric: /[a-zA-Z0-9\s]/,
  phoneNumber: /[0-9+]/,
}
const accountCharacters: Types<RegExp> = {numeric: /[0-9]/, alphaNumeric: /[a-zA-Z0-9]/}

const keyboards: Types<'numeric' | 'tel' | 'email'> = {numeric: 'numeric', phoneNumber: 'tel', email: 'email'}

const styles = StyleSheet.create({fields: {rowGap: 16}, under: {marginTop: 4, marginHorizontal: 16}})
