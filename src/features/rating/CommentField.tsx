import {useState} from 'react'
import {StyleSheet, Text, TextInput, View, type TextInputChangeEvent} from 'react-native'
import {kitBlue, kitGreyText, kitNavyText, kitOptionBorder, kitWhite} from '@/design/palette'
import {bodyTextStyle14, captionTextStyle12} from '@/design/text'
import {keptOf} from '@/design/TextField'
import {wordsWith} from '@/values/inputChecks'

type CommentFieldProps = {
  /** What a screen reader says. */
  label: string
  hint: string
  value: string
  onChange: (comment: string) => void
  longest?: number
}

/** The back end takes letters, digits and a few signs. */
const allowed = wordsWith('.,$@')

export function CommentField({label, hint, value, onChange, longest = 510}: CommentFieldProps) {
  const [isFocused, setIsFocused] = useState(false)
  const [unfinished, setUnfinished] = useState<string>()
  const change = ({nativeEvent}: TextInputChangeEvent) => {
    const {text, isComposing} = nativeEvent as {text: string; isComposing?: boolean}
    // On some keyboards an accent comes before its letter, and would be refused alone.
    const isAccent = isComposing && /[´`¨^~]/.test(text)
    setUnfinished(isAccent ? text : undefined)
    if (!isAccent) onChange(keptOf(text, allowed, longest))
  }
  const leave = () => {
    setIsFocused(false)
    setUnfinished(undefined)
  }
  return (
    <View>
      <TextInput
        aria-label={label}
        placeholder={hint}
        placeholderTextColor={kitGreyText}
        value={unfinished ?? value}
        onChange={change}
        onFocus={() => setIsFocused(true)}
        onBlur={leave}
        multiline
        maxLength={longest}
        autoCapitalize="sentences"
        enterKeyHint="done"
        submitBehavior="blurAndSubmit"
        selectionColor={kitBlue}
        style={[bodyTextStyle14(kitNavyText), styles.field, {borderColor: isFocused ? kitBlue : kitOptionBorder}]}
      />
      <Text style={[captionTextStyle12(kitGreyText), styles.counter]}>
        {value.length}/{longest}
      </Text>
    </View>
  )
}

const styles = StyleSheet.create({
  field: {
    height: 150,
    paddingHorizontal: 16,
    paddingVertical: 12,
    borderWidth: 1,
    borderRadius: 18,
    backgroundColor: kitWhite,
    textAlignVertical: 'top',
    outlineWidth: 0,
  },
  counter: {marginTop: 4, textAlign: 'right'},
})
