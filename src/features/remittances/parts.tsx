/*
 * Turns raw record values into display text and draws the small pieces that transfer pages are
 * built from: flags, avatars, hints, titles and tappable rows. Names and currencies go through
 * `rendered` before they are joined, so an empty part leaves no stray space. `RecipientAvatar`
 * builds on `Flag` for its badge. Nothing here keeps state: the caller passes in what is selected
 * and what a tap does.
 */
import type {ReactNode} from 'react'
import {StyleSheet, Text, View} from 'react-native'
import {Heading} from '@/design/Heading'
import {imageGround, NetworkImage} from '@/design/NetworkImage'
import {kitBlue, kitNavyText, paleGround} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {Tap} from '@/design/Tap'
import {buildTextStyle} from '@/design/text'
import {rendered, type AnyText} from '@/values/records'
import {initialsOf} from '@/values/words'

/* Components that several pages on transfers abroad use. */

/** For example "Rosa Quispe". */
export const fullName = (...names: AnyText[]) => names.map(rendered).filter(Boolean).join(' ')

/** Formats an amount, for example "$391 PEN". Returns a dash for an unknown one. */
export const amountIn = (currency: AnyText, amount: string | undefined) =>
  amount === undefined ? '—' : `$${amount} ${rendered(currency)}`.trim()

/**
 * The corner radius follows the size: 8 from 24 upwards, otherwise 5. A flag of 32 gets 8, while
 * the avatar's badges of 16 and 22 get 5.
 */
export function Flag({url, size}: {url: AnyText; size: number}) {
  return (
    <NetworkImage
      url={url}
      loading={imageGround}
      style={{width: size, height: size, borderRadius: size >= 24 ? 8 : 5}}
    />
  )
}

type RecipientAvatarProps = {
  names: AnyText[]
  /** The country's flag. Empty when the country is unknown. */
  flag: AnyText
  isLarge?: boolean
}

/**
 * Hidden from screen readers, so a page that uses it has to give the name as text too. The large
 * form is a circle, 64 wide with a radius of 32; the small one is a square of 44 with corners of
 * 12.
 */
export function RecipientAvatar({names, flag, isLarge = false}: RecipientAvatarProps) {
  // `as const` keeps each pair a tuple, so `box` is typed as a number and `text` as a style rather
  // than both as a mix of the two.
  const [box, text] = isLarge ? ([64, {size: 20, weight: 700}] as const) : ([44, {size: 16, weight: 500}] as const)
  return (
    <View aria-hidden style={[styles.avatar, {width: box, height: box, borderRadius: isLarge ? box / 2 : 12}]}>
      <Text style={buildTextStyle({color: kitNavyText, ...text})}>{initialsOf(...names.map(rendered))}</Text>
      {!!flag && (
        <View style={[styles.badge, isLarge ? styles.onEdge : styles.outside]}>
          <Flag url={flag} size={isLarge ? 22 : 16} />
        </View>
      )}
    </View>
  )
}

type InfoLineProps = {text: AnyText; size?: number; icon?: string; children?: ReactNode}

/** A hint with an icon. `children` continue the text's line. */
export function InfoLine({text, size = 14, icon = 'info_line', children}: InfoLineProps) {
  return (
    <View style={styles.info}>
      <Picture name={icon} width={16} height={16} color={kitBlue} />
      <Text style={[buildTextStyle({color: kitNavyText, size}), styles.infoText]}>
        {text}
        {children}
      </Text>
    </View>
  )
}

export function SectionTitle({text, size = 16}: {text: string; size?: number}) {
  return (
    <Heading size={size} weight={500}>
      {text}
    </Heading>
  )
}

export type ChoiceRowProps = {
  children: ReactNode
  onPress: () => unknown
  /** `undefined` for rows that are buttons, not radio buttons. */
  isSelected?: boolean
}

/**
 * `isSelected` has three meanings: `undefined` gives a button without a mark, `false` an empty
 * radio button and `true` a filled one. Pass `false` for an option that is not chosen; leaving it
 * out changes the role.
 */
export const ChoiceRow = ({children, isSelected, onPress}: ChoiceRowProps) => (
  <Tap
    onPress={onPress}
    role={isSelected === undefined ? 'button' : 'radio'}
    checked={isSelected}
    reach={0}
    style={styles.choice}
  >
    {children}
    {isSelected !== undefined && (
      <Picture name={isSelected ? 'radio-selected.svg' : 'radio-not-selected.svg'} width={20} height={20} />
    )}
  </Tap>
)

const styles = StyleSheet.create({
  choice: {minHeight: 48, flexDirection: 'row', alignItems: 'center', columnGap: 8},
  avatar: {alignItems: 'center', justifyContent: 'center', backgroundColor: paleGround},
  badge: {position: 'absolute'},
  outside: {right: -4, bottom: -4},
  onEdge: {right: 0, bottom: 0},
  info: {flexDirection: 'row', alignItems: 'flex-start', columnGap: 8},
  infoText: {flex: 1},
})
