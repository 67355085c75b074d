import {useImperativeHandle, useRef, useState, type Ref} from 'react'
import {Keyboard, Pressable, StyleSheet, Text, TextInput, View} from 'react-native'
import {Motion} from '../../design/Motion'
import {kitBlue, kitNavyText, kitOptionBorder} from '../../design/palette'
import {appTextStyle} from '../../design/text'

const boxes = 6

export type OtpPinFieldHandle = {clear(): void}

type OtpPinFieldProps = {
  /** What a screen reader says. */
  label: string
  onComplete: (code: string) => unknown
  onChange?: (text: string) => void
  /** Digits only; letters are proposed as capitals otherwise. */
  numeric?: boolean
  capitals?: boolean
  height?: number
  ref?: Ref<OtpPinFieldHandle>
}

/** Six boxes over one hidden field; a whole code is reported once and the field is ready for the next. */
export function OtpPinField({
  label,
  onComplete,
  onChange,
  numeric = false,
  capitals = true,
  height = 42,
  ref,
}: OtpPinFieldProps) {
  const input = useRef<TextInput>(null)
  const [text, setText] = useState('')
  const [isFocused, setIsFocused] = useState(false)
  useImperativeHandle(ref, () => ({
    clear() {
      setText('')
      input.current?.focus()
    },
  }))

  const change = (typed: string) => {
    const next = typed.replace(numeric ? /\D/g : /[^a-zA-Z0-9ñÑÀ-ú\s]/g, '').slice(0, boxes)
    if (next === text) return
    setText(next)
    onChange?.(next)
    if (next.length < boxes) return
    input.current?.blur()
    Keyboard.dismiss()
    onComplete(next)
  }

  const active = isFocused ? Math.min(text.length, boxes - 1) : -1
  return (
    <Pressable accessible={false} tabIndex={-1} onPress={() => input.current?.focus()} style={[styles.row, {height}]}>
      {Array.from({length: boxes}, (_, index) => (
        <Box key={index} character={text[index] ?? ''} isActive={index === active} isGroupEnd={index === 2} />
      ))}
      <TextInput
        ref={input}
        value={text}
        onChangeText={change}
        onFocus={() => setIsFocused(true)}
        onBlur={() => setIsFocused(false)}
        aria-label={label}
        inputMode={numeric ? 'numeric' : 'text'}
        autoCapitalize={capitals && !numeric ? 'characters' : 'none'}
        autoComplete="one-time-code"
        autoCorrect={false}
        autoFocus
        caretHidden
        style={styles.hidden}
      />
    </Pressable>
  )
}

function Box({character, isActive, isGroupEnd}: {character: string; isActive: boolean; isGroupEnd: boolean}) {
  return (
    <View aria-hidden style={[styles.box, isGroupEnd && styles.groupEnd]}>
      <Text style={appTextStyle(kitNavyText, 500, 20)}>{character}</Text>
      {isActive && <Motion frames={[{opacity: 1}, {opacity: 0}, {opacity: 1}]} ms={900} loops style={styles.cursor} />}
      <View style={[styles.line, {backgroundColor: isActive ? kitBlue : kitOptionBorder}]} />
    </View>
  )
}

const styles = StyleSheet.create({
  row: {flexDirection: 'row', justifyContent: 'center'},
  box: {width: 32, marginHorizontal: 4, alignItems: 'center', justifyContent: 'center'},
  groupEnd: {marginRight: 20},
  cursor: {position: 'absolute', width: 2, height: 24, backgroundColor: kitBlue},
  line: {position: 'absolute', bottom: 0, width: 32, height: 2, borderRadius: 2},
  // Over the boxes, so that pasting and a phone's own proposals reach it; nothing of it is drawn.
  hidden: {...StyleSheet.absoluteFill, opacity: 0, fontSize: 16},
})
