import {useId, useImperativeHandle, useLayoutEffect, useRef, useState, type Ref} from 'react'
import {Platform, Text, TextInput, type TextInputChangeEvent, type TextInputProps} from 'react-native'
import {useEffectEvent} from '@/platform/useEffectEvent'
import {withLatinDigits} from '@/values/digits'
import {unseen} from '../notices/PageName'
import {cursorOf, mailKeyboard, placeCursor} from './cursor'
import {allowedOf, cursorIn, isPasted, keptOf, type Typed, type TypingRules} from './typing'

type InputProps = Omit<TextInputProps, 'onChange' | 'onChangeText' | 'maxLength'> &
  TypingRules & {
    value: string
    /** The caller may reformat the text: the cursor stays between the same characters. */
    onChange: (text: string) => void
    ref?: Ref<TextInput>
  }

const accent = /[´`¨^~]/

/** The text input inside all fields. */
export function Input({
  value,
  onChange,
  onBlur,
  inputMode,
  allowed,
  maxLength,
  keep,
  readPasted,
  ref,
  ...props
}: InputProps) {
  const input = useRef<TextInput>(null)
  useImperativeHandle(ref, () => input.current!, [])
  const [unfinished, setUnfinished] = useState<string>()
  const [last, setLast] = useState<{text: string; typed: Typed}>()
  // Phones show a reformatted `value` a moment later: until then, keys change the text as it was typed.
  const shown = useRef(value)

  const change = (event: TextInputChangeEvent) => {
    const {text, isComposing} = event.nativeEvent as {text: string; isComposing?: boolean}
    const cursor = cursorOf(event)
    const rules = {allowed, maxLength, keep}
    const before = text.slice(0, cursor)
    const wasPasted = isPasted(before, value) && isPasted(before, shown.current)
    shown.current = wasPasted ? value : text
    const read = wasPasted && readPasted ? readPasted(withLatinDigits(before)) : before
    const typed = allowedOf({before: read ?? '', behind: text.slice(cursor)}, rules)
    // On some keyboards the accent is typed before its letter. Without the letter, the field would reject it.
    const waits = isComposing && accent.test(text) && !accent.test(typed.before + typed.behind)
    setUnfinished(waits ? text : undefined)
    if (waits) return
    const kept = read === undefined ? undefined : keptOf(typed, value, rules)
    setLast({text, typed})
    if (kept !== undefined) onChange(kept)
  }

  const restoreCursor = useEffectEvent(() => {
    // If the text is exactly what was typed, the cursor is already right.
    if (input.current && last && value !== last.text) placeCursor(input.current, cursorIn(value, last.typed))
  })
  useLayoutEffect(restoreCursor, [last, restoreCursor])

  // In a filled field TalkBack reads the text instead of the `aria-label`, but it always reads `aria-labelledby`.
  const labelId = useId()
  const needsLabel = Platform.OS === 'android' && !!props['aria-label'] && !('aria-labelledby' in props)
  const labelled: object = needsLabel ? {'aria-labelledby': labelId} : {}

  return (
    <>
      {needsLabel && (
        <Text id={labelId} style={unseen}>
          {props['aria-label']}
        </Text>
      )}
      <TextInput
        allowFontScaling={false}
        {...props}
        {...labelled}
        ref={input}
        inputMode={inputMode === 'email' ? mailKeyboard : inputMode}
        value={unfinished ?? value}
        onChange={change}
        onBlur={event => {
          setUnfinished(undefined)
          onBlur?.(event)
        }}
      />
    </>
  )
}
