import {observer} from 'mobx-react-lite'
import {StyleSheet, Text, View} from 'react-native'
import {Badge} from '../../../design/notices/Badge'
import {Notice} from '../../../design/notices/Notice'
import {DialogImage, DialogTitle} from '../../../design/overlays/dialogParts'
import {DialogCard} from '../../../design/overlays/DialogCard'
import {closeRoute} from '../../../design/navigation'
import {NetworkImage} from '../../../design/NetworkImage'
import {OrvelButton} from '../../../design/OrvelButton'
import {OrvelButtonStyle} from '../../../design/OrvelButtonStyle'
import {kitBlue, kitDisabledText, kitErrorRed, kitGreyText, kitNavyText} from '../../../design/palette'
import {Picture} from '../../../design/Picture'
import {PicturePage} from '../../../design/PicturePage'
import {ask} from '../../../design/questions'
import {Screen} from '../../../design/Screen'
import {Sheet} from '../../../design/Sheet'
import {SheetHeader} from '../../../design/SheetHeader'
import {Tap} from '../../../design/Tap'
import {
  bodyTextStyle14,
  bodyTextStyle16,
  mediumTextStyle,
  subtitleTextStyle,
  titleTextStyle16,
  titleTextStyle24,
} from '../../../design/text'
import {Tile} from '../../../design/Tile'
import {AppConfig} from '../../../network/endpoints'
import type {PlanType} from '../../../values/enumerations'
import {pesos, withThousandsDots} from '../../../values/thousands'
import {UnclearPage} from '../../payments'
import {logEvView} from '../evEvents'
import {EvProcessingScreen} from '../EvProcessingScreen'
import {AmbrelHelpAction, EvPaymentMethod, SupportLink} from '../parts'
import {TermsAcceptanceRow} from '../TermsAcceptanceRow'
import {plan} from './AmbrelSubscriptionController'

const title = 'Suscripción Orvel Ambrel'
const planPicture = () => `${AppConfig.endpoints.securityRootUrl}recursos/ambrel/suscripciones.png`

export const SubscriptionOfferScreen = observer(function SubscriptionOfferScreen() {
  const {offer, origin, startSubscriptionFlow, leave} = plan()
  const price = offer ? withThousandsDots(offer.price) : ''
  return (
    <Screen
      title={title}
      onBack={leave}
      action={<AmbrelHelpAction />}
      bottom={<OrvelButton label="Comenzar" wide onPressed={startSubscriptionFlow} />}
      contentStyle={styles.centre}
    >
      <Picture name="organic_subscription.svg" width={240} height={190} />
      <Text role="heading" style={[titleTextStyle24(kitNavyText), styles.centred]}>
        Suscríbete por ${price}/mes y ahorra con tu auto eléctrico
      </Text>
      <Text style={[bodyTextStyle16(kitGreyText), styles.centred]}>
        {origin === 'charge' ? (
          <>
            <Text style={titleTextStyle16(kitGreyText)}>Tendrás descuentos a partir de tu próxima carga </Text>y una
            sola facturación mensual.
          </>
        ) : (
          'Tendrás descuentos en todas tus cargas eléctricas y una sola facturación mensual.'
        )}
      </Text>
      <NetworkImage url={planPicture()} style={styles.picture} />
    </Screen>
  )
})

function backToOffer() {
  logEvView('offer')
  closeRoute()
}

export const SubscriptionSignUpScreen = observer(function SubscriptionSignUpScreen() {
  const controller = plan()
  const {step, offer, method, canSubscribe, hasAcceptedTerms, ticksTerms, known} = controller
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
  if (step === 'unclear') return <UnclearPage onAsk={controller.subscribe} />
  if (step === 'rejected') {
    return (
      <PicturePage
        stays
        picture="holding_card.svg"
        title="No fue posible realizar el pago"
        text="Puedes reintentarlo o cambiar tu método de pago"
        bottom={
          <>
            <OrvelButton label="Salir" style={OrvelButtonStyle.outlined} wide onPressed={controller.leave} />
            <OrvelButton label="Reintentar Pago" wide onPressed={canSubscribe ? controller.subscribe : null} />
          </>
        }
      >
        <EvPaymentMethod method={method} onChoose={controller.chooseMethod} title="" />
      </PicturePage>
    )
  }
  return (
    <Screen
      title={title}
      onBack={backToOffer}
      bottom={
        <>
          {!hasAcceptedTerms && (
            <TermsAcceptanceRow isTicked={ticksTerms} onToggle={controller.toggleTerms} link={known?.termsUrl ?? ''} />
          )}
          <OrvelButton label="Suscribirme" wide onPressed={canSubscribe ? controller.subscribe : null} />
        </>
      }
      contentStyle={styles.column}
    >
      <Text style={mediumTextStyle(kitGreyText)}>Producto</Text>
      <ProductCard name={offer ? `Suscripción mensual de ${pesos(offer.price)}` : title} text="Para autos eléctricos" />
      <EvPaymentMethod method={method} onChoose={controller.chooseMethod} />
    </Screen>
  )
})

const planNames: Record<PlanType, string> = {
  subscription: title,
  business: 'Plan empresa',
  promotion: 'Promoción',
  basic: 'Plan Básico',
  unknown: 'Plan desconocido',
}

export const SubscriptionSummaryScreen = observer(function SubscriptionSummaryScreen() {
  const {known, planMethod, canBeEnded, leave, changePaymentMethod} = plan()
  const type = known?.plan ?? 'unknown'
  const isEnded = known?.planPayment === 'deleted'
  return (
    <Screen title={title} onBack={leave} action={<AmbrelHelpAction />} contentStyle={styles.column}>
      <Text style={mediumTextStyle(kitGreyText)}>Producto</Text>
      <ProductCard
        name={isEnded ? 'Orvel Ambrel' : planNames[type]}
        badge={isEnded ? 'Desactivada' : undefined}
        text={type === 'subscription' ? `Válida hasta el ${known?.planEnd}` : ''}
        onMore={canBeEnded ? manage : undefined}
      />
      {type === 'subscription' && (
        <EvPaymentMethod
          method={planMethod}
          onChoose={changePaymentMethod}
          isFixed={!!planMethod && known?.planPayment !== 'payed'}
        />
      )}
      {type === 'subscription' && !planMethod && (
        <Notice kind="warning">Agrega un método de pago para continuar con tu suscripción</Notice>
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

type ProductCardProps = {name: string; text: string; badge?: string; onMore?: () => unknown}

const ProductCard = ({name, text, badge, onMore}: ProductCardProps) => (
  <Tile
    picture="ambrel.svg"
    title={name}
    badge={!!badge && <Badge text={badge} color={kitDisabledText} />}
    text={text}
    isFaint={!!badge}
    end={
      onMore && (
        <Tap onPress={onMore} label="Opciones de la suscripción" reach={12}>
          <Picture name="icon_options.svg" width={20} height={20} color={kitBlue} />
        </Tap>
      )
    }
  />
)

async function manage() {
  logEvView('planEnd')
  const wantsToEnd = await ask<boolean>(
    answer => (
      <Sheet onClose={answer} style={styles.sheet}>
        <SheetHeader title={title} />
        <OrvelButton
          label="Desactivar suscripción"
          style={OrvelButtonStyle.outlined.copyWith({enabledTextStyle: redText()})}
          wide
          onPressed={() => answer(true)}
        />
      </Sheet>
    ),
    'sheet',
  ).answered
  if (wantsToEnd && (await askWhetherToEnd())) await plan().unsubscribe()
}

const redText = () => subtitleTextStyle({color: kitErrorRed})

const askWhetherToEnd = () =>
  ask<boolean>(answer => (
    <DialogCard onClose={answer}>
      <View style={styles.dialog}>
        <DialogImage asset="lib/assets/state_rejected.png" />
        <DialogTitle text="¿Quieres desactivar tu suscripción?" />
        <Text style={[bodyTextStyle14(kitGreyText), styles.centred]}>
          Al desactivar tu suscripción hoy, comenzarás a pagar tarifa normal el {plan().known?.planEnd}.
        </Text>
        <View style={styles.buttons}>
          <OrvelButton label="Cancelar" style={OrvelButtonStyle.outlined} wide onPressed={() => answer(false)} />
          <OrvelButton
            label="Desactivar"
            style={OrvelButtonStyle.outlined.copyWith({enabledTextStyle: redText()})}
            wide
            onPressed={() => answer(true)}
          />
        </View>
      </View>
    </DialogCard>
  )).answered

const styles = StyleSheet.create({
  centre: {alignItems: 'center', rowGap: 16},
  column: {rowGap: 14, paddingTop: 16},
  centred: {textAlign: 'center'},
  picture: {alignSelf: 'stretch', height: 92, borderRadius: 12},
  sheet: {padding: 24, rowGap: 20},
  dialog: {alignItems: 'center', padding: 24, rowGap: 12},
  buttons: {alignSelf: 'stretch', marginTop: 16, rowGap: 12},
})
