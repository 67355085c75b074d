/*
 * Draws the hub's tiles for the digital and the physical card. Each tile asks the cardHome() store
 * for the card's current state and maps it to one of several cases: offer a card, continue an
 * unfinished one, or open the page of a card in use. The physical tile has a further case for a
 * card without a PIN. Offers share one layout and owned cards another, so the tiles differ mainly
 * in their conditions, their events and where a tap leads.
 */
import {observer} from 'mobx-react-lite'
import {StyleSheet, Text, View} from 'react-native'
import {
  kitBannerBlue,
  kitBlue,
  kitCardBorder,
  kitDisabledFill,
  kitGreyText,
  kitNavyText,
  kitOptionBorder,
  kitWhite,
  withOpacity,
} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {Tap} from '@/design/Tap'
import {captionTextStyle12, mediumTextStyle12, subtitleTextStyle} from '@/design/text'
import {requestPinFromUser} from '@/features/pin'
import {openRoute} from '@/design/navigation'
import {rendered, type AnyText} from '@/values/records'
import type {WalletAccount} from '../../walletData'
import {logOptionButton} from '../../walletEvents'
import {logCardTap, logTileTap} from '../cardEvents'
import {cardHome} from '../CardHome'
import type {CardKind} from '../cardRecords'
import {cardActivation} from '../digital/CardActivation'
import {meaningOf, type CardState} from '../cardStates'
import {Dots} from '../Dots'
import {openCardPage, openDigitalIntroduction, openPhysicalIntroduction} from '../entries'
import {CardTileStateChip} from '../home/CardStatusChip'
import type {OwnCard} from '../ownCards'
import {cardAssignment} from '../physical/CardAssignment'

/**
 * Taken from the digital card's entry but used for both tiles, so the physical card's texts must
 * have the same shape.
 */
type Texts = WalletAccount['contenidoDinamicoCards']['cardHomeTarjetaDigital']
type CardTileProps = {texts: Texts; card?: OwnCard}

/**
 * Returns whether the tile offers a new card in place of this one. A card in an unknown state stays, because its page
 * loads the state from the issuer.
 */
const isReplaced = (state: CardState) => ['none', 'closed'].includes(meaningOf(state).stage)

/** Shows the digital card, or offers one. */
export const DigitalCardTile = observer(function DigitalCardTile({texts, card}: CardTileProps) {
  // The state is asked of the store instead of being read from the card passed in. Without a card
  // it is undefined.
  const state = card && cardHome().stateOf(card)
  // A card whose state is undefined is treated like no card. The check also narrows both values
  // for the code below.
  if (!card || state === undefined || isReplaced(state)) {
    const open = () => openDigitalIntroduction({isFromTile: true})
    return <OfferTile texts={texts} picture="no_digital_card_bg.svg" button="light" onPress={open} />
  }
  // The 'new' stage resumes an activation already begun. No `button` is passed, so the tile has no
  // pill and the tap on the tile itself is the way in.
  if (meaningOf(state).stage === 'new') {
    const activate = () => {
      logTileTap('D', state)
      cardActivation().follow(card)
    }
    return <OfferTile texts={texts} picture="inactive_digital_card_bg.svg" onPress={activate} />
  }
  // Reached by every stage other than 'none', 'closed' and 'new', including locked cards, so their
  // page stays reachable.
  const open = () => {
    logTileTap('D', state)
    logOptionButton('oPayGen_card_tarjetaDigital_activa')
    return openCardPage('D', card)
  }
  return <OwnCardTile kind="D" title={texts.title} card={card} state={state} onPress={open} />
})

/** Shows the physical card, or offers one. If the card has no PIN yet, the user sets it first. */
export const PhysicalCardTile = observer(function PhysicalCardTile({texts, card}: CardTileProps) {
  const state = card && cardHome().stateOf(card)
  // The stage is false when there is no state, so the comparisons with stage names below simply
  // fail.
  const stage = state !== undefined && meaningOf(state).stage
  // A closed card needs no PIN.
  if (card && state !== undefined && !card.pinActivo && stage !== 'closed') {
    // This case must stay ahead of the others. A 'new' card with pinActivo false lands here first,
    // and shows the activation tile only once its PIN is set. A closed card skips it and falls
    // through to the offer of a new one.
    return (
      <OfferTile
        texts={texts}
        picture="no_pin_physical_bg.svg"
        button="solid"
        onPress={() => openPhysicalCardPinSetup(card, state)}
      />
    )
  }
  // Without a PIN, only a missing card, an undefined state or a closed card gets this far, and all
  // three lead to the introduction.
  if (!card || state === undefined || isReplaced(state)) {
    const open = () => openPhysicalIntroduction({isFromTile: true})
    return <OfferTile texts={texts} picture="no_physical_card_bg.svg" button="light" onPress={open} />
  }
  // The card has its PIN by now, so what remains is to resume its assignment.
  if (stage === 'new') {
    const look = () => {
      logTileTap('F', state)
      cardAssignment().resume(card)
    }
    return <OfferTile texts={texts} picture="inactive_physical_card_bg.svg" onPress={look} />
  }
  // Two events are sent before the page opens: one carries the kind and state, the other has a
  // fixed name.
  const open = () => {
    logTileTap('F', state)
    logCardTap('oPayGen_card_tarjetaFisica_activa')
    return openCardPage('F', card)
  }
  return <OwnCardTile kind="F" title={texts.title} card={card} state={state} onPress={open} />
})

/**
 * The tap is logged before the PIN prompt, so abandoned attempts count too. Only the status
 * 'valid' opens the route; with any other the user stays on the hub without a message from here.
 */
async function openPhysicalCardPinSetup({tarjetaId}: OwnCard, state: CardState) {
  logTileTap('F', state)
  const {pinStatus} = await requestPinFromUser()
  if (pinStatus === 'valid') openRoute('/orvelpay/tarjetas/clave', {tarjetaId, purpose: 'setUp'})
}

type OwnCardTileProps = {kind: CardKind; title: AnyText; card: OwnCard; state: CardState; onPress: () => unknown}

function OwnCardTile({kind, title, card, state, onPress}: OwnCardTileProps) {
  // Builds the spoken name. The title 'Tarjeta' and the digits '1234' give 'Tarjeta terminada en
  // 1234'; if either is empty it is dropped together with the joining words.
  const name = [rendered(title), card.ultimos4Digitos].filter(Boolean).join(' terminada en ')
  // An active card adds nothing to the label, just as it shows no chip. Other states add the same
  // short words the chip displays.
  const shownState = state === 'ACTIVA' ? undefined : meaningOf(state).words?.[1]
  // Grey follows isLive, not the chip: a state other than 'ACTIVA' that is still live keeps its
  // colours and shows the chip as well.
  const isGrey = !meaningOf(state).isLive
  const color = isGrey ? kitOptionBorder : kitWhite
  // The texture is the first child so that the text is painted over it, and it is left out on grey
  // tiles. The stretching View pushes the number and the logo to the bottom edge whatever the
  // title's length.
  return (
    <Tap
      onPress={onPress}
      reach={0}
      label={[name, shownState].filter(Boolean).join(', ')}
      style={[styles.tile, {backgroundColor: isGrey ? kitDisabledFill : kind === 'D' ? kitBlue : '#001DA0'}]}
    >
      {kind === 'F' && !isGrey && (
        <View style={styles.texture}>
          <Picture name="physical_card_horizontal_texture.svg" width="100%" height="100%" fit="cover" />
        </View>
      )}
      <View style={styles.line}>
        <Text numberOfLines={2} style={[subtitleTextStyle({color: isGrey ? kitGreyText : kitWhite}), styles.stretch]}>
          {title}
        </Text>
        <View style={[styles.arrow, isGrey && styles.greyArrow]}>
          <Picture name="chevron_right.svg" width={16} height={16} color={isGrey ? kitGreyText : kitWhite} />
        </View>
      </View>
      {!!state && state !== 'ACTIVA' && <CardTileStateChip state={state} />}
      <View style={styles.stretch} />
      {kind === 'F' && (
        <Picture
          name={isGrey ? 'physical_card_locked_home_chip.svg' : 'physical_card_home_chip.svg'}
          width={32}
          height={24}
        />
      )}
      <View style={styles.line}>
        <View style={styles.number}>
          <Dots count={4} size={7} color={color} />
          <Text style={subtitleTextStyle({color: isGrey ? kitGreyText : kitWhite})}>{card.ultimos4Digitos}</Text>
        </View>
        <Picture name={isGrey ? 'mastercard_locked_icon.svg' : 'mastercard_icon.svg'} width={28} />
      </View>
    </Tap>
  )
}

/** Opaque, because a long text lies over the picture. */
const lightPill = '#E9EDFF'

/**
 * Leaving out `button` removes the pill but not the action, because the whole tile is pressable.
 */
type OfferTileProps = {texts: Texts; picture: string; button?: 'light' | 'solid'; onPress: () => unknown}

function OfferTile({texts: {title, subtitle, buttonText}, picture, button, onPress}: OfferTileProps) {
  const isSolid = button === 'solid'
  // The picture is positioned absolutely and drawn first, so it takes no room in the layout and
  // longer texts run over it. The pill also needs a buttonText, so an empty one does not leave a
  // bare coloured shape.
  return (
    <Tap onPress={onPress} reach={0} style={[styles.tile, styles.offer]}>
      <View style={styles.scene}>
        <Picture name={picture} width={72} height={72} />
      </View>
      <Text numberOfLines={4} style={subtitleTextStyle({color: kitNavyText})}>
        {title}
      </Text>
      <Text numberOfLines={4} style={captionTextStyle12(kitGreyText)}>
        {subtitle}
      </Text>
      <View style={styles.stretch} />
      {!!button && !!buttonText && (
        <View style={[styles.pill, {backgroundColor: isSolid ? kitBlue : lightPill}]}>
          <Text numberOfLines={2} style={mediumTextStyle12(isSolid ? kitWhite : kitBlue)}>
            {buttonText}
          </Text>
        </View>
      )}
    </Tap>
  )
}

/**
 * Both layouts share `tile`, so an offer and an owned card side by side keep the same minimum
 * height and rounding. Its hidden overflow clips the texture, which fills the tile, to the rounded
 * corners.
 */
const styles = StyleSheet.create({
  tile: {flex: 1, minHeight: 172, padding: 14, rowGap: 8, borderRadius: 18, overflow: 'hidden'},
  offer: {borderWidth: 1, borderColor: kitCardBorder, backgroundColor: kitBannerBlue},
  texture: StyleSheet.absoluteFill,
  line: {flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', columnGap: 8},
  stretch: {flex: 1},
  arrow: {
    width: 24,
    height: 24,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 12,
    backgroundColor: withOpacity(kitWhite, 0.2),
  },
  greyArrow: {backgroundColor: kitWhite},
  number: {flexDirection: 'row', alignItems: 'center', columnGap: 8},
  pill: {alignSelf: 'flex-start', paddingHorizontal: 12, paddingVertical: 6, borderRadius: 16},
  scene: {position: 'absolute', right: 6, bottom: 8},
})
