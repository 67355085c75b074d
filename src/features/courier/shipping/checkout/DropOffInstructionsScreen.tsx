/*
 * Shows the order number of a parcel once it is paid or confirmed, and lets the user share it,
 * open the shipment's detail or return to the start. The screen keeps no state: the route
 * parameters decide the number, the label of the first button and the events that are logged. Each
 * handler logs before it acts.
 */
import {StyleSheet, Text} from 'react-native'
import {openRoute, type Routes} from '@/design/navigation'
import {OrvelButton} from '@/design/OrvelButton'
import {OrvelButtonStyle} from '@/design/OrvelButtonStyle'
import {kitBannerBlue, kitNavyText} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {PicturePage} from '@/design/PicturePage'
import {Tap} from '@/design/Tap'
import {subtitleTextStyle} from '@/design/text'
import {AmplitudService} from '@/platform/analytics'
import {tagCourierButton} from '../../courierEvents'
import {shareOrderNumber} from '../../shareOrderNumber'
import {returnToCourierHome} from '../returnToCourierHome'
import {useShippingView} from '../../shippingEvents'

/**
 * Logs one tap in two analytics services. `button` is only the end of the tag, so "compartirOS" is
 * sent as "nimExpEnv_boton_compartirOS", while `event` is sent as it is.
 */
function report(button: string, event: string) {
  tagCourierButton(`nimExpEnv_boton_${button}`, {isShipping: true})
  AmplitudService.logEvent(event)
}

/** Tells what to do with a paid parcel. */
export function DropOffInstructionsScreen({route}: {route: {params: Routes['/nimbo/envio/listo']}}) {
  // The two identifiers aren't interchangeable: `orderId` is the number that is shown and shared,
  // `transactionId` opens the detail.
  const {orderId, transactionId, isPaidByReceiver} = route.params
  useShippingView(292, 'instruccionBuzon', 'Instrucción buzón')
  // The events count taps, not completed shares, because they are sent before the sharing begins.
  const share = () => {
    report('compartirOS', 'copiarNumeroSeguimientoNimbo')
    return shareOrderNumber(orderId)
  }
  const showDetail = () => {
    // With payment by the receiver the button is labelled "Detalle de envío" and logs a single
    // event without a button tag. Otherwise it is labelled "Ver comprobante" and goes through
    // `report`. Both cases open the same route.
    if (isPaidByReceiver) AmplitudService.logEvent('verDetalleEnvio')
    else report('verComprobante', 'verComprobanteEnvioNimbo')
    openRoute('/nimbo/envio/detalle', {id: transactionId})
  }
  const goHome = () => {
    report('volverInicioInstruccionBuzon', 'volverAlInicioEnvioNimbo')
    returnToCourierHome()
  }
  return (
    <PicturePage
      stays
      picture="img_attendant_delivery.svg"
      title="Deposita tu envío en el buzón o entrega al atendedor"
      text="Utiliza este número para hacer seguimiento"
      bottom={
        <>
          <OrvelButton
            label={isPaidByReceiver ? 'Detalle de envío' : 'Ver comprobante'}
            wide
            style={OrvelButtonStyle.outlined}
            onPressed={showDetail}
          />
          <OrvelButton label="Volver al inicio" wide onPressed={goHome} />
        </>
      }
    >
      <Tap onPress={share} style={styles.number}>
        <Text style={subtitleTextStyle({color: kitNavyText})}>{`N° ${orderId}`}</Text>
        <Picture name="icon_share.svg" size={20} />
      </Tap>
    </PicturePage>
  )
}

const styles = StyleSheet.create({
  number: {
    flexDirection: 'row',
    alignItems: 'center',
    columnGap: 12,
    marginTop: 16,
    paddingHorizontal: 20,
    paddingVertical: 10,
    borderRadius: 25,
    backgroundColor: kitBannerBlue,
  },
})
