import {observer} from 'mobx-react-lite'
import type {Ref} from 'react'
import {StyleSheet, View} from 'react-native'
import {OrvelButton} from '../../design/OrvelButton'
import {TextField, type TextFieldHandle} from '../../design/TextField'
import type {ScannerController} from './ScannerController'

type ManualCodeEntryFormProps = {
  controller: ScannerController
  field: Ref<TextFieldHandle>
  onContinue: (code: string) => void
}

export const ManualCodeEntryForm = observer(function ManualCodeEntryForm({
  controller,
  field,
  onContinue,
}: ManualCodeEntryFormProps) {
  const {manualCode, codeValid, options} = controller
  const submit = codeValid ? () => onContinue(manualCode) : undefined
  return (
    <View style={styles.form}>
      <TextField
        ref={field}
        label="Ingrese el código"
        value={manualCode}
        onChange={controller.type}
        maxLength={options.maxCodeLength ?? 9}
        capitalize="none"
        autoComplete="off"
        submitKey="next"
        onSubmit={submit}
      />
      <OrvelButton label="Continuar" wide onPressed={submit} />
    </View>
  )
})

const styles = StyleSheet.create({form: {rowGap: 16, paddingHorizontal: 24, paddingVertical: 16}})
