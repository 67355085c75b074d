/*
 * Shows a contact as a tappable card of fixed size, with the avatar, the name and the caller's
 * children from top to bottom.
 */
import type {ComponentProps, ReactNode} from 'react'
import {StyleSheet, Text} from 'react-native'
import {kitCardBorder, kitNavyText} from '@/design/palette'
import {Tap} from '@/design/Tap'
import {mediumTextStyle} from '@/design/text'
import {ContactAvatar} from './ContactAvatar'

/**
 * Builds on the avatar's own props and hands them on as a whole, so a prop added there is accepted
 * here without a change.
 */
type ContactCardProps = ComponentProps<typeof ContactAvatar> & {
  onPress: (() => unknown) | null
  /** Shown below the name. */
  children: ReactNode
}

/** A contact in a row of cards. */
export const ContactCard = ({onPress, children, ...avatar}: ContactCardProps) => (
  <Tap onPress={onPress} reach={0} style={styles.card}>
    <ContactAvatar {...avatar} />
    <Text numberOfLines={1} style={[mediumTextStyle(kitNavyText), styles.name]}>
      {avatar.name}
    </Text>
    {children}
  </Tap>
)

/**
 * Padding and borders leave 120 - 2 * 8 - 2 * 1 = 102 for the name, which is cut after one line.
 */
const styles = StyleSheet.create({
  card: {
    width: 120,
    height: 140,
    alignItems: 'center',
    justifyContent: 'center',
    rowGap: 8,
    paddingHorizontal: 8,
    borderWidth: 1,
    borderColor: kitCardBorder,
    borderRadius: 16,
  },
  name: {textAlign: 'center'},
})
