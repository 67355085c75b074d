/*
 * Draws a label with the chosen value, or the hint while `value` is empty, and passes a tap on to
 * `onPress`. It also registers with the surrounding page, if there is one, so that "next" in the
 * field before it stops here.
 */
import {useEffect, useRef, type ReactNode} from 'react'
import {StyleSheet, Text, View} from 'react-native'
import {kitGreyText, kitNavyText, kitFieldBorder} from '../palette'
import {Tap} from '../Tap'
import {appTextStyle} from '../text'
import {fieldStyles} from '../TextField'
import {usePageFields} from './PageFields'

type ChoiceFieldProps = {
  label: string
  value: string
  hint?: string
  /** Null while there is nothing to choose from. */
  onPress: (() => unknown) | null
  trailing?: ReactNode
}

/** Looks like a text field, but a tap opens a picker. */
export function ChoiceField({label, value, hint, onPress, trailing}: ChoiceFieldProps) {
  const page = usePageFields()
  const field = useRef<View>(null)
  // Added without a focus function, so `goOnFrom` finds this field in its place but moves the
  // focus nowhere. `add` returns the function that removes the field, which serves as the cleanup.
  useEffect(() => (field.current ? page?.add(field.current) : undefined), [page])
  return (
    <Tap
      onPress={onPress}
      label={value ? `${label}: ${value}` : label}
      style={[fieldStyles.box, {borderColor: kitFieldBorder}, !onPress && fieldStyles.disabled]}
    >
      <View ref={field} style={fieldStyles.middle}>
        <Text style={appTextStyle(kitGreyText, 500, 12)}>{label}</Text>
        <Text style={[appTextStyle(value ? kitNavyText : kitGreyText, 400, 16), styles.text]}>
          {value || hint || ' '}
        </Text>
      </View>
      {trailing}
    </Tap>
  )
}

const styles = StyleSheet.create({text: {paddingVertical: 2}})
