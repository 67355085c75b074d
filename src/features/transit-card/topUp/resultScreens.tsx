/*
 * Shows the two ends of a top-up that was not refused: one that is paid and has to be activated at
 * a totem, and one whose confirmation has not arrived. Both take their data from the route's
 * parameters, which `payTopUp` fills in, and share the button that returns to the transit card's
 * home.
 */
import {Text} from 'react-native'
import type {Routes} from '@/design/navigation'
import {OrvelButton} from '@/design/OrvelButton'
import {kitStepBlue} from '@/design/palette'
import {PicturePage} from '@/design/PicturePage'
import {Tap} from '@/design/Tap'
import {subtitleTextStyle} from '@/design/text'
import {moduleEndpoints} from '@/network/moduleEndpoints'
import {launchURL} from '@/platform/launchURL'
import {PaymentType} from '@/values/enumerations'
import {pesos} from '@/values/thousands'
import {afterMessage} from '@/features/payments'
import {returnToZezHome, transitCards} from '../TransitCardStore'
import {tagZez} from '../zezEvents'

const HomeButton = () => <OrvelButton label="Volver a inicio" wide onPressed={returnToZezHome} />

export function ZezTotemPendingScreen({route}: {route: {params: Routes['/zez/carga-lista']}}) {
  const {pesos: amount, card, method} = route.params
  // `MP` is looked up in `PaymentType` by the method's kind, whereas `payTopUp` tags the type from
  // the wire method. The tag is sent before the map opens, because that leaves the app.
  const findTotem = () => {
    tagZez('Exito_Totems', {
      Monto: amount,
      Ntarjeta: card.tarjetaId,
      id_MP: method.code,
      MP: PaymentType[method.kind],
    })
    return launchURL(moduleEndpoints().transitCard.topUpPoints, 'externalApplication')
  }
  return (
    <PicturePage
      stays
      picture="success-screen-landscape.svg"
      title={`¡Listo! Acércate a un tótem para activar tus ${pesos(amount)}.`}
      text="Recuerda que el saldo se actualizará cuando actives tu carga en el tótem."
      bottom={<HomeButton />}
    >
      <Tap onPress={findTotem} style={{marginTop: 16}}>
        <Text style={subtitleTextStyle({color: kitStepBlue})}>Encontrar un tótem cercano</Text>
      </Tap>
    </PicturePage>
  )
}

export function ZezTopUpInProcessScreen({route}: {route: {params: Routes['/zez/carga-en-proceso']}}) {
  // The message is the operator's description and may be an empty text. The advice below follows
  // it, because a second top-up made too early could charge the user twice.
  const {card, message} = route.params
  // Only saved cards have a list of top-ups.
  const proof = transitCards().isKept(card) ? 'tus últimas cargas' : 'si se cobró en tu método de pago'
  return (
    <PicturePage
      stays
      picture="top_up_in_process"
      title="Estamos procesando tu carga"
      text={afterMessage(message, `Aún no tenemos la confirmación. Antes de cargar otra vez, revisa ${proof}.`)}
      bottom={<HomeButton />}
    />
  )
}
