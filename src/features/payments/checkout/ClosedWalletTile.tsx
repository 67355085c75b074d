/*
 * Shows the wallet as a tile that can't be chosen, with a badge, a masked balance and a notice.
 * The wallet's state is turned into a trouble by walletMeaning, and reasonOf turns that into the
 * texts and an optional link. The link either calls support, opens the recovery page or runs the
 * caller's onRefresh, depending on the trouble.
 */
import {StyleSheet, Text, View} from 'react-native'
import {InlineLink} from '@/design/controls/InlineLink'
import {openRoute} from '@/design/navigation'
import {Notice} from '@/design/notices/Notice'
import {kitDisabledText} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {bodyTextStyle14} from '@/design/text'
import {AppConfig} from '@/network/endpoints'
import {callSupport} from '@/network/support'
import {walletMeaning, type WalletState, type WalletTrouble} from '@/session/paymentMethods/walletStates'
import {WalletTile} from './WalletTile'

/**
 * The text runs straight into the link, so a text with a link ends in a space.
 */
type Reason = {badge: string; text: string; link?: [text: string, onPress: () => unknown]}

const phone: Reason['link'] = [AppConfig.supportPhone.shown, callSupport]
/**
 * Also used for a wallet in the 'opening' trouble, which gets the same recovery link.
 */
const inactive: Reason = {
  badge: 'Cuenta inactiva',
  text: 'Por tu seguridad tu cuenta quedó inactiva. ',
  link: ['Recupera tu cuenta.', () => openRoute('/orvelpay/inactiva', {isForCheckout: true})],
}
/**
 * 'unasked' is excluded because its link needs the onRefresh of the current render, which a
 * constant can't hold. The Record type makes a newly added trouble a type error until it has a
 * text here.
 */
const reasons: Record<Exclude<WalletTrouble, 'unasked'>, Reason> = {
  closed: {
    badge: 'Cuenta cerrada',
    text: 'Tu cuenta se encuentra cerrada. Si\ntienes dudas contáctanos al ',
    link: phone,
  },
  blocked: {
    badge: 'Cuenta bloqueada',
    text: 'Por tu seguridad tu cuenta ha sido bloqueada. Recupera tu cuenta desde el home de la app',
  },
  barred: {
    badge: 'Cuenta bloqueada',
    text: 'Tu cuenta se encuentra bloqueada. Si tienes dudas contáctanos al ',
    link: phone,
  },
  opening: inactive,
  inactive,
}

/**
 * A state for which walletMeaning names no trouble is treated as inactive, so the tile has a
 * reason to show in that case too.
 */
function reasonOf(state: WalletState, onRefresh: () => unknown): Reason {
  const {trouble = 'inactive'} = walletMeaning(state)
  if (trouble !== 'unasked') return reasons[trouble]
  return {
    badge: 'Cuenta inactiva',
    text: 'Error en la consulta, por favor ',
    link: ['Vuelve a cargar.', onRefresh],
  }
}

/** Tells why the wallet can't pay now, and what the user can do. */
export function ClosedWalletTile({state, onRefresh}: {state: WalletState; onRefresh: () => unknown}) {
  const {badge, text, link} = reasonOf(state, onRefresh)
  // The mask is fixed text and the eye is a plain picture, so nothing here reveals a balance.
  const balance = (
    <View style={styles.balance}>
      <Text style={bodyTextStyle14(kitDisabledText)}>{'Saldo $****** '}</Text>
      <Picture name="wallet_eye_off_inactive.svg" width={16} height={16} />
    </View>
  )
  return (
    <WalletTile
      badge={badge}
      balance={balance}
      mark={<Picture name="radio_button_disabled.svg" width={24} height={24} />}
    >
      <Notice>
        {text}
        {link && <InlineLink text={link[0]} onPress={link[1]} />}
      </Notice>
    </WalletTile>
  )
}

const styles = StyleSheet.create({
  balance: {flexDirection: 'row', alignItems: 'center', columnGap: 6},
})
