/*
 * Provides the parts of a search: a button that looks like the field, the field itself and the
 * message for an empty result. The button and the field share the `search` style, so they have the
 * same size and shape. The field holds no text of its own: the caller stores what `onChange`
 * reports and passes it back as `value`.
 */
import {StyleSheet, Text, View} from 'react-native'
import {kitBlue, kitButtonBlue, kitGreyText, kitNavyText, kitOptionBorder} from '../palette'
import {Picture} from '../Picture'
import {Tap} from '../Tap'
import {bodyTextStyle14, captionTextStyle12, mediumTextStyle} from '../text'
import {FieldClearButton} from './FieldClearButton'
import {Input} from './Input'

/** Looks like a search field, but opens the search page. */
export function SearchPlaceholder({text, onPress}: {text: string; onPress: () => unknown}) {
  return (
    <Tap onPress={onPress} style={styles.search}>
      <Picture name="search-icon.svg" width={20} height={20} />
      <Text style={bodyTextStyle14(kitGreyText)}>{text}</Text>
    </Tap>
  )
}

type SearchFieldProps = {
  hint: string
  /** Text for screen readers. Without it, they read the hint. */
  label?: string
  value: string
  /**
   * The clear button calls this too, with `''`, so the caller must accept an empty text.
   */
  onChange: (text: string) => void
  onSubmit?: () => unknown
  /** Allowed characters. */
  allowed?: RegExp
  maxLength?: number
  /** False on pages whose main purpose is not the search. */
  autoFocus?: boolean
  onFocus?: () => unknown
}

/**
 * The field takes the focus when it appears unless the caller passes `autoFocus={false}`.
 */
export function SearchField({
  hint,
  label = hint,
  value,
  onChange,
  onSubmit,
  allowed,
  maxLength,
  autoFocus = true,
  onFocus,
}: SearchFieldProps) {
  // `searching` comes after `search`, so its border colour wins. The clear button is there only
  // while there is text to clear.
  return (
    <View style={[styles.search, styles.searching]}>
      <Picture name="search-icon.svg" width={20} height={20} />
      <Input
        value={value}
        onChange={onChange}
        allowed={allowed}
        maxLength={maxLength}
        onSubmitEditing={() => void onSubmit?.()}
        placeholder={hint}
        placeholderTextColor={kitGreyText}
        aria-label={label}
        autoFocus={autoFocus}
        onFocus={() => void onFocus?.()}
        autoCorrect={false}
        enterKeyHint="search"
        selectionColor={kitBlue}
        style={[mediumTextStyle(kitNavyText), styles.input]}
      />
      {!!value && <FieldClearButton onTap={() => onChange('')} />}
    </View>
  )
}

/** Says that a search has no results. */
export function NothingFound({query}: {query: string}) {
  // `role="status"` lets screen readers announce the message without moving the focus to it.
  return (
    <Text role="status" style={captionTextStyle12(kitGreyText)}>
      No hay resultados para <Text style={{color: kitNavyText}}>{`"${query}"`}</Text>
    </Text>
  )
}

/**
 * In browsers an input has a minimum width of its own. `minWidth: 0` lets it shrink to leave room
 * for the clear button.
 */
const styles = StyleSheet.create({
  search: {
    height: 48,
    flexDirection: 'row',
    alignItems: 'center',
    columnGap: 8,
    paddingHorizontal: 16,
    borderWidth: 1,
    borderColor: kitOptionBorder,
    borderRadius: 16,
  },
  searching: {borderColor: kitButtonBlue},
  input: {flex: 1, minWidth: 0, height: '100%', padding: 0, outlineWidth: 0},
})
