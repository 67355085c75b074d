/*
 * Shows one turn of the prize wheel and lets a `RouletteGame` decide what is visible: the wheel, a
 * failed claim or the result. The wheel reports a fling and its stop to the game, which claims the
 * prize by itself; the page reacts to the observable flags. When the user leaves, `onEnd` tells
 * the caller whether they had reached the result.
 */
import {observer} from 'mobx-react-lite'
import {useEffect, useState, type ReactNode} from 'react'
import {StyleSheet, Text, View} from 'react-native'
import {Heading} from '@/design/Heading'
import {NetworkImage} from '@/design/NetworkImage'
import {OrvelButton} from '@/design/OrvelButton'
import {OrvelButtonStyle} from '@/design/OrvelButtonStyle'
import {useContentName} from '@/design/pageContent'
import {errorGround, kitGreyText, kitSurfaceBlue, kitWhite, markGreen} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {PicturePage} from '@/design/PicturePage'
import {Screen} from '@/design/Screen'
import {useScreenSize} from '@/design/screen'
import {buildTextStyle, subtitleTextStyle, titleTextStyle} from '@/design/text'
import {showWaiting} from '@/design/waiting'
import {unknownText} from '@/network/change'
import {prizePictureUrl, type Roulette, type RouletteSlot} from './rouletteApi'
import {RouletteGame} from './RouletteGame'
import {RouletteWheel} from './RouletteWheel'

type RoulettePageProps = {
  roulette: Roulette
  finishLabel: string
  /** Called with `true` when the user leaves the result, and without a value when they leave earlier. */
  onEnd: (isSeen?: boolean) => void
}

/** A turn of the prize wheel after a payment. */
export const RoulettePage = observer(function RoulettePage({roulette, finishLabel, onEnd}: RoulettePageProps) {
  // The initialiser runs once per mount, so the game survives re-renders. A different `roulette`
  // passed later does not start a new one.
  const [game] = useState(() => new RouletteGame(roulette))
  const {isPrizeLate} = game
  // `showWaiting` returns the function that ends the waiting. As the effect's cleanup it runs once
  // the claim has its response, and also if the page goes away before.
  useEffect(() => (isPrizeLate ? showWaiting() : undefined), [isPrizeLate])
  useContentName(game.isOver ? 'result' : game.hasFailed ? 'failure' : 'wheel')
  if (game.isOver) return <Result slot={game.winner} finishLabel={finishLabel} onFinish={() => onEnd(true)} />
  // May replace the wheel while it is still turning, as the claim starts with the spin. During a
  // retry the flag keeps its old value until the new response, so this page stays.
  if (game.hasFailed) return <ClaimFailed game={game} onLeave={() => onEnd()} />
  // Both stay true in the state 'told', so the buttons remain off while a stopped wheel waits for
  // a late claim.
  const hasSpun = game.state !== 'ready'
  const hasStopped = hasSpun && game.state !== 'spinning'
  // Going back does nothing here, and "Omitir" works only before the spin, so a turn that has
  // begun can't be abandoned midway. `game.spin` and `game.afterSpin` can be passed on bare
  // because the game binds its methods.
  return (
    <Screen
      hasBack={false}
      onBack={stay}
      margin={16}
      background={hasStopped && !game.isPrize ? errorGround : undefined}
      bottom={
        <View style={styles.buttons}>
          <OrvelButton label="Omitir" wide style={OrvelButtonStyle.text} onPressed={hasSpun ? null : () => onEnd()} />
          <OrvelButton label="Girar ruleta" wide onPressed={hasSpun ? null : game.spin} />
        </View>
      }
      contentStyle={styles.page}
    >
      <Heading size={32} style={styles.text}>
        ¡Juega con la ruleta!
      </Heading>
      <Text style={subtitleTextStyle({color: kitGreyText})}>y podrás ganar descuentos</Text>
      <View style={styles.badges}>
        {['logo_orvel', 'logo_brio_orvel'].map(logo => (
          <View key={logo} style={styles.badge}>
            <Picture name={`lib/assets/svg/${logo}.svg`} height={14} />
          </View>
        ))}
      </View>
      <RouletteWheel
        roulette={roulette}
        isSpinning={game.state === 'spinning'}
        hasSpun={hasSpun}
        hasWon={hasStopped && game.isPrize}
        onFling={game.spin}
        onStopped={game.afterSpin}
      />
      {/* Preloads the picture of the prize. */}
      <View aria-hidden style={styles.ahead}>
        <NetworkImage url={prizePictureUrl(game.winner)} style={styles.ahead} />
      </View>
    </Screen>
  )
})

const stay = () => {}

const prizeRefused = {
  picture: 'lib/assets/svg/close_alert_circle.svg',
  title: 'Algo salió mal',
  text: 'Por favor, inténtalo de nuevo.',
}

/**
 * For a claim without a response: the prize may have been granted already, so the text neither
 * confirms nor denies it.
 */
const prizeUnknown = {
  picture: 'img_time_watch.svg',
  title: 'Aún no lo sabemos',
  text: unknownText({
    whether: 'tu premio ya está en tu cuenta',
    next: 'Revisa tu conexión e inténtalo de nuevo: se entrega una sola vez.',
  }),
}

function ClaimFailed({game, onLeave}: {game: RouletteGame; onLeave: () => void}) {
  // `showWaiting()` runs right away, as an argument; what it returns is called when the claim
  // settles, whether it succeeded or not.
  const retry = () => game.claimPrize().finally(showWaiting())
  // `claimLater` returns at once after a refusal. After a missing response it goes on trying when
  // this page is gone, since the loop belongs to the game and not to the component.
  const leave = () => {
    onLeave()
    void game.claimLater()
  }
  return (
    <PicturePage
      stays
      {...(game.isPrizeUnknown ? prizeUnknown : prizeRefused)}
      bottom={
        <>
          <OrvelButton label="Salir" wide style={OrvelButtonStyle.text} onPressed={leave} />
          <OrvelButton label="Reintentar" wide onPressed={retry} />
        </>
      }
    />
  )
}

function Result({slot, finishLabel, onFinish}: {slot: RouletteSlot; finishLabel: string; onFinish: () => void}) {
  // The slot is drawn in both cases; only the texts differ. A prize of a type other than 'points'
  // gets the text about the coupon.
  const isPrize = slot.tipo !== 'keepParticipating'
  return (
    <Screen
      hasBack={false}
      onBack={stay}
      bottom={<OrvelButton label={finishLabel} wide onPressed={onFinish} />}
      contentStyle={styles.result}
    >
      <Heading size={24} style={styles.text}>
        {isPrize ? '¡Felicidades ganaste 🎁!' : '¡Inténtalo la próxima vez ✌🏼!'}
      </Heading>
      {!isPrize && <Message text="Sigue pagando con app Orvel para tener más probabilidades de ganar." />}
      <Prize slot={slot} />
      {isPrize && (
        <Message
          text={
            slot.tipo === 'points'
              ? 'La bolsa de puntos Brio ya fue cargada a tu cuenta.'
              : 'El cupón de descuento ya está disponible. Encuéntralo en cupones Brio.'
          }
        />
      )}
    </Screen>
  )
}

const Message = ({text}: {text: string}) => (
  <Text style={[subtitleTextStyle({color: kitGreyText}), styles.text]}>{text}</Text>
)

function Prize({slot}: {slot: RouletteSlot}) {
  // On a window 400 wide the box measures 280, and the picture inside it 196.
  const side = useScreenSize().width * 0.7
  const box = {width: side, height: side}
  // Stands in while the picture loads and if it fails, so the box keeps its size and merely stays
  // empty.
  const nothing: ReactNode = <View />
  // Points are drawn from text and a bundled picture, without a download. A value of 0 leaves out
  // the number, and the comparison yields `false` rather than a bare 0, which React Native would
  // not accept outside `Text`.
  if (slot.tipo === 'points') {
    return (
      <View style={[styles.points, box]}>
        <Picture name="lib/assets/svg/brio_isotype.svg" width={56} height={56} />
        {slot.valor > 0 && <Text style={titleTextStyle({color: kitWhite, size: 48})}>{slot.valor}</Text>}
        <Text style={buildTextStyle({color: kitWhite, size: 20, weight: 500})}>Puntos Brio</Text>
      </View>
    )
  }
  // The green disc belongs to coupons alone; the slot without a prize also ends up here and shows
  // its picture on the plain background.
  return (
    <View style={[slot.tipo === 'coupon' && styles.disc, styles.prize, box]}>
      <NetworkImage
        url={prizePictureUrl(slot)}
        fit="contain"
        loading={nothing}
        failure={nothing}
        style={{width: side * 0.7, height: side * 0.7}}
      />
    </View>
  )
}

/**
 * `ahead` takes the preloaded picture out of the layout and makes it transparent, so it neither
 * shifts nor covers anything. The radius of `disc` far exceeds half the side of the box, which
 * makes it a circle at the usual window widths.
 */
const styles = StyleSheet.create({
  page: {alignItems: 'center', justifyContent: 'center', rowGap: 8},
  text: {textAlign: 'center'},
  badges: {flexDirection: 'row', columnGap: 8, marginVertical: 8},
  badge: {
    minWidth: 64,
    height: 30,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 12,
    borderRadius: 15,
    backgroundColor: kitSurfaceBlue,
  },
  ahead: {position: 'absolute', width: 1, height: 1, opacity: 0},
  buttons: {rowGap: 4},
  result: {alignItems: 'center', justifyContent: 'center', rowGap: 24},
  prize: {alignItems: 'center', justifyContent: 'center'},
  disc: {borderRadius: 1000, backgroundColor: markGreen},
  points: {alignItems: 'center', justifyContent: 'center', rowGap: 8, borderRadius: 24, backgroundColor: '#3137DE'},
})
