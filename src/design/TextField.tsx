import {useEffect, useId, useImperativeHandle, useRef, useState, type ReactNode, type Ref} from 'react'
import {Pressable, StyleSheet, Text, View, type TextInput, type TextInputProps} from 'react-native'
import {kitBlue, kitGreyText, kitNavyText, kitFieldBorder, kitErrorRed, kitSurfaceBlue, kitWhite} from './palette'
import {Picture} from './Picture'
import {Tap} from './Tap'
import {appTextStyle} from './text'
import {Input} from './fields/Input'
import {usePageFields} from './fields/PageFields'
import type {TypingRules} from './fields/typing'
import {useNumberKeysBar} from './fields/useNumberKeysBar'

export type TextFieldHandle = Pick<TextInput, 'focus' | 'blur' | 'isFocused'>

type TextFieldProps = TypingRules & {
  value: string
  onChange: (text: string) => void
  label?: string
  hint?: string
  /** Stands before the typed text and is not part of it. */
  prefix?: string
  error?: string
  /** What kind of keyboard comes up: "numeric" has digits only, "decimal" a point too. What is pasted follows it. */
  keyboard?: TextInputProps['inputMode']
  /** Hides the text until the person asks to see it, or for good. */
  secure?: boolean | 'always'
  /** "next" leads to the field below, unless `onSubmit` says what else it does. */
  submitKey?: TextInputProps['enterKeyHint']
  onSubmit?: () => unknown
  onFocus?: () => unknown
  onBlur?: () => unknown
  capitalize?: TextInputProps['autoCapitalize']
  /** What the phone may offer to fill in. */
  autoComplete?: TextInputProps['autoComplete']
  autoFocus?: boolean
  /** More than one makes room for a longer text. */
  lines?: number
  disabled?: boolean
  /** The page itself has something that closes the number keys. */
  hasOwnKeysBar?: boolean
  trailing?: ReactNode
  ref?: Ref<TextFieldHandle>
}

export function TextField({
  value,
  onChange,
  label,
  hint,
  prefix,
  error,
  keyboard,
  maxLength,
  allowed = keyboard === 'numeric' ? /\d/ : undefined,
  keep = keyboard === 'email' ? withoutBlanks : undefined,
  readPasted,
  secure = false,
  submitKey,
  onSubmit,
  onFocus,
  onBlur,
  capitalize,
  autoComplete,
  autoFocus,
  lines = 1,
  disabled = false,
  hasOwnKeysBar = false,
  trailing,
  ref,
}: TextFieldProps) {
  const input = useRef<TextInput>(null)
  useImperativeHandle(ref, () => input.current!, [])
  const errorId = useId()
  const {bar, field} = useNumberKeysBar()
  const needsBar = !hasOwnKeysBar && (keyboard === 'numeric' || keyboard === 'decimal')
  const page = usePageFields()
  const [isFocused, setIsFocused] = useState(false)
  const [isHidden, setIsHidden] = useState(!!secure)
  // Written letter by letter.
  const isPlain = !!secure || keyboard === 'email' || capitalize === 'none'
  const border = error ? kitErrorRed : isFocused ? kitBlue : kitFieldBorder

  // Phones know only the hint.
  const complaint: object = error ? {accessibilityHint: error, 'aria-invalid': true, 'aria-describedby': errorId} : {}

  const submit = () => {
    if (onSubmit) void onSubmit()
    else if (submitKey === 'next' && input.current) page?.goOnFrom(input.current)
  }

  useEffect(() => {
    const field = input.current
    return disabled || !field ? undefined : page?.add(field, () => field.focus())
  }, [page, disabled])
  useEffect(() => {
    if (isFocused) page?.reveal(input.current)
  }, [page, isFocused, error])

  return (
    <View>
      {/* The whole box leads to the text, for fingers; screen readers meet the text alone. */}
      <Pressable
        accessible={false}
        tabIndex={-1}
        disabled={disabled}
        onPress={() => input.current?.focus()}
        style={[styles.box, {borderColor: border}, disabled && styles.disabled]}
      >
        <View style={styles.middle}>
          {!!label && (
            <Text aria-hidden style={appTextStyle(error ? kitErrorRed : isFocused ? kitBlue : kitGreyText, 500, 12)}>
              {label}
            </Text>
          )}
          <View style={styles.line}>
            {!!prefix && <Text style={appTextStyle(kitNavyText, 400, 16)}>{prefix}</Text>}
            <Input
              ref={input}
              value={value}
              onChange={onChange}
              allowed={allowed}
              maxLength={maxLength}
              keep={keep}
              readPasted={readPasted}
              aria-label={label || hint}
              {...complaint}
              placeholder={hint}
              placeholderTextColor={kitGreyText}
              inputMode={keyboard}
              {...(needsBar && field)}
              enterKeyHint={submitKey}
              onSubmitEditing={submit}
              onFocus={() => {
                setIsFocused(true)
                onFocus?.()
              }}
              onBlur={() => {
                setIsFocused(false)
                onBlur?.()
              }}
              autoCapitalize={isPlain ? 'none' : capitalize}
              autoCorrect={!isPlain}
              autoComplete={autoComplete ?? (secure ? 'current-password' : undefined)}
              autoFocus={autoFocus}
              secureTextEntry={isHidden}
              multiline={lines > 1}
              numberOfLines={lines}
              editable={!disabled}
              selectionColor={kitBlue}
              style={[
                appTextStyle(disabled ? kitGreyText : kitNavyText, 400, 16),
                styles.input,
                lines > 1 && styles.high,
              ]}
            />
            {needsBar && bar}
          </View>
        </View>
        {secure === true && (
          <Tap
            onPress={() => setIsHidden(!isHidden)}
            label={isHidden ? 'Mostrar contraseña' : 'Ocultar contraseña'}
            reach={8}
          >
            <Picture
              name={isHidden ? 'lib/assets/svg/open_eye_icon.svg' : 'lib/assets/svg/closed_eye_icon.svg'}
              width={24}
              height={24}
              color={kitGreyText}
            />
          </Tap>
        )}
        {trailing}
      </Pressable>
      {!!error && (
        <Text id={errorId} role="alert" style={[appTextStyle(kitErrorRed, 400, 12), styles.error]}>
          {error}
        </Text>
      )}
    </View>
  )
}

/** An address that was copied or filled in often brings one along. */
const withoutBlanks = (text: string) => text.replace(/\s/g, '')

const styles = StyleSheet.create({
  box: {
    minHeight: 60,
    flexDirection: 'row',
    alignItems: 'center',
    columnGap: 12,
    paddingHorizontal: 16,
    paddingVertical: 8,
    borderWidth: 1,
    borderRadius: 18,
    backgroundColor: kitWhite,
  },
  disabled: {backgroundColor: kitSurfaceBlue},
  middle: {flex: 1},
  line: {flexDirection: 'row', alignItems: 'center'},
  // Phones give a text input margins of its own.
  input: {flex: 1, minWidth: 0, padding: 0, paddingVertical: 2, outlineWidth: 0},
  high: {textAlignVertical: 'top'},
  error: {marginTop: 4, marginHorizontal: 16},
})

/** For fields that open something to choose from. */
export {styles as fieldStyles}
