import {observer} from 'mobx-react-lite'
import {StyleSheet, Text} from 'react-native'
import {Heading} from '@/design/Heading'
import {NetworkImage} from '@/design/NetworkImage'
import {OrvelButton} from '@/design/OrvelButton'
import {kitGreyText} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {Screen} from '@/design/Screen'
import {bodyTextStyle16, titleTextStyle16} from '@/design/text'
import {AppConfig} from '@/network/endpoints'
import {useFlow} from '@/session/useFlow'
import {withThousandsDots} from '@/values/thousands'
import {AmbrelHelpAction} from '../parts'
import {plan, planOrigin} from './AmbrelSubscriptionController'
import {planTitle} from './PlanProduct'

const tariffs = () => `${AppConfig.endpoints.securityRootUrl}recursos/ambrel/suscripciones.png`

export const SubscriptionOfferScreen = observer(function SubscriptionOfferScreen() {
  const {offer, startSubscriptionFlow, leave} = plan()
  const {kind} = useFlow(planOrigin)
  const price = offer ? withThousandsDots(offer.price) : ''
  return (
    <Screen
      title={planTitle}
      onBack={leave}
      action={<AmbrelHelpAction />}
      bottom={<OrvelButton label="Comenzar" wide onPressed={startSubscriptionFlow} />}
      contentStyle={styles.centre}
    >
      <Picture name="organic_subscription.svg" width={240} height={190} />
      <Heading
        size={24}
        style={styles.centred}
      >{`Suscríbete por $${price}/mes y ahorra con tu auto eléctrico`}</Heading>
      <Text style={[bodyTextStyle16(kitGreyText), styles.centred]}>
        {kind === 'charge' ? (
          <>
            <Text style={titleTextStyle16(kitGreyText)}>Tendrás descuentos a partir de tu próxima carga </Text>y una
            sola facturación mensual.
          </>
        ) : (
          'Tendrás descuentos en todas tus cargas eléctricas y una sola facturación mensual.'
        )}
      </Text>
      <NetworkImage url={tariffs()} fit="contain" style={styles.picture} />
    </Screen>
  )
})

const styles = StyleSheet.create({
  centre: {alignItems: 'center', rowGap: 16},
  centred: {textAlign: 'center'},
  picture: {alignSelf: 'stretch', aspectRatio: 327 / 92, borderRadius: 12},
})
