/*
 * Lays out a titled page and the cards that go on it, without knowing what a choice does: a card
 * hands its tap to `onPress`. The icon, the badge and the scene are rendered only when given, and
 * the texts fill the width that remains between them.
 */
import type {ReactNode} from 'react'
import {StyleSheet, Text, View} from 'react-native'
import {Heading} from '@/design/Heading'
import {kitCardBorder, kitGreyText, kitNavyText, kitWhite} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {Screen} from '@/design/Screen'
import {Tap} from '@/design/Tap'
import {bodyTextStyle14, mediumTextStyle12, subtitleTextStyle} from '@/design/text'
import {useLines} from '@/design/useLines'

/** A page with a choice of ways to top up or withdraw. */
export function ChoiceScreen({title, children}: {title: string; children: ReactNode}) {
  return (
    <Screen hasSystemBack={false}>
      <Heading size={24} style={styles.title}>
        {title}
      </Heading>
      <View style={styles.cards}>{children}</View>
    </Screen>
  )
}

type ChoiceCardProps = {
  title: string
  subtitle: string
  /** Shown before the texts. */
  icon?: string
  /** Shown above the texts. The recommended choice has a `scene` beside them, too. */
  badge?: {text: string; color: string}
  scene?: string
  onPress: () => unknown
}

export function ChoiceCard({title, subtitle, icon, badge, scene, onPress}: ChoiceCardProps) {
  // Both hooks run before the conditional parts below, because React needs the same hooks in the
  // same order on each render.
  const [heading, text] = [useLines(title), useLines(subtitle)]
  return (
    <Tap onPress={onPress} reach={0} style={styles.card}>
      {icon && <Picture name={icon} width={40} height={40} />}
      <View style={[styles.texts, !!badge && styles.tall]}>
        {badge && (
          <View style={styles.above}>
            <Badge {...badge} />
          </View>
        )}
        <Text style={subtitleTextStyle({color: kitNavyText})}>{heading}</Text>
        <Text style={bodyTextStyle14(kitGreyText)}>{text}</Text>
      </View>
      {scene && <Picture name={scene} width={112} height={112} />}
    </Tap>
  )
}

/**
 * The text is white whatever the `color`, so the colour has to be dark enough to read it on.
 * `alignSelf` in its style keeps the box as wide as its text instead of stretching it.
 */
export function Badge({text, color}: {text: string; color: string}) {
  return (
    <View style={[styles.badge, {backgroundColor: color}]}>
      <Text style={mediumTextStyle12(kitWhite)}>{text}</Text>
    </View>
  )
}

/**
 * `tall` follows `texts` in the card's style array, so its vertical padding of 16 replaces the 12
 * when there is a badge. A card with little text still gets a height of 72 from `minHeight`.
 */
const styles = StyleSheet.create({
  title: {marginTop: 12, marginBottom: 28},
  cards: {rowGap: 12},
  card: {
    minHeight: 72,
    flexDirection: 'row',
    alignItems: 'center',
    columnGap: 16,
    paddingLeft: 20,
    paddingRight: 12,
    borderWidth: 1,
    borderColor: kitCardBorder,
    borderRadius: 18,
    backgroundColor: kitWhite,
  },
  texts: {flex: 1, rowGap: 4, paddingVertical: 12},
  tall: {paddingVertical: 16},
  above: {marginBottom: 16},
  badge: {alignSelf: 'flex-start', paddingHorizontal: 10, paddingVertical: 3, borderRadius: 12},
})
