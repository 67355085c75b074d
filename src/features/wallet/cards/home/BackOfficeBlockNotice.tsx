import {useEffect} from 'react'
import {StyleSheet, Text, View} from 'react-native'
import {kitBlue, kitNavyText} from '../../../../design/palette'
import {Picture} from '../../../../design/Picture'
import {bodyTextStyle14} from '../../../../design/text'
import {AppConfig} from '../../../../network/endpoints'
import {callSupport} from '../../../../network/support'
import {firebaseGenericTag} from '../../../../platform/analytics'
import {paleAmber, paleRed} from '../../colors'
import {isPhysical, type Card} from '../cardRecords'

/** Why the card is blocked, when its owner has not done it. */
export function BackOfficeBlockNotice({card}: {card: Card}) {
  const {tarjetaEstado: state, origenModificacionEstado: author, mensajeEstado: message} = card
  const isHard = state === 'BLOQUEADA_DURO'
  const isTheirs = author === 'BACKOFFICE' && (isHard || state === 'BLOQUEADA' || state === 'ACTIVANDO')
  const isOfPlastic = isPhysical(card)
  useEffect(() => {
    if (isTheirs) logReason(isOfPlastic, isHard)
  }, [isTheirs, isOfPlastic, isHard])
  if (!isTheirs) return null
  return (
    <View role="alert" style={[styles.notice, {backgroundColor: isHard ? paleRed : paleAmber}]}>
      <Picture name={isHard ? 'alert_circle_red.svg' : 'movement_notice_pending.svg'} width={22} height={22} />
      <Text style={[bodyTextStyle14(kitNavyText), styles.text]}>
        {isHard ? 'Por seguridad bloqueamos tu tarjeta. Para más información ' : message}
        {isHard && (
          <Text role="link" onPress={callSupport} style={[bodyTextStyle14(kitBlue), styles.link]}>
            {`llámanos al ${AppConfig.supportPhone.shown}`}
          </Text>
        )}
      </Text>
    </View>
  )
}

function logReason(isOfPlastic: boolean, isHard: boolean) {
  if (isOfPlastic) {
    const error_razon = isHard ? 'tarjetaFis_bloqueoTemporalFraude' : 'tarjetaFisica_bloqueoTemporalContactCenter'
    firebaseGenericTag('tarjetaFisica_bloqueada', {funnel_nombre: 'oPayTarFis', id: 71, error_razon})
  } else if (isHard) {
    const error_razon = 'tarjetaDigital_bloqueoTemporalFraude'
    firebaseGenericTag('tarjetaDigital_bloqueada', {error_razon, funnel_nombre: 'oPayTarDig', id: 59})
  }
}

const styles = StyleSheet.create({
  notice: {flexDirection: 'row', alignItems: 'center', columnGap: 10, padding: 14, borderRadius: 12},
  text: {flex: 1},
  link: {textDecorationLine: 'underline'},
})
