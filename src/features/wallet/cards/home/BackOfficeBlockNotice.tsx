/*
 * Shows a notice on a card that the back office has locked, and logs the reason. A hard block gets
 * a fixed text with a link to call support; other blocks show the message that came with the card.
 */
import {useEffect} from 'react'
import {InlineLink} from '@/design/controls/InlineLink'
import {Notice} from '@/design/notices/Notice'
import {AppConfig} from '@/network/endpoints'
import {callSupport} from '@/network/support'
import {firebaseGenericTag} from '@/platform/analytics'
import {isPhysical, type Card} from '../cardRecords'
import {meaningOf} from '../cardStates'

/** Tells why the back office has blocked the card. */
export function BackOfficeBlockNotice({card}: {card: Card}) {
  const {tarjetaEstado: state, origenModificacionEstado: author, mensajeEstado: message} = card
  const {isLive, isLocked} = meaningOf(state)
  const isHard = state === 'BLOQUEADA_DURO'
  // A lock with another author shows nothing here, nor does a state that still counts as live.
  const isTheirs = author === 'BACKOFFICE' && isLocked && !isLive
  const isOfPlastic = isPhysical(card)
  // The effect stands above the early return to keep the order of hooks. It depends on plain
  // booleans, so a reloaded card in the same state is not logged again.
  useEffect(() => {
    if (isTheirs) logReason(isOfPlastic, isHard)
  }, [isTheirs, isOfPlastic, isHard])
  if (!isTheirs) return null
  return (
    <Notice kind={isHard ? 'error' : 'warning'}>
      {isHard ? 'Por seguridad bloqueamos tu tarjeta. Para más información ' : message}
      {isHard && <InlineLink text={`llámanos al ${AppConfig.supportPhone.shown}`} onPress={callSupport} />}
    </Notice>
  )
}

/**
 * A digital card without a hard block logs nothing.
 */
function logReason(isOfPlastic: boolean, isHard: boolean) {
  if (isOfPlastic) {
    const error_razon = isHard ? 'tarjetaFis_bloqueoTemporalFraude' : 'tarjetaFisica_bloqueoTemporalContactCenter'
    firebaseGenericTag('tarjetaFisica_bloqueada', {funnel_nombre: 'oPayTarFis', id: 71, error_razon})
  } else if (isHard) {
    const error_razon = 'tarjetaDigital_bloqueoTemporalFraude'
    firebaseGenericTag('tarjetaDigital_bloqueada', {error_razon, funnel_nombre: 'oPayTarDig', id: 59})
  }
}
