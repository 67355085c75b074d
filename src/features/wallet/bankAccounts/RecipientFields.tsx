/*
 * Draws the inputs for name, RUT, e-mail and alias on top of a `RecipientForm`. Typed text goes to
 * a setter of the form, which may store it in another shape, and the observer then draws the
 * stored value and its error.
 */
import {observer} from 'mobx-react-lite'
import {StyleSheet, View} from 'react-native'
import {Heading} from '@/design/Heading'
import {TextField} from '@/design/TextField'
import {nameLetters} from '@/values/inputChecks'
import {rutRules} from '@/values/rut'
import type {RecipientForm} from './RecipientForm'

/** Fields for the recipient of a transfer. */
export const RecipientFields = observer(function RecipientFields({form}: {form: RecipientForm}) {
  // The setters can be passed without their object because the form binds them with `autoBind`.
  // `maxLength` stands after `{...rutRules}`, so that 12 wins, the length of "12.345.678-5".
  return (
    <View style={styles.fields}>
      <Heading size={14}>Datos personales</Heading>
      <TextField
        label="Nombre y apellidos"
        value={form.name}
        onChange={form.setName}
        maxLength={33}
        allowed={nameLetters}
        capitalize="words"
        submitKey="next"
      />
      <TextField
        label="RUT"
        value={form.rut}
        onChange={form.setRut}
        error={form.rutError}
        {...rutRules}
        maxLength={12}
        capitalize="none"
        submitKey="next"
        disabled={!!form.known}
      />
      <TextField
        label="Correo electrónico (opcional)"
        value={form.mail}
        onChange={form.setMail}
        error={form.mailError}
        maxLength={50}
        keyboard="email"
        capitalize="none"
        submitKey="done"
      />
      <TextField label="Alias (opcional)" value={form.alias} onChange={form.setAlias} maxLength={20} submitKey="done" />
    </View>
  )
})

const styles = StyleSheet.create({fields: {rowGap: 16}})
