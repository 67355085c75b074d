import {observer} from 'mobx-react-lite'
import {OrvelButton} from '@/design/OrvelButton'
import {OrvelButtonStyle} from '@/design/OrvelButtonStyle'
import {usePage} from '@/design/pageHandle'
import {PicturePage} from '@/design/PicturePage'
import {FBAppEvents, firebaseGenericTag} from '@/platform/analytics'
import {leaveService} from '@/session/home'
import {useFlow} from '@/session/useFlow'
import {enrolCard} from '@/features/payments'
import {ambrel} from './charge/AmbrelController'
import {plan, planOrigin} from './plan/AmbrelSubscriptionController'

type Props = {route: {params: {goal: 'charge' | 'plan'}}}

/** Charging needs a card: lets the user add one, and continues. */
export const NoCardsScreen = observer(function NoCardsScreen({
  route: {
    params: {goal},
  },
}: Props) {
  const {openCharger} = useFlow(ambrel)
  useFlow(planOrigin)
  const page = usePage()
  const addCardAndContinue = async () => {
    if (!(await enrolCard())) return
    firebaseGenericTag('inscripcion_tbk_ok')
    FBAppEvents.tagEvent('inscripcion_tbk_ok')
    if (goal === 'charge') await openCharger()
    else plan().openSignUp()
    // Closed last: otherwise the page below would appear while the charger is loading.
    page.close()
  }
  return (
    <PicturePage
      stays
      picture="img_no_payment_method.svg"
      title="No tienes tarjetas"
      text="Para continuar, agrega una tarjeta de débito o crédito"
      bottom={
        <>
          <OrvelButton label="Salir" style={OrvelButtonStyle.outlined} wide onPressed={leaveService} />
          <OrvelButton label="Agregar tarjeta" wide onPressed={addCardAndContinue} />
        </>
      }
    />
  )
})
