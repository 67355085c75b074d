/*
 * Leads the user through one redemption on a single route, with the page chosen by the status of a
 * `Redemption` object. Confirming starts `run`, which moves the status from 'asking' to 'loading'
 * and then to a result; the observer renders again at each step. Success, an unclear result and a
 * refusal have pages of their own, and a retry calls `run` on the same object. The result pages
 * built on `Page` share its button layout and its way back to the catalogue.
 */
import {observer} from 'mobx-react-lite'
import {useState, type ReactNode} from 'react'
import {StyleSheet, Text, View} from 'react-native'
import {Heading} from '@/design/Heading'
import {CloseControl} from '@/design/controls/CloseControl'
import {replaceRoute, returnToRoute} from '@/design/navigation'
import {OrvelButton} from '@/design/OrvelButton'
import {OrvelButtonStyle} from '@/design/OrvelButtonStyle'
import {OrvelLoader} from '@/design/OrvelLoader'
import {useContentName} from '@/design/pageContent'
import {kitBlue, kitDoneGreen, kitGreyText, kitWhite} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {Screen} from '@/design/Screen'
import {bodyTextStyle16} from '@/design/text'
import {returnHome} from '@/session/home'
import type {Exchange} from '@/values/enumerations'
import {inPoints} from '@/values/thousands'
import {UnclearPage} from '@/features/payments'
import type {CatalogProduct} from '../catalogue/catalogueApi'
import {logRedemptionValidationView} from '../catalogue/catalogueEvents'
import {mayBeInBrio} from '../membership'
import {Redemption} from './Redemption'

/** Asks for a confirmation, redeems the product and shows the result. */
export const RedemptionScreen = observer(function RedemptionScreen({
  route,
}: {
  route: {params: {product: CatalogProduct}}
}) {
  const {product} = route.params
  // The initialiser runs once per mounted screen, so the same redemption keeps its status across
  // renders. A product that changed in the route's parameters would not replace it.
  const [redemption] = useState(() => new Redemption(product))
  const {status} = redemption
  // Stays above the early returns, because hooks must run in the same order on each render.
  useContentName(status)
  if (status === 'asking') {
    const confirm = () => {
      logRedemptionValidationView(product)
      return redemption.run()
    }
    return <Confirmation points={product.precioProducto} onConfirm={confirm} />
  }
  if (status === 'loading') {
    // Back does nothing and there are no buttons here, so the user can't leave through this page's
    // controls while the outcome is still open.
    return (
      <Page onBack={() => {}}>
        <OrvelLoader size={70} />
        <Title text={`Haciendo realidad tu ${product.tituloProducto} con Brio 🤩`} />
      </Page>
    )
  }
  if (status === 'ready') return <Success product={product} />
  if (status === 'unclear') {
    return <UnclearPage deed={{name: 'canje', verb: 'canjear'}} place={pointsHistory} message={redemption.message} />
  }
  // The checks above leave only the statuses in `End`. `run` can be passed without its object
  // because the class binds its methods.
  return <Refusal status={status} message={redemption.message} onRetry={redemption.run} />
})

const pointsHistory = {
  name: 'el historial de tus puntos',
  label: 'Ver historial',
  // Replaces this page, so going back from the history does not lead to the finished redemption.
  open: () => replaceRoute('/transaction_history', {tab: 'point'}),
}

/**
 * Back does nothing here; the close control is the way out without redeeming.
 */
function Confirmation({points, onConfirm}: {points: number; onConfirm: () => unknown}) {
  return (
    <Screen
      hasBack={false}
      onBack={() => {}}
      action={<CloseControl />}
      bottom={<OrvelButton label="Confirmar" wide onPressed={onConfirm} />}
      contentStyle={styles.page}
    >
      <Picture name="exchange_confirmation.svg" width={200} height={200} />
      <Title size={24} text={`Confirma tu uso de ${inPoints(points)} Brio`} />
    </Screen>
  )
}

const toCatalogue = () => returnToRoute('/catalog')

type Button = {label: string; action: () => unknown}
const backToCatalogue: Button = {label: 'Volver al catálogo', action: toCatalogue}
const goHome: Button = {label: 'Ir al inicio', action: returnHome}

/**
 * A coupon is used from the user's list, so its primary button, the last one, leads there. Other
 * products are described as sent to the linked account, and their primary button leads back to the
 * catalogue.
 */
function Success({product: {tituloProducto: title, tipoProducto}}: {product: CatalogProduct}) {
  const isCoupon = tipoProducto === 'cupon'
  const toCoupons: Button = {label: 'Ir a mis cupones', action: () => replaceRoute('/coupons')}
  return (
    <Page buttons={isCoupon ? [backToCatalogue, toCoupons] : [goHome, backToCatalogue]}>
      <View style={styles.badge}>
        <Picture name="icon_logo_brio_points.svg" width={48} />
        <View style={styles.done}>
          <Picture name="check_icon.svg" width={14} height={14} color={kitWhite} />
        </View>
      </View>
      <Title size={24} text="¡Listo!" />
      <Message
        text={
          isCoupon
            ? `Tu cupón ${title} ya está listo para canjear`
            : `Tus ${title}, ya fueron enviados a tu cuenta asociada.`
        }
      />
    </Page>
  )
}

/**
 * What remains are the refusals: 'expired', 'retry' and 'insufficient'. A new status in `Exchange`
 * would fail to compile until `refusals` has an entry for it.
 */
type End = Exclude<Exchange, 'loading' | 'ready'>
type RefusalProps = {status: End; message: string; onRetry: () => unknown}

/**
 * `buttons` receives the retry button as a list of none or one, so an entry can spread it without
 * a check. Only the 'retry' entry uses it: after the other two refusals, repeating the order would
 * not help.
 */
const refusals: Record<End, {title: string; text: string; buttons: (retry: Button[]) => Button[]}> = {
  expired: {
    title: 'Este producto ya no se encuentra disponible',
    text: '¡No te preocupes tenemos más productos disponibles para ti! Sigue explorando nuestro catálogo.',
    buttons: () => [backToCatalogue],
  },
  retry: {
    title: 'Existe un error de conexión o transacción',
    text: '¡Ups Algo pasó, vuelve a intentarlo...!',
    // Retry comes last and is therefore primary; when the list is empty, the catalogue button
    // takes that role.
    buttons: retry => [backToCatalogue, ...retry],
  },
  insufficient: {
    title: 'No tienes los puntos suficientes para realizar este canje',
    text: 'Cada día está más cerca de lograrlo, ¡sigue acumulando puntos!',
    buttons: () => [goHome, backToCatalogue],
  },
}

const Refusal = observer(function Refusal({status, message, onRetry}: RefusalProps) {
  const {title, text, buttons} = refusals[status]
  // A user who has left Brio on another phone can't retry: the catalogue offers to join again.
  const retry = mayBeInBrio() ? [{label: 'Reintentar', action: onRetry}] : []
  // A message from the back end takes the place of the title, while the text below stays. With
  // status 'retry' and message 'Hoy no', the heading is 'Hoy no'; with an empty message it is the
  // title from `refusals`.
  return (
    <Page buttons={buttons(retry)}>
      <Picture name="lib/assets/svg/alert_triangle.svg" width={56} height={56} />
      <Title text={message || title} />
      <Message text={text} />
    </Page>
  )
})

type PageProps = {buttons?: Button[]; onBack?: () => unknown; children: ReactNode}

/** The last button is the primary one. */
function Page({buttons = [], onBack = toCatalogue, children}: PageProps) {
  // Without buttons `bottom` is `false`, so nothing is drawn there. Labels serve as React keys and
  // must differ within a page.
  return (
    <Screen
      hasBack={false}
      onBack={onBack}
      bottom={
        buttons.length > 0 && (
          <View style={styles.buttons}>
            {buttons.map(({label, action}, index) => (
              <OrvelButton
                key={label}
                label={label}
                wide
                onPressed={action}
                style={index === buttons.length - 1 ? OrvelButtonStyle.primary : OrvelButtonStyle.outlined}
              />
            ))}
          </View>
        )
      }
      contentStyle={styles.page}
    >
      {children}
    </Screen>
  )
}

const Title = ({text, size = 20}: {text: string; size?: number}) => (
  <Heading size={size} style={styles.text}>
    {text}
  </Heading>
)

const Message = ({text}: {text: string}) => <Text style={[bodyTextStyle16(kitGreyText), styles.text]}>{text}</Text>

/**
 * Each radius is half the side, 36 of 72 and 12 of 24, which makes both shapes circles. `done` is
 * positioned absolutely, so the check mark sits over the badge's lower right corner without
 * shifting the logo.
 */
const styles = StyleSheet.create({
  page: {alignItems: 'center', justifyContent: 'center', rowGap: 16},
  text: {textAlign: 'center'},
  buttons: {rowGap: 12},
  badge: {
    width: 72,
    height: 72,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 36,
    backgroundColor: kitBlue,
  },
  done: {
    position: 'absolute',
    right: 0,
    bottom: 0,
    width: 24,
    height: 24,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 12,
    backgroundColor: kitDoneGreen,
  },
})
