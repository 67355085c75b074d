import {StyleSheet, Text, View} from 'react-native'
import {kitBlue, kitButtonBlue, kitDisabledText, kitNavyText, kitOptionBorder} from '../palette'
import {Picture} from '../Picture'
import {Tap} from '../Tap'
import {bodyTextStyle14, captionTextStyle12, mediumTextStyle} from '../text'
import {FieldClearButton} from './FieldClearButton'
import {Input} from './Input'

/** Looks like a search box, and opens the page that is one. */
export function SearchPlaceholder({text, onPress}: {text: string; onPress: () => unknown}) {
  return (
    <Tap onPress={onPress} style={styles.search}>
      <Picture name="search-icon.svg" width={20} height={20} />
      <Text style={bodyTextStyle14(kitDisabledText)}>{text}</Text>
    </Tap>
  )
}

type SearchFieldProps = {
  hint: string
  /** What a screen reader says; the hint when left out. */
  label?: string
  value: string
  onChange: (text: string) => void
  onSubmit?: () => unknown
  /** Which characters may be typed, and how many. */
  allowed?: RegExp
  maxLength?: number
  /** False where the search is not all that the page is for. */
  autoFocus?: boolean
  /** The person begins or ends typing. */
  onUse?: (isInUse: boolean) => void
}

export function SearchField({
  hint,
  label = hint,
  value,
  onChange,
  onSubmit,
  allowed,
  maxLength,
  autoFocus = true,
  onUse,
}: SearchFieldProps) {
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
        placeholderTextColor={kitDisabledText}
        aria-label={label}
        autoFocus={autoFocus}
        onFocus={() => onUse?.(true)}
        onBlur={() => onUse?.(false)}
        autoCorrect={false}
        enterKeyHint="search"
        selectionColor={kitBlue}
        style={[mediumTextStyle(kitNavyText), styles.input]}
      />
      {!!value && <FieldClearButton onTap={() => onChange('')} />}
    </View>
  )
}

/** What a search without results says. */
export function NothingFound({query}: {query: string}) {
  return (
    <Text role="status" style={captionTextStyle12(kitDisabledText)}>
      No hay resultados para <Text style={{color: kitNavyText}}>{`"${query}"`}</Text>
    </Text>
  )
}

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
