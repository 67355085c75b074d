/*
 * Shows the code field and its button side by side. The text lives in the controller, not here:
 * typing goes to `controller.type`, and the observer redraws with the new `manualCode` and
 * `codeValid`. A valid code leaves through `onContinue`.
 */
import {observer} from 'mobx-react-lite'
import type {Ref} from 'react'
import {StyleSheet, View} from 'react-native'
import {OrvelButton} from '@/design/OrvelButton'
import {TextField, type TextFieldHandle} from '@/design/TextField'
import type {ScannerController} from './ScannerController'

type ManualCodeEntryFormProps = {
  controller: ScannerController
  /**
   * Comes from the parent, which focuses and blurs the field in time with its sheet.
   */
  field: Ref<TextFieldHandle>
  onContinue: (code: string) => void
}

export const ManualCodeEntryForm = observer(function ManualCodeEntryForm({
  controller,
  field,
  onContinue,
}: ManualCodeEntryFormProps) {
  const {manualCode, codeValid, options} = controller
  // Shared by the keyboard's key and the button, so the two can't differ in what they accept.
  // While the code is invalid both get undefined, and the code goes nowhere.
  const submit = codeValid ? () => onContinue(manualCode) : undefined
  return (
    <View style={styles.form}>
      <View style={styles.half}>
        <TextField
          ref={field}
          label="Ingrese el código"
          value={manualCode}
          onChange={controller.type}
          // Codes are often printed or copied in groups.
          allowed={/\S/}
          maxLength={options.maxCodeLength ?? 9}
          capitalize="none"
          autoComplete="off"
          submitKey="next"
          onSubmit={submit}
        />
      </View>
      <View style={styles.half}>
        <OrvelButton label="Continuar" height={48} wide onPressed={submit} />
      </View>
    </View>
  )
})

/**
 * Equal halves for field and button; `flex-end` lines up their lower edges although the field may
 * be taller.
 */
const styles = StyleSheet.create({
  form: {flexDirection: 'row', alignItems: 'flex-end', columnGap: 16, paddingHorizontal: 15, paddingVertical: 16},
  half: {flex: 1},
})
