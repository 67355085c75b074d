import {useEffect, useId, useImperativeHandle, useRef, useState, type ReactNode, type Ref} from 'react'
import {Pressable, StyleSheet, Text, View, type TextInput, type TextInputProps} from 'react-native'
import {kitBlue, kitGreyText, kitNavyText, kitFieldBorder, kitErrorRed, kitSurfaceBlue, kitWhite} from './palette'
import {Picture} from './Picture'
import {Tap} from './Tap'
import {appTextStyle} from './text'
import {Input} from './fields/Input'
import {usePageFields} from './fields/PageFields'
import type {TypingRules} from './fields/typing'
import {useDrawnLabel} from './fields/useDrawnLabel'
import {useNumberKeysBar} from './fields/useNumberKeysBar'

export type TextFieldHandle = Pick<TextInput, 'focus' | 'blur' | 'isFocused'>

type TextFieldProps = TypingRules & {
  value: string
  onChange: (text: string) => void
  label?: string
  hint?: string
  /** Fixed text before the input. It is not part of the value. */
  prefix?: string
  error?: string
  /**
   * Type of keyboard: "numeric" has digits only, "decimal" a decimal point, too. Pasted text is filtered accordingly.
   */
  keyboard?: TextInputProps['inputMode']
  /** Hides the text until the user taps the eye icon, or always. */
  secure?: boolean | 'always'
  /** "next" moves the focus to the next field, unless `onSubmit` is set. */
  submitKey?: TextInputProps['enterKeyHint']
  onSubmit?: () => unknown
  onFocus?: () => unknown
  onBlur?: () => unknown
  capitalize?: TextInputProps['autoCapitalize']
  /** Kind of value that the system may fill in. */
  autoComplete?: TextInputProps['autoComplete']
  autoFocus?: boolean
  /** Number of visible lines. */
  lines?: number
  disabled?: boolean
  /** The page has its own control that closes a numeric keyboard. */
  hasOwnKeysBar?: boolean
  leading?: ReactNode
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
  leading,
  trailing,
  ref,
}: TextFieldProps) {
  const input = useRef<TextInput>(null)
  useImperativeHandle(ref, () => input.current!, [])
  const errorId = useId()
  const {labelProps, inputProps} = useDrawnLabel()
  const {bar, field} = useNumberKeysBar()
  const needsBar = !hasOwnKeysBar && (keyboard === 'numeric' || keyboard === 'decimal')
  const page = usePageFields()
  const [isFocused, setIsFocused] = useState(false)
  const [isHidden, setIsHidden] = useState(!!secure)
  // Disables autocorrection and automatic capitals.
  const isPlain = !!secure || keyboard === 'email' || capitalize === 'none'
  const border = error ? kitErrorRed : isFocused ? kitBlue : kitFieldBorder

  // Phones have no `aria-describedby`: screen readers read the error as a hint.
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
      {/* A tap anywhere on the box focuses the input. Screen readers only find the input. */}
      <Pressable
        accessible={false}
        tabIndex={-1}
        disabled={disabled}
        onPress={() => input.current?.focus()}
        style={[styles.box, {borderColor: border}, disabled && styles.disabled]}
      >
        {leading}
        <View style={styles.middle}>
          {!!label && (
            <Text
              {...labelProps}
              style={appTextStyle(error ? kitErrorRed : isFocused ? kitBlue : kitGreyText, 500, 12)}
            >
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
              {...(!!label && inputProps)}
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
                lines > 1 && [styles.high, {minHeight: lines * lineHeight}],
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

/** Removes spaces, which copied or filled-in e-mail addresses often contain. */
const withoutBlanks = (text: string) => text.replace(/\s/g, '')

const lineHeight = 22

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
  // On phones a text input has default margins.
  input: {flex: 1, minWidth: 0, padding: 0, paddingVertical: 2, outlineWidth: 0},
  // Browsers, too, enlarge the field with its text, up to five lines. Older versions of Safari scroll it instead.
  high: {maxHeight: 5 * lineHeight, textAlignVertical: 'top', fieldSizing: 'content'} as object,
  error: {marginTop: 4, marginHorizontal: 16},
})

/** For fields that open a picker. */
export {styles as fieldStyles}
