import {openRoute} from '@/design/navigation'
import {OrvelButton} from '@/design/OrvelButton'
import {ask} from '@/design/questions'
import {preferences} from '@/platform/preferences'
import {InfoSheet} from '../InfoSheet'
import type {TrackingStep, Transfer} from '../remittanceRecords'
import {remittances} from '../RemittancesStore'

export type InfoCard = NonNullable<TrackingStep['tarjeta_informativa']>

/** Returns why a transfer was cancelled, unless the user has closed that explanation before. */
export async function findUnseenInfo(transfer: Transfer): Promise<InfoCard | undefined> {
  if (transfer.estado_remesa !== 'cancelled') return undefined
  const step = transfer.body_tracking.estados.find(
    ({status, tarjeta_informativa}) => status === 'red' && tarjeta_informativa,
  )
  const isSeen = (await preferences.read(transfer.transaccion_id)) === 'false'
  return isSeen ? undefined : step?.tarjeta_informativa
}

/** Explains why a transfer was cancelled. Once closed, the sheet no longer opens by itself. */
export async function showTrackingInfoSheet(
  {transaccion_id, destinatario_id}: Transfer,
  {half}: InfoCard,
): Promise<void> {
  const choice = await ask<'act' | 'close'>(
    answer => (
      <InfoSheet
        // The close icon and the system's back button resolve with `undefined`.
        onClose={answer}
        image={half.icono}
        overline={half.subtitulo}
        title={half.titulo}
        text={half.cuerpo}
        buttons={<OrvelButton label={half.label_cta} wide onPressed={() => answer('act')} />}
      />
    ),
    'sheet',
  ).answered
  void preferences.write(transaccion_id, 'false')
  if (choice !== 'act' || !half.editar_destinatario) return
  const recipient = remittances().findRecipient(destinatario_id)
  const option = recipient && remittances().optionOf(recipient)
  if (option) openRoute('/remesas/editar-destinatario', {recipient, option})
}
