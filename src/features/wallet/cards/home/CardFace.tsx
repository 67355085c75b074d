/*
 * Draws the payment card and, on request, its secret data. The card's state decides whether it is
 * drawn at all, and whether in colour or in grey. `cardHome` tells whether the state is shown and
 * whether data are being fetched; `cardSecrets` holds the data in sight. A press on the data
 * button goes to the owner through `onShowData`; once the data appear, a countdown starts that
 * hides them again.
 */
import {observer} from 'mobx-react-lite'
import {useEffect, type ReactNode} from 'react'
import {StyleSheet, Text, View} from 'react-native'
import {Motion} from '@/design/motion/Motion'
import {NetworkImage} from '@/design/NetworkImage'
import {OrvelLoader} from '@/design/OrvelLoader'
import {kitBlue, kitDisabledFill, kitOptionBorder, kitWhite, withOpacity} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {Tap} from '@/design/Tap'
import {buildTextStyle, captionTextStyle12, mediumTextStyle} from '@/design/text'
import {formatCardNumber, formatExpiryLong, formatExpiryShort} from '../cardNumbers'
import {cardHome} from '../CardHome'
import {isPhysical, type Card, type CardSecrets} from '../cardRecords'
import {meaningOf} from '../cardStates'
import {cardSecrets} from '../cardSecrets'
import {CountdownRing} from '../CountdownRing'
import {Dots} from '../Dots'
import {CardStatusChip, logCardState} from './CardStatusChip'

type CardFaceProps = {card: Card; onShowData: () => unknown}

/** Draws the card. Its data are hidden until the user asks for them. */
export const CardFace = observer(function CardFace({card, onShowData}: CardFaceProps) {
  const {tarjetaEstado: state} = card
  const {showsState} = cardHome()
  // Runs on mount and whenever the state changes, even for a state that draws nothing, because the
  // early return comes later.
  useEffect(() => logCardState(state), [state])
  // The default turns a missing `isLive` into `false`, so that the key below has just two values.
  const {stage, isLive = false} = meaningOf(state)
  if (stage !== 'own') return null
  // A card that is no longer live gets no secrets, even if the store still holds some.
  const secrets = isLive ? cardSecrets().inSight : undefined
  // The state chip and the controls for the data exclude each other: while the state is shown,
  // there is neither a button nor a countdown.
  const canAsk = state === 'ACTIVA' && !showsState
  // The key changes when the card starts or stops being live, which mounts the face anew and fades
  // it in. A change between two live states keeps the face.
  return (
    <Motion key={`${isLive}`} frames={[{opacity: 0}, {opacity: 1}]} ms={500}>
      <View style={[styles.face, {backgroundColor: groundOf(card, isLive)}]}>
        {isLive && <Artwork card={card} />}
        <View style={styles.top}>
          {canAsk && <DataButton onPress={onShowData} isLabelled={!isPhysical(card)} />}
          {showsState && <CardStatusChip state={state} />}
          {canAsk && <Countdown />}
        </View>
        <Print card={card} secrets={secrets} isGrey={!isLive} />
        <View style={styles.logos}>
          <Picture name={isLive ? 'orvel_pay_logo_card.svg' : 'orvel_pay_logo_card_dark.svg'} width={98} />
          <Picture name={isLive ? 'wallet_mastercard.svg' : 'wallet_mastercard_dark.svg'} width={36} />
        </View>
      </View>
    </Motion>
  )
})

function groundOf(card: Card, isLive: boolean) {
  // Grey takes precedence over the colour of either kind of card.
  if (!isLive) return kitDisabledFill
  return isPhysical(card) ? '#001DA0' : kitBlue
}

/** The artwork of the digital card is hidden while the card's data are shown. */
const Artwork = observer(function Artwork({card}: {card: Card}) {
  const {activeBackgroundImage, backgroundImageUrl} = card.tarjetasInfo.digitalCardStyle
  if (isPhysical(card)) {
    return (
      <View style={styles.texture}>
        <Picture name="physical_card_home_texture.svg" width="100%" height="100%" fit="cover" />
      </View>
    )
  }
  // Needs both the setting of the card and hidden data. If the image fails, the empty view leaves
  // the ground colour visible.
  const isShown = activeBackgroundImage && cardSecrets().areHidden
  return isShown ? <NetworkImage url={backgroundImageUrl} failure={<View />} style={StyleSheet.absoluteFill} /> : null
})

/** Hides the card's data when the time is up. The time in the background counts, too. */
const Countdown = observer(function Countdown() {
  // The ring is mounted when the data appear and removed when they are hidden, so each showing
  // gets a new ring. `hide` is called without its object and must therefore stay bound to the
  // store.
  const {areHidden, hide} = cardSecrets()
  return areHidden ? null : <CountdownRing onTick={left => left < 1 && hide()} />
})

/**
 * One handler serves both labels, "Ver datos" and "Ocultar", so the owner has to find out from the
 * store which is meant. The button of a physical card shows only the icon, but still passes its
 * label to `Tap`.
 */
const DataButton = observer(function DataButton({onPress, isLabelled}: {onPress: () => unknown; isLabelled: boolean}) {
  const {areHidden} = cardSecrets()
  const {isFetchingData} = cardHome()
  const label = areHidden ? 'Ver datos' : 'Ocultar'
  const icon = areHidden ? 'wallet_eye_on.svg' : 'wallet_eye_off.svg'
  return (
    <Tap onPress={onPress} label={label} style={[styles.ask, !isLabelled && styles.round]}>
      {isFetchingData ? <OrvelLoader size={20} /> : <Picture name={icon} width={20} height={20} color={kitBlue} />}
      {isLabelled && <Text style={mediumTextStyle(kitBlue)}>{label}</Text>}
    </Tap>
  )
})

/**
 * Without `secrets` the number is masked, and the expiry date and CVV are left out.
 */
type PrintProps = {card: Card; secrets?: CardSecrets; isGrey: boolean}

/** The texts on the card. */
function Print({card, secrets, isGrey}: PrintProps) {
  const {nombreLegal, ultimos4Digitos: lastFour} = card
  const color = isGrey ? kitOptionBorder : kitWhite
  const label = isGrey ? kitOptionBorder : withOpacity(kitWhite, 0.7)
  // The chip is drawn only while the data are hidden.
  const hasChip = isPhysical(card) && !secrets
  const field = (name: string, content: ReactNode) => (
    <View style={styles.field}>
      <Text style={captionTextStyle12(label)}>{name}</Text>
      {content}
    </View>
  )
  // Sizes above 12 get weight 500. The long form of the expiry date, at size 10, therefore gets
  // 400 and looks lighter than the short form above it.
  const text = (value: string, size = 16) => (
    <Text style={buildTextStyle({color, size, weight: size > 12 ? 500 : 400})}>{value}</Text>
  )
  // While masked, a digital card shows a group of four dots before the last four digits, a
  // physical card only the digits.
  return (
    <View style={styles.print}>
      {hasChip && (
        <Picture
          name={isGrey ? 'physical_card_home_locked_chip.svg' : 'physical_card_home_chip.svg'}
          width={44}
          height={33}
        />
      )}
      <Text numberOfLines={1} style={mediumTextStyle(color)}>
        {nombreLegal}
      </Text>
      {field(
        isPhysical(card) ? 'Últimos 4 dígitos' : 'Número de tarjeta',
        secrets ? (
          text(formatCardNumber(secrets.pan, lastFour), 18)
        ) : (
          <View style={styles.masked}>
            {!isPhysical(card) && <Dots count={4} color={color} />}
            {text(lastFour)}
          </View>
        ),
      )}
      {secrets && (
        <View style={styles.row}>
          {field(
            'Exp.',
            <>
              {text(formatExpiryShort(secrets.tarjetaFechaExpiracion))}
              {text(formatExpiryLong(secrets.tarjetaFechaExpiracion), 10)}
            </>,
          )}
          {field('CVV', text(secrets.tarjetaCvv || '000'))}
        </View>
      )}
    </View>
  )
}

/**
 * The minimum height of `top` equals the height of the data button, so the row doesn't collapse
 * when it is empty. `overflow` clips the artwork to the rounded corners.
 */
const styles = StyleSheet.create({
  face: {height: 264, padding: 20, borderRadius: 23, overflow: 'hidden'},
  texture: StyleSheet.absoluteFill,
  top: {minHeight: 36, flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between'},
  ask: {
    flexDirection: 'row',
    alignItems: 'center',
    columnGap: 4,
    height: 36,
    paddingHorizontal: 14,
    borderRadius: 20,
    backgroundColor: kitWhite,
  },
  round: {width: 36, paddingHorizontal: 0, justifyContent: 'center'},
  print: {flex: 1, justifyContent: 'flex-end', rowGap: 8, paddingBottom: 14},
  field: {rowGap: 2},
  masked: {flexDirection: 'row', alignItems: 'center', columnGap: 8},
  row: {flexDirection: 'row', columnGap: 32},
  logos: {flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between'},
})
