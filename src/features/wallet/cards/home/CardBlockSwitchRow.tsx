/*
 * Shows the switch for the temporary block of a card, with a title and an explanation that suit
 * its state. Everything is derived from the card through `meaningOf`; the row keeps no state of
 * its own. Using the switch calls `cardHome().toggleBlock`, or only shows a toast while a change
 * is under way.
 */
import {observer} from 'mobx-react-lite'
import {StyleSheet, Text, View} from 'react-native'
import {kitGreyText, kitNavyText} from '@/design/palette'
import {Switch} from '@/design/controls/Switch'
import {captionTextStyle12, mediumTextStyle} from '@/design/text'
import {OrvelToastController} from '@/design/toast'
import {formatDateEsCl} from '@/values/dates'
import {cardHome} from '../CardHome'
import {isPhysical, type Card} from '../cardRecords'
import {meaningOf, type Wanted} from '../cardStates'
import {optionStyles} from '../parts'

/** Blocks and unblocks the card. */
export const CardBlockSwitchRow = observer(function CardBlockSwitchRow({card}: {card: Card}) {
  const {tarjetaEstado: state, fechaModificacionEstadoUtc: since} = card
  const {stage, isLive, isLocked, offers, becomes} = meaningOf(state)
  const isUnknown = stage === 'unknown' || stage === 'none'
  // A card that is becoming 'ACTIVA' is treated as unblocked already: it gets the title for
  // blocking, and its switch is off.
  const canBeBlocked = isUnknown || offers === 'BLOQUEADA' || becomes === 'ACTIVA'
  const title = canBeBlocked ? 'Bloquear temporalmente' : 'Desbloquear tarjeta'
  const consequence = isPhysical(card) ? 'No se procesarán pagos' : 'No se procesarán pagos ni suscripciones '
  // The time is in seconds and `Date` takes milliseconds, so 1700000000 becomes 1700000000000. A
  // missing time leaves out the date.
  const blocked = since ? `Bloqueada desde el  ${formatDateEsCl(new Date(since * 1000))}` : 'Bloqueada'
  const known = isLocked && !isLive ? blocked : consequence
  const explanation = isUnknown ? 'No pudimos saber si está bloqueada' : known
  // `becomes` is checked first, so a change under way can't be toggled again. The faint look
  // depends on `offers` alone.
  return (
    <View style={optionStyles.line}>
      <View style={optionStyles.texts}>
        <Text style={mediumTextStyle(kitNavyText)}>{title}</Text>
        <Text style={captionTextStyle12(kitGreyText)}>{explanation}</Text>
      </View>
      <View style={!offers && styles.faint}>
        <Switch
          label={title}
          isOn={!!isLocked && becomes !== 'ACTIVA'}
          onChange={becomes ? () => tellChange(becomes) : offers && cardHome().toggleBlock}
        />
      </View>
    </View>
  )
})

function tellChange(becomes: Wanted) {
  const change = becomes === 'ACTIVA' ? 'desbloqueando' : 'bloqueando'
  OrvelToastController.showClosable(`Estamos ${change} tu tarjeta`, 'warning', 3)
}

const styles = StyleSheet.create({faint: {opacity: 0.5}})
