import {observer} from 'mobx-react-lite'
import {StyleSheet, Text, View} from 'react-native'
import {kitBlue, kitGreen, kitGreyText, kitNavyText, kitToastNavy, kitWhite} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {Tap} from '@/design/Tap'
import {bodyTextStyle14, captionTextStyle12, mediumTextStyle12, subtitleTextStyle} from '@/design/text'
import {meaningOf, type CardState} from '../cards/cardStates'
import {openCardsHub} from '../cards/openCards'
import {areAllCardsKnown, findCard} from '../cards/ownCards'
import {wallet} from '../WalletStore'

/**
 * Returns `false` when an offer replaces the cards: the user has none, or all are new or closed and in the same state.
 */
function showsCards() {
  const kinds = [findCard('D'), findCard('F')].filter(card => !!card)
  const states = new Set(kinds.map(({tarjetaEstadoOrvel}) => tarjetaEstadoOrvel))
  const isInactive = (state: CardState) => ['new', 'closed'].includes(meaningOf(state).stage)
  return !areAllCardsKnown() || states.size === 2 || [...states].some(state => !isInactive(state))
}

/** Opens the prepaid cards, or offers them to a user without any. */
export const CardsEntry = observer(function CardsEntry() {
  const texts = wallet().personalAccount?.contenidoDinamicoCards
  if (!texts) return null
  const {title, subtitle, lockEnvelopeText, greenTagText} = texts.cardHomeOrvelPay
  const isActive = showsCards()
  const color = isActive ? kitWhite : kitNavyText
  return (
    <Tap onPress={openCardsHub} style={[styles.card, isActive ? styles.active : styles.offer]}>
      <View style={styles.texts}>
        <View style={styles.line}>
          <Text numberOfLines={2} style={[subtitleTextStyle({color}), styles.title]}>
            {title}
          </Text>
          {!isActive && !!greenTagText && (
            <Text numberOfLines={2} style={[mediumTextStyle12(kitNavyText), styles.tag]}>
              {greenTagText}
            </Text>
          )}
        </View>
        <Text numberOfLines={2} style={bodyTextStyle14(isActive ? color : kitGreyText)}>
          {subtitle}
        </Text>
      </View>
      <Picture
        name={isActive ? 'mastercard_icon.svg' : 'orvel_pay_cut_card.svg'}
        width={isActive ? 44 : 72}
        height={56}
      />
      {isActive && !!lockEnvelopeText && (
        <View style={styles.lock}>
          <Picture name="lock_icon.svg" width={14} height={14} color={kitWhite} />
          <Text style={captionTextStyle12(kitWhite)}>{lockEnvelopeText}</Text>
        </View>
      )}
    </Tap>
  )
})

const styles = StyleSheet.create({
  card: {minHeight: 85, flexDirection: 'row', alignItems: 'center', columnGap: 12, padding: 16, borderRadius: 20},
  active: {backgroundColor: kitBlue},
  offer: {backgroundColor: kitWhite, boxShadow: '0 2px 8px #0C122D1A'},
  texts: {flex: 1, rowGap: 4},
  line: {flexDirection: 'row', alignItems: 'center', columnGap: 8},
  title: {flexShrink: 1},
  tag: {paddingHorizontal: 8, paddingVertical: 2, borderRadius: 12, backgroundColor: kitGreen},
  lock: {
    position: 'absolute',
    right: 12,
    bottom: 8,
    flexDirection: 'row',
    alignItems: 'center',
    columnGap: 4,
    paddingHorizontal: 8,
    paddingVertical: 4,
    borderRadius: 12,
    backgroundColor: kitToastNavy,
  },
})
