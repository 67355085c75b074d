/*
 * Shows the nightly top-up of the selected card as a tile, which is unknown, active, stopped or
 * not yet activated. The component runs in `observer` and reads the store while it renders, so the
 * tile follows the selection and each reload. In the first three states a tap on the tile goes to
 * `manageAutoTopUp`; in the last, only the button "Activar" reacts and opens the introduction.
 */
import {observer} from 'mobx-react-lite'
import {StyleSheet, Text} from 'react-native'
import {Badge} from '@/design/notices/Badge'
import {openRoute} from '@/design/navigation'
import {kitBlue, kitErrorRed, kitStepBlue, markGreen, withOpacity} from '@/design/palette'
import {Tap} from '@/design/Tap'
import {mediumTextStyle} from '@/design/text'
import {Tile} from '@/design/Tile'
import {userDataState} from '@/session/appState'
import {unknownList} from '@/session/userData'
import {pesos} from '@/values/thousands'
import {transitCards} from '../TransitCardStore'
import {logZezView, tagZez} from '../zezEvents'
import type {ZezCard} from '../zezRecords'
import {manageAutoTopUp} from './manageAutoTopUp'

function activate() {
  tagZez('Home_Activar_ALT')
  tagZez('Onboarding_ALT')
  logZezView('automaticIntro')
  openRoute('/zez/carga-automatica')
}

/** The state of the selected card's nightly top-up. */
export const AutoTopUpCard = observer(function AutoTopUpCard() {
  const card = transitCards().selectedCard
  if (!card) return null
  // Has to come before the test for `isALT` below: `undefined` is falsy too, and the user would be
  // invited to activate a top-up that may already be running.
  if (card.isALT === undefined) {
    return (
      <Tile
        picture="clock.svg"
        title={name}
        text="No pudimos saber si está activa."
        onPress={() => manageAutoTopUp(card)}
      />
    )
  }
  if (card.isALT) {
    // Decides both badge and text, so they can't contradict each other. An active top-up with an
    // amount of 0 is described as 'cargada' instead of naming 0 pesos.
    const canBeCharged = !isPayerGone(card)
    return (
      <Tile
        picture="clock.svg"
        title={name}
        badge={canBeCharged ? <Badge text="Activa" color={markGreen} /> : <Badge text="Detenida" color={kitErrorRed} />}
        text={
          canBeCharged
            ? `Tu zez! se mantiene ${card.montoALT ? `con ${pesos(card.montoALT)}` : 'cargada'}`
            : 'Eliminaste su método de pago. Elige otro para que tu zez! se siga cargando.'
        }
        onPress={() => manageAutoTopUp(card)}
      />
    )
  }
  return (
    <Tile
      picture="clock.svg"
      title={name}
      badge={<Badge text="Sin tótem" color={kitStepBlue} />}
      text="¡Tu zez! todos los días cargada!"
      end={
        <Tap onPress={activate} style={styles.button}>
          <Text style={mediumTextStyle(kitBlue)}>Activar</Text>
        </Tap>
      }
    />
  )
})

/** Returns whether the payment method of the nightly top-up was removed, which stops it; `false` while unknown. */
function isPayerGone({idFormaPago}: ZezCard): boolean {
  const {formasDePago: methods} = userDataState.current
  // `unknownList` is recognised by identity, so a known empty list still counts: for 'visa' and
  // `[]` the result is `true`. A card without a payment method id gives `false`, as nothing can
  // have been removed.
  return !!idFormaPago && methods !== unknownList && !methods.some(({code}) => code === idFormaPago)
}

/**
 * Declared below the component that uses it, which works because the component reads it only when
 * it renders, after the module has loaded.
 */
const name = 'Carga zez! automática'

const styles = StyleSheet.create({
  button: {
    minWidth: 72,
    alignItems: 'center',
    paddingHorizontal: 12,
    paddingVertical: 8,
    borderRadius: 20,
    backgroundColor: withOpacity(kitBlue, 0.05),
  },
})
