import {observer} from 'mobx-react-lite'
import {StyleSheet} from 'react-native'
import {Outdated} from '@/design/loading/Outdated'
import {useReturn} from '@/design/loading/useLoadable'
import {Notice} from '@/design/notices/Notice'
import {Screen} from '@/design/Screen'
import {userDataState} from '@/session/appState'
import {unknownList} from '@/session/userData'
import {useFlow} from '@/session/useFlow'
import type {PlanType} from '@/values/enumerations'
import {AmbrelHelpAction, EvPaymentMethod, SupportLink} from '../parts'
import {plan, planOrigin} from './AmbrelSubscriptionController'
import {manageSubscription} from './manageSubscription'
import {PlanProduct, planTitle} from './PlanProduct'

const planNames: Record<PlanType, string> = {
  subscription: planTitle,
  business: 'Plan empresa',
  promotion: 'Promoción',
  basic: 'Plan Básico',
  unknown: 'Plan desconocido',
}

export const SubscriptionSummaryScreen = observer(function SubscriptionSummaryScreen() {
  const {status, known, planMethod, shownMethod, canBeEnded, leave, changePaymentMethod} = plan()
  useReturn(status.load)
  useFlow(planOrigin)
  const type = known?.plan ?? 'unknown'
  const isEnded = known?.planPayment === 'deleted'
  return (
    <Screen title={planTitle} onBack={leave} action={<AmbrelHelpAction />} contentStyle={styles.column}>
      <Outdated of={status} />
      <PlanProduct
        name={isEnded ? 'Orvel Ambrel' : planNames[type]}
        badge={isEnded ? 'Desactivada' : undefined}
        text={type === 'subscription' && known?.planEnd ? `Válida hasta el ${known.planEnd}` : ''}
        onMore={canBeEnded ? manageSubscription : undefined}
      />
      {type === 'subscription' && (
        <EvPaymentMethod
          method={shownMethod}
          isForPlan
          onChoose={changePaymentMethod}
          isFixed={!!planMethod && known?.planPayment !== 'payed'}
        />
      )}
      {type === 'subscription' && !planMethod && (
        <Notice kind="warning">
          {known?.planMethodId === undefined || userDataState.current.formasDePago === unknownList
            ? 'No pudimos saber con qué tarjeta pagas tu suscripción.'
            : 'Agrega un método de pago para continuar con tu suscripción'}
        </Notice>
      )}
      {type === 'business' && (
        <Notice>
          Si necesitas más información contacta a tu empleador o a <SupportLink text="soporte" />
        </Notice>
      )}
      {type === 'promotion' && (
        <Notice>
          Si necesitas más información contacta a <SupportLink text="soporte" />
        </Notice>
      )}
    </Screen>
  )
})

const styles = StyleSheet.create({column: {rowGap: 14, paddingTop: 16}})
