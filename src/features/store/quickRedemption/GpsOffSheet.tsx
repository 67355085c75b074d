/*
 * Asks the user to turn on location services and leads to the phone's settings. Both buttons close
 * the sheet before they report the click.
 */
import {showMessage} from '@/design/dialogs'
import {openLocationSettings} from '@/platform/phone/systemSettings'
import {AdviceSheet} from '../AdviceSheet'
import {logGpsOffClick} from './quickRedemptionEvents'

export function GpsOffSheet({onClose}: {onClose: () => void}) {
  return (
    <AdviceSheet
      onClose={onClose}
      picture="location_services_icon.svg"
      title="Enciende tu GPS"
      text={'Tu GPS se encuentra apagado, por\nfavor enciende para ingresar.'}
      leaveLabel="Salir"
      onLeave={() => {
        onClose()
        logGpsOffClick('boton1')
      }}
      label="Ir a Encender GPS"
      onPress={async () => {
        onClose()
        logGpsOffClick('boton2')
        // A true result ends the work here. Otherwise the message tells the user to find the
        // setting by hand.
        if (await openLocationSettings()) return
        await showMessage({
          message: 'Enciende la ubicación en la configuración de tu equipo.',
          primaryLabel: 'Entendido',
        })
      }}
    />
  )
}
