/*
 * Building blocks for the filter and sort sheets and for the chips above the station list. The
 * components keep no state: values come in as props and taps go out through callbacks, so the
 * caller decides what a tap changes. A sheet is composed from the outside in, with a frame,
 * sections inside it, and rows or chips inside those. The two rows are observers, because they
 * read `selected` and `enabled` from an option object that can change while the sheet is open. The
 * other components get plain values and change only when their parent renders again.
 */
import {observer} from 'mobx-react-lite'
import type {ReactNode} from 'react'
import {ScrollView, StyleSheet, Text, View} from 'react-native'
import {Heading} from '@/design/Heading'
import {CloseControl} from '@/design/controls/CloseControl'
import {OrvelButton} from '@/design/OrvelButton'
import {OrvelButtonStyle} from '@/design/OrvelButtonStyle'
import {
  hairline,
  kitButtonBlue,
  kitGreyText,
  kitNavyText,
  kitOptionBorder,
  kitWhite,
  withOpacity,
} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {screenSize} from '@/design/screen'
import {Sheet} from '@/design/Sheet'
import {Switch} from '@/design/controls/Switch'
import {Tap} from '@/design/Tap'
import {bodyTextStyle14, buildTextStyle, mediumTextStyle} from '@/design/text'
import type {FilterOption} from './FilterSections'

type FrameProps = {
  title: string
  onClose: () => void
  /** Full height, for long contents. */
  isTall?: boolean
  /** Bar that stays visible below the options. */
  bar?: ReactNode
  children: ReactNode
}

export function FilterSheetFrame({title, onClose, isTall = false, bar, children}: FrameProps) {
  // Shared by both variants. In the tall one it stands outside the ScrollView, so the title and
  // the close control stay in place while the options scroll.
  const heading = (
    <View style={styles.heading}>
      <Heading size={16} style={styles.stretch}>
        {title}
      </Heading>
      <CloseControl on="sheet" />
    </View>
  )
  if (!isTall) {
    return (
      <Sheet onClose={onClose} label={title} radius={24} dim={0.7}>
        {heading}
        <View style={styles.content}>{children}</View>
        {bar}
      </Sheet>
    )
  }
  // `scrolls={false}` goes with the ScrollView below, which moves only the options between the
  // heading and the bar. `above` is a tenth of the screen height, read at each render: 80 on a
  // screen 800 high.
  return (
    <Sheet onClose={onClose} label={title} radius={24} dim={0.7} scrolls={false} above={screenSize().height * 0.1}>
      {heading}
      <ScrollView style={styles.stretch} contentContainerStyle={styles.content}>
        {children}
      </ScrollView>
      {bar}
    </Sheet>
  )
}

/** Buttons without an action are disabled. */
export function FilterActionBar({onClear, onFilter}: {onClear?: () => unknown; onFilter?: () => unknown}) {
  return (
    <View style={styles.bar}>
      <OrvelButton size="normal" label="Limpiar" style={OrvelButtonStyle.text} onPressed={onClear} />
      <OrvelButton size="normal" label="Filtrar" onPressed={onFilter} />
    </View>
  )
}

export function FilterSection({title, children}: {title?: string; children: ReactNode}) {
  // A group without a label would tell a screen reader nothing, so the role is set only together
  // with a title. `!!title` yields a boolean, because a bare string in a View would be text
  // outside a `Text`, which React Native does not allow.
  return (
    <View role={title ? 'group' : undefined} aria-label={title} style={styles.section}>
      {!!title && (
        <Heading size={14} weight={500}>
          {title}
        </Heading>
      )}
      {children}
    </View>
  )
}

/**
 * The order within a tuple is usual, chosen, disabled; `OptionRow` takes the entries apart by
 * position. The keys are also passed on as the `role` of the row, so a new kind must be named like
 * a valid role.
 */
const marks = {
  radio: ['radio_button_default.svg', 'radio_button_active.svg', 'radio_button_disabled.svg'],
  checkbox: ['checkbox_default.svg', 'checkbox_selected.svg', 'checkbox_disabled.svg'],
} as const

type OptionRowProps = {
  kind: keyof typeof marks
  /**
   * Just these three fields, so that a caller can pass a small literal instead of a complete
   * `FilterOption`.
   */
  option: Pick<FilterOption, 'name' | 'selected' | 'enabled'>
  onPress: () => unknown
}

/** Observes the option, because another choice may change it. */
export const OptionRow = observer(function OptionRow({kind, option, onPress}: OptionRowProps) {
  // Read inside the observed function, so that MobX tracks these fields for this row. If the
  // parent read them, one changed option would render the whole sheet again.
  const {name, selected, enabled} = option
  const [usual, chosen, off] = marks[kind]
  // `enabled` takes precedence over `selected` in the picture: a disabled option shows the third
  // mark even if it is selected, while `checked` still reports the selection. An enabled, selected
  // radio shows 'radio_button_active.svg'.
  return (
    <Tap role={kind} checked={selected} onPress={enabled ? onPress : undefined} reach={0} style={styles.option}>
      <Picture name={enabled ? (selected ? chosen : usual) : off} width={24} height={24} />
      <Text style={[mediumTextStyle(enabled ? kitGreyText : kitOptionBorder), styles.stretch]}>{name}</Text>
    </Tap>
  )
})

type SwitchRowProps = {option: FilterOption; onChange: () => unknown}

/**
 * `onChange` is declared without a value, so the caller has to toggle the option itself; the
 * switch follows once `option.selected` has changed. A disabled row is dimmed as a whole and its
 * switch gets no handler.
 */
export const SwitchRow = observer(function SwitchRow({option, onChange}: SwitchRowProps) {
  const {name, selected, enabled} = option
  return (
    <View style={[styles.option, !enabled && styles.off]}>
      <Text style={[mediumTextStyle(kitNavyText), styles.stretch]}>{name}</Text>
      <Switch isOn={selected} onChange={enabled ? onChange : undefined} label={name} />
    </View>
  )
})

export function FilterChoiceChip({
  label,
  selected,
  onPress,
}: {
  label: string
  selected: boolean
  onPress: () => unknown
}) {
  return (
    <Tap selected={selected} onPress={onPress} reach={4} style={[styles.choice, selected && styles.chosen]}>
      <Text style={mediumTextStyle(selected ? kitWhite : kitGreyText)}>{label}</Text>
    </Tap>
  )
}

/**
 * A chip needs `label` or `name`, since screen readers are given the first of `name` and `label`
 * that is set.
 */
type FilterChipProps = {
  label?: string
  icon: string
  /** Label for screen readers where there is only an icon. */
  name?: string
  /** The choice differs from the default. */
  isHighlighted: boolean
  /**
   * Shown as a badge only above 0, so a caller can pass its count unchecked.
   */
  count?: number
  onPress: () => unknown
}

/** Button above a list that opens a filter or the sort order. */
export function FilterChip({label, icon, name, isHighlighted, count = 0, onPress}: FilterChipProps) {
  const color = isHighlighted ? kitNavyText : kitGreyText
  // The badge is guarded by `count > 0` and not by `count` alone, which for 0 would put the number
  // itself into the row, outside a `Text`.
  return (
    <Tap onPress={onPress} label={name ?? label} style={[styles.chip, isHighlighted && styles.highlighted]} reach={2}>
      {!!label && (
        <Text numberOfLines={1} style={[mediumTextStyle(color), styles.label]}>
          {label}
        </Text>
      )}
      <Picture name={icon} width={18} height={18} color={color} />
      {count > 0 && (
        <View style={styles.badge}>
          <Text style={buildTextStyle({color: kitWhite, size: 10, weight: 500})}>{count}</Text>
        </View>
      )}
    </Tap>
  )
}

/** Shown when no station matches the filters. */
export function NoMatchPanel({onClear}: {onClear: () => unknown}) {
  return (
    <View style={styles.noMatch}>
      <Picture name="icon_filter.svg" width={72} height={72} />
      <Text style={[mediumTextStyle(kitNavyText), styles.noMatchTitle]}>¡No encontramos coincidencias!</Text>
      <Text style={[bodyTextStyle14(kitGreyText), styles.centred]}>
        Modifica los filtros avanzados para obtener mejores resultados
      </Text>
      <OrvelButton size="normal" label="Limpiar Filtros" style={OrvelButtonStyle.outlined} onPressed={onClear} />
    </View>
  )
}

/**
 * The badge is positioned absolutely, so it overlaps the chip's corner without widening it. Its
 * `minWidth` equals its height and its radius is half of that: one digit gives a circle of 18,
 * more digits a pill. `label` may shrink, so a long name is cut to one line.
 */
const styles = StyleSheet.create({
  stretch: {flex: 1},
  heading: {flexDirection: 'row', alignItems: 'center', paddingHorizontal: 24, paddingTop: 20, paddingBottom: 12},
  content: {paddingHorizontal: 24, paddingBottom: 24},
  bar: {
    flexDirection: 'row',
    justifyContent: 'flex-end',
    columnGap: 8,
    paddingHorizontal: 24,
    paddingVertical: 12,
    borderTopWidth: 1,
    borderColor: hairline,
  },
  section: {rowGap: 4, paddingVertical: 16, borderBottomWidth: 1, borderColor: hairline},
  option: {flexDirection: 'row', alignItems: 'center', columnGap: 8, minHeight: 40},
  off: {opacity: 0.5},
  choice: {
    maxWidth: '100%',
    paddingHorizontal: 16,
    paddingVertical: 8,
    borderWidth: 1,
    borderColor: kitOptionBorder,
    borderRadius: 24,
    backgroundColor: kitWhite,
  },
  chosen: {borderColor: kitButtonBlue, backgroundColor: kitButtonBlue},
  chip: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    columnGap: 6,
    minHeight: 36,
    flexShrink: 1,
    paddingHorizontal: 14,
    borderWidth: 1,
    borderColor: kitOptionBorder,
    borderRadius: 24,
  },
  highlighted: {borderColor: kitNavyText, backgroundColor: withOpacity(kitNavyText, 0.05)},
  label: {flexShrink: 1},
  badge: {
    position: 'absolute',
    top: -6,
    right: -2,
    minWidth: 18,
    height: 18,
    paddingHorizontal: 4,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 9,
    backgroundColor: kitNavyText,
  },
  noMatch: {alignItems: 'center', paddingHorizontal: 24, paddingVertical: 24, rowGap: 4},
  noMatchTitle: {marginTop: 8},
  centred: {textAlign: 'center', marginBottom: 20},
})
