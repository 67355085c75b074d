import {useImperativeHandle, useLayoutEffect, useRef, useState, type Ref} from 'react'
import {TextInput, type TextInputChangeEvent, type TextInputProps} from 'react-native'
import {useEffectEvent} from '@/platform/useEffectEvent'
import {cursorOf, mailKeyboard, placeCursor} from './cursor'
import {allowedOf, cursorIn, keptOf, type Typed, type TypingRules} from './typing'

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

  const change = (event: TextInputChangeEvent) => {
    const {text, isComposing} = event.nativeEvent as {text: string; isComposing?: boolean}
    const cursor = cursorOf(event)
    const rules = {allowed, maxLength, keep, readPasted}
    const typed = allowedOf({before: text.slice(0, cursor), behind: text.slice(cursor)}, value, rules)
    // On some keyboards the accent is typed before its letter, and alone it would be rejected.
    const waits = isComposing && accent.test(text) && !accent.test(typed.before + typed.behind)
    setUnfinished(waits ? text : undefined)
    if (waits) return
    const kept = keptOf(typed, value, rules)
    setLast({text, typed})
    if (kept !== undefined) onChange(kept)
  }

  const restoreCursor = useEffectEvent(() => {
    // If the text is exactly what was typed, the cursor is already right.
    if (input.current && last && value !== last.text) placeCursor(input.current, cursorIn(value, last.typed))
  })
  useLayoutEffect(restoreCursor, [last, restoreCursor])

  return (
    <TextInput
      allowFontScaling={false}
      {...props}
      ref={input}
      inputMode={inputMode === 'email' ? mailKeyboard : inputMode}
      value={unfinished ?? value}
      onChange={change}
      onBlur={event => {
        setUnfinished(undefined)
        onBlur?.(event)
      }}
    />
  )
}
