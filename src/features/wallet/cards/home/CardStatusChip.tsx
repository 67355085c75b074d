/*
 * Shows a card's state as a small chip, in a longer form over the card's face and a shorter one on
 * its tile, and reports lock changes to analytics. Both chips take their words from meaningOf and
 * share one drawing function.
 */
import {ActivityIndicator, StyleSheet, Text, View} from 'react-native'
import {Motion} from '@/design/motion/Motion'
import {kitToastNavy, kitWhite} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {mediumTextStyle12} from '@/design/text'
import {firebaseGenericTag} from '@/platform/analytics'
import {meaningOf, type CardState} from '../cardStates'

/** The card's state, shown over its face. */
export const CardStatusChip = ({state}: {state: CardState}) => (
  <Motion frames={[{opacity: 0}, {opacity: 1}]} ms={300}>
    <StateChip state={state} text={meaningOf(state).words?.[0]} />
  </Motion>
)

/** The card's state in fewer words, for its tile. */
export const CardTileStateChip = ({state}: {state: CardState}) => (
  <StateChip state={state} text={meaningOf(state).words?.[1]} />
)

function StateChip({state, text}: {state: CardState; text?: string}) {
  // A state with a truthy `becomes` shows a spinner in place of the lock icon.
  const {becomes} = meaningOf(state)
  // Every state except 'ACTIVA' gets the closed lock. The icon is drawn only when there is text
  // beside it.
  const icon = state === 'ACTIVA' ? 'unlock_icon.svg' : 'lock_icon.svg'
  return (
    <View role="status" style={styles.chip}>
      {becomes ? (
        <ActivityIndicator size={12} color={kitWhite} />
      ) : (
        !!text && <Picture name={icon} width={14} height={14} color={kitWhite} />
      )}
      <Text style={mediumTextStyle12(kitWhite)}>{text}</Text>
    </View>
  )
}

/**
 * Only 'BLOQUEADA' and 'ACTIVA' send an event; other states pass through silently.
 */
export function logCardState(state: CardState): void {
  // This name, like error_razon below, becomes a key of the event through shorthand properties, so
  // renaming the constant changes the data sent.
  const funnel_nombre = 'oPayTarDig'
  if (state === 'BLOQUEADA') {
    const error_razon = 'tarjetaDigital_bloqueoTemporalCliente'
    firebaseGenericTag('tarjetaDigital_bloqueada', {error_razon, funnel_nombre, id: 59})
  }
  if (state === 'ACTIVA') firebaseGenericTag('tarjetaDigital_desbloqueada', {funnel_nombre, id: 60})
}

const styles = StyleSheet.create({
  chip: {
    flexDirection: 'row',
    alignItems: 'center',
    alignSelf: 'flex-start',
    columnGap: 4,
    minHeight: 24,
    paddingHorizontal: 10,
    paddingVertical: 4,
    borderRadius: 16,
    backgroundColor: kitToastNavy,
  },
})
