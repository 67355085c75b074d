import {observer} from 'mobx-react-lite'
import {StyleSheet, Text, View} from 'react-native'
import {kitGreyText, kitNavyText} from '../../../../design/palette'
import {Switch} from '../../../../design/controls/Switch'
import {captionTextStyle12, mediumTextStyle} from '../../../../design/text'
import {OrvelToastController} from '../../../../design/toast'
import {useBusyGuard} from '../../../../design/useBusyGuard'
import {formatDateEsCl} from '../../../../values/dates'
import {cardHome} from '../CardHome'
import {isPhysical, type Card} from '../cardRecords'
import {optionStyles} from '../parts'

const isAny = (state: string, ...states: string[]) => states.includes(state)

/** Blocks the card for a while. */
export const CardBlockSwitchRow = observer(function CardBlockSwitchRow({card}: {card: Card}) {
  const {tarjetaEstado: state, fechaModificacionEstadoUtc: since} = card
  const toggle = useBusyGuard(cardHome().toggleBlock)
  const isChanging = isAny(state, 'ACTIVANDO', 'BLOQUEANDO')
  const title = isAny(state, 'ACTIVA', 'ACTIVANDO') ? 'Bloquear temporalmente' : 'Desbloquear tarjeta'
  const consequence = isPhysical(card) ? 'No se procesarán pagos' : 'No se procesarán pagos ni suscripciones '
  return (
    <View style={optionStyles.line}>
      <View style={optionStyles.texts}>
        <Text style={mediumTextStyle(kitNavyText)}>{title}</Text>
        <Text style={captionTextStyle12(kitGreyText)}>
          {isAny(state, 'BLOQUEADA', 'BLOQUEADA_DURO', 'ACTIVANDO')
            ? `Bloqueada desde el  ${formatDateEsCl(new Date(since * 1000))}`
            : consequence}
        </Text>
      </View>
      <View style={(isChanging || state === 'BLOQUEADA_DURO') && styles.faint}>
        <Switch
          label={title}
          isOn={isAny(state, 'BLOQUEANDO', 'BLOQUEADA', 'BLOQUEADA_DURO')}
          onChange={state === 'BLOQUEADA_DURO' ? undefined : isChanging ? () => tellChange(state) : toggle}
        />
      </View>
    </View>
  )
})

function tellChange(state: string) {
  const change = state === 'ACTIVANDO' ? 'desbloqueando' : 'bloqueando'
  OrvelToastController.showClosable(`Estamos ${change} tu tarjeta`, 'warning', 3)
}

const styles = StyleSheet.create({faint: {opacity: 0.5}})
