import {useImperativeHandle, useRef, useState, type Ref} from 'react'
import {Keyboard, Pressable, StyleSheet, Text, View, type TextInput} from 'react-native'
import {Input} from '@/design/fields/Input'
import {Motion} from '@/design/motion/Motion'
import {kitBlue, kitNavyText, kitOptionBorder} from '@/design/palette'
import {appTextStyle} from '@/design/text'
import {useBusyGuard} from '@/design/useBusyGuard'
import {thenFocus} from './thenFocus'

const boxes = 6

type OtpPinFieldProps = {
  /** Label for screen readers. */
  label: string
  /**
   * Called with the complete code. Once its promise resolves, the field is focused again, unless another page has
   * opened.
   */
  onComplete: (code: string) => unknown
  /** Accepts only digits. `capitals` then has no effect. */
  numeric?: boolean
  capitals?: boolean
  height?: number
  ref?: Ref<TextInput>
}

/** Six boxes over one invisible field. Reports a complete code once, and clears the field for the next one. */
export function OtpPinField({label, onComplete, numeric = false, capitals = true, height = 42, ref}: OtpPinFieldProps) {
  const input = useRef<TextInput>(null)
  useImperativeHandle(ref, () => input.current!, [])
  const [text, setText] = useState('')
  const [isFocused, setIsFocused] = useState(false)

  const report = useBusyGuard(async (code: string) => {
    input.current?.blur()
    Keyboard.dismiss()
    await thenFocus(input, () => onComplete(code))
  })
  const change = (next: string) => {
    setText(next.length < boxes ? next : '')
    if (next.length === boxes) void report(next)
  }

  const active = isFocused ? Math.min(text.length, boxes - 1) : -1
  return (
    <Pressable accessible={false} tabIndex={-1} onPress={() => input.current?.focus()} style={[styles.row, {height}]}>
      {Array.from({length: boxes}, (_, index) => (
        <Box key={index} character={text[index] ?? ''} isActive={index === active} isGroupEnd={index === 2} />
      ))}
      <Input
        ref={input}
        value={text}
        onChange={change}
        // A code that is pasted from a message often contains spaces or a full stop.
        allowed={numeric ? /\d/ : /[a-zA-Z0-9ñÑÀ-ú]/}
        readPasted={numeric ? undefined : findCode}
        maxLength={boxes}
        onFocus={() => setIsFocused(true)}
        onBlur={() => setIsFocused(false)}
        aria-label={label}
        inputMode={numeric ? 'numeric' : 'text'}
        autoCapitalize={capitals && !numeric ? 'characters' : 'none'}
        autoComplete="one-time-code"
        autoCorrect={false}
        autoFocus
        selectionHandleColor="transparent"
        style={styles.hidden}
      />
    </Pressable>
  )
}

/** Finds the code in a whole message: the last word of six characters, if possible one with digits, or else with capitals. */
function findCode(message: string): string {
  const words = message.split(/[^a-zA-Z0-9ñÑÀ-ú]+/).filter(word => word.length === boxes)
  const last = (pattern: RegExp) => words.findLast(word => pattern.test(word))
  return last(/\d/) ?? last(/[A-Z]{2}/) ?? words.at(-1) ?? message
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
  // The field lies over the boxes, so that pasting and the system's suggestions reach it. iOS sends no touches to a
  // field with less opacity, and Android offers no pasting where the cursor is hidden.
  hidden: {...StyleSheet.absoluteFill, opacity: 0.02, color: 'transparent', fontSize: 16, outlineWidth: 0},
})
