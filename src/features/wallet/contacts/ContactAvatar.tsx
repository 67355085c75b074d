/*
 * Draws a square of 44 by 44 that stands for a contact, with initials over a tinted ground,
 * account marks at the bottom right and a removal mark at the top right. It keeps no state, so the
 * same props give the same picture. The whole avatar is hidden from screen readers, so whatever
 * surrounds it has to give the contact's name.
 */
import {StyleSheet, Text, View} from 'react-native'
import {kitDisabledFill, kitErrorRed, kitNavyText, kitWhite} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {subtitleTextStyle} from '@/design/text'

type ContactAvatarProps = {
  name: string
  /**
   * Decides two things: the picture on the ground and the first of the small marks.
   */
  hasWallet?: boolean
  hasBankAccount?: boolean
  /** The avatar of the user. */
  isMe?: boolean
  /** Shows that a tap removes the contact from the selection. */
  isChosen?: boolean
}

/** The initials of a contact, with marks for their accounts. */
export function ContactAvatar({name, hasWallet, hasBankAccount, isMe, isChosen}: ContactAvatarProps) {
  return (
    <View aria-hidden style={styles.avatar}>
      <View style={[styles.ground, StyleSheet.absoluteFill]}>
        {hasWallet && <Picture name="lib/assets/avatar_bg.png" width={44} height={44} fit="cover" />}
      </View>
      <Text style={subtitleTextStyle({color: kitNavyText})}>{isMe ? 'Yo' : contactInitials(name)}</Text>
      <View style={styles.accounts}>
        {hasWallet && <Picture name="lib/assets/wallet_mini_avatar.png" width={18} height={18} />}
        {hasBankAccount && <Picture name="lib/assets/wallet_bank_mini_icon.png" width={18} height={18} />}
      </View>
      {isChosen && (
        <View style={styles.removal}>
          <Picture name="icon_close.svg" width={8} height={8} color={kitWhite} />
        </View>
      )}
    </View>
  )
}

/** Returns "AS" for "Ana Soto Vidal", and the first letter of a single word. */
function contactInitials(name: string): string {
  // Empty pieces are dropped, so two spaces after "Ana" in "Ana  Soto" still give "Ana" and
  // "Soto". An empty name leaves both at ''.
  const [first = '', second = ''] = name.split(' ').filter(Boolean)
  const letters = second ? [first, second] : [name]
  // Array.from splits by code point, so "🎸 Lucía" gives "🎸L" and not half an emoji. An empty name
  // gives ''.
  return letters.map(word => Array.from(word)[0] ?? '').join('')
}

/**
 * The negative offsets let the marks stick out of the square, so only the ground clips its
 * content.
 */
const styles = StyleSheet.create({
  avatar: {width: 44, height: 44, alignItems: 'center', justifyContent: 'center'},
  ground: {borderRadius: 12, overflow: 'hidden', backgroundColor: kitDisabledFill},
  accounts: {position: 'absolute', right: -5, bottom: -5, flexDirection: 'row'},
  removal: {
    position: 'absolute',
    top: -4,
    right: -4,
    width: 16,
    height: 16,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderColor: kitWhite,
    borderRadius: 8,
    backgroundColor: kitErrorRed,
  },
})
