import {observer} from 'mobx-react-lite'
import {useState} from 'react'
import {StyleSheet} from 'react-native'
import {closeRoute} from '@/design/navigation'
import {OrvelButton} from '@/design/OrvelButton'
import {PicturePage} from '@/design/PicturePage'
import {Screen} from '@/design/Screen'
import {useFlow} from '@/session/useFlow'
import {pesos} from '@/values/thousands'
import {UnclearPage} from '@/features/payments'
import {chargePaymentMethod} from '../chargePaymentMethod'
import {logEvView} from '../evEvents'
import {EvProcessingScreen} from '../EvProcessingScreen'
import {EvPaymentMethod} from '../parts'
import {PaymentRefusedPage} from '../PaymentRefusedPage'
import {TermsAcceptanceRow} from '../TermsAcceptanceRow'
import {plan, planOrigin} from './AmbrelSubscriptionController'
import {PlanProduct, planTitle} from './PlanProduct'

function backToOffer() {
  logEvView('offer')
  closeRoute()
}

export const SubscriptionSignUpScreen = observer(function SubscriptionSignUpScreen() {
  const controller = plan()
  useFlow(planOrigin)
  const {step, offer, hasAcceptedTerms, ticksTerms, known} = controller
  // A link may open the same page over this one, where the user chooses another card.
  const [chosen, choose] = useState(() => chargePaymentMethod())
  const method = chargePaymentMethod(chosen)
  const subscribe = controller.canSubscribeWith(method) ? () => controller.subscribe(method) : null
  if (step === 'paying') return <EvProcessingScreen text="Procesando suscripción" />
  if (step === 'paid') {
    return (
      <PicturePage
        stays
        picture="lib/assets/state_success.png"
        title={'¡Listo!\nSuscripción exitosa'}
        text="Desde tu próxima carga eléctrica podrás disfrutar los beneficios de tu suscripción."
        bottom={<OrvelButton label="Finalizar" wide onPressed={controller.finishSubscription} />}
      />
    )
  }
  if (step === 'unclear') return <UnclearPage onAsk={controller.askAgain} message={controller.message} />
  if (step === 'rejected') {
    return (
      <PaymentRefusedPage
        method={method}
        onChoose={choose}
        isForPlan
        leaveLabel="Salir"
        onLeave={controller.leave}
        onRetry={subscribe}
      />
    )
  }
  return (
    <Screen
      title={planTitle}
      onBack={backToOffer}
      bottom={
        <>
          {!hasAcceptedTerms && (
            <TermsAcceptanceRow isTicked={ticksTerms} onToggle={controller.toggleTerms} link={known?.termsUrl} />
          )}
          <OrvelButton label="Suscribirme" wide onPressed={subscribe} />
        </>
      }
      contentStyle={styles.column}
    >
      <PlanProduct
        name={offer ? `Suscripción mensual de ${pesos(offer.price)}` : planTitle}
        text="Para autos eléctricos"
      />
      <EvPaymentMethod method={method} onChoose={choose} isForPlan />
    </Screen>
  )
})

const styles = StyleSheet.create({column: {rowGap: 14, paddingTop: 16}})
