/*
 * Lets the user write a comment with restricted characters and shows how much of the limit is
 * used. The caller owns the text; the field itself remembers just whether it has the focus.
 */
import {useState} from 'react'
import {StyleSheet, Text, View} from 'react-native'
import {Input} from '@/design/fields/Input'
import {kitBlue, kitGreyText, kitNavyText, kitOptionBorder, kitWhite} from '@/design/palette'
import {bodyTextStyle14, captionTextStyle12} from '@/design/text'
import {wordsWith} from '@/values/inputChecks'

type CommentFieldProps = {
  /** For screen readers. */
  label: string
  hint: string
  /**
   * Has to be updated from `onChange`, since both the input and the counter show this value.
   */
  value: string
  onChange: (comment: string) => void
  longest?: number
}

/** The back end accepts only these characters, letters and digits. */
const allowed = wordsWith('.,$@')

/**
 * `longest` limits the input and is also the counter's second number: an empty field shows "0/510"
 * by default.
 */
export function CommentField({label, hint, value, onChange, longest = 510}: CommentFieldProps) {
  const [isFocused, setIsFocused] = useState(false)
  // With `blurAndSubmit`, the return key ends the entry instead of adding a line, although the
  // field is multiline.
  return (
    <View>
      <Input
        aria-label={label}
        placeholder={hint}
        placeholderTextColor={kitGreyText}
        value={value}
        onChange={onChange}
        allowed={allowed}
        onFocus={() => setIsFocused(true)}
        onBlur={() => setIsFocused(false)}
        multiline
        maxLength={longest}
        autoCapitalize="sentences"
        enterKeyHint="done"
        submitBehavior="blurAndSubmit"
        selectionColor={kitBlue}
        style={[bodyTextStyle14(kitNavyText), styles.field, {borderColor: isFocused ? kitBlue : kitOptionBorder}]}
      />
      <Text style={[captionTextStyle12(kitGreyText), styles.counter]}>{`${value.length}/${longest}`}</Text>
    </View>
  )
}

/**
 * The browser's outline is removed because the border colour shows the focus. Android needs
 * `textAlignVertical` to start the text at the top.
 */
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
