/*
 * Shows the receipt of one store order and keeps it current while the kitchen works on it. The
 * order in the route params is drawn at once; a Loadable then supplies newer answers, which take
 * its place on the next render. Polling ends when an answer is at its last step or when the page
 * is left. A rating is asked for at most once per order and user as long as the question was
 * shown, and a set outside the component remembers this between visits. The smaller components
 * only lay out values they are given, and a dash stands for a value that is unknown.
 */
import {observer} from 'mobx-react-lite'
import {useEffect, useMemo} from 'react'
import {StyleSheet, Text, View} from 'react-native'
import {Heading} from '@/design/Heading'
import {InlineLink} from '@/design/controls/InlineLink'
import {ExpandableSection} from '@/design/lists/ExpandableSection'
import {Loadable} from '@/design/loading/Loadable'
import {Outdated} from '@/design/loading/Outdated'
import {closeRoute, isEntrance} from '@/design/navigation'
import {OrvelButton} from '@/design/OrvelButton'
import {usePage, type PageHandle} from '@/design/pageHandle'
import {
  kitBannerBlue,
  kitBlue,
  kitCardBorder,
  kitGreyText,
  kitNavy,
  kitNavyText,
  kitWhite,
  markAmber,
} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {Screen} from '@/design/Screen'
import {
  bodyTextStyle14,
  boldTextStyle,
  buildTextStyle,
  captionTextStyle12,
  mediumTextStyle,
  mediumTextStyle12,
  titleTextStyle16,
  titleTextStyle20,
} from '@/design/text'
import {AppConfig} from '@/network/endpoints'
import {poll} from '@/network/poll'
import {fetchInAppMessages} from '@/session/inbox/inboxApi'
import {perUser} from '@/session/perUser'
import {formatDateEsCl, parseDate} from '@/values/dates'
import {rendered} from '@/values/records'
import {sumOf} from '@/values/sumOf'
import {pesos, pesosOrDash} from '@/values/thousands'
import {showServiceRating} from '@/features/rating'
import {showStoreHome} from '../start/showStoreHome'
import {fetchOrder} from './openStoreOrder'
import {OrderItems} from './OrderItems'
import {OrderProgress} from './OrderProgress'
import {isOver, isPrepared, type StoreOrder} from './storeOrder'

/** Category id of drinks that customers prepare themselves at a machine. */
const selfServiceCategory = '2344ffd894664e039e696292d39c3a546857274c'

/**
 * Pause between two requests for the order, in milliseconds: 5000 is five seconds.
 */
const askEveryMs = 5000

/** The receipt of an order, with the progress of its preparation. */
export const OrderScreen = observer(function OrderScreen({
  route,
}: {
  /**
   * `isNew` is set when the page follows a payment. When it is left out, leaving the page closes
   * the route as usual.
   */
  route: {params: {order: StoreOrder; isNew?: boolean}}
}) {
  // `opened` stays the order the page started with and is used again below to decide whether the
  // progress is shown. An order without `tienePreparacion` that opens at step 1 of 2 counts as
  // prepared, but its later answer at step 2 of 2 does not. Testing the newest answer instead
  // would make the progress vanish at the very moment the order is delivered.
  const {order: opened, isNew} = route.params
  // After a payment the cart is new and empty, so the back button leads to the home of the store. A user who has come
  // back to this page from another one, for example with a message, returns there.
  const leave = () => (isNew && !isEntrance() ? showStoreHome() : closeRoute())
  // The store may also change the products and the total, for example when something has run out.
  const {value: order = opened, hasFailed, answeredAt, load} = useFollowedOrder(opened)
  // These four records are there even when the back end sent nothing readable, because
  // `readStoreOrder` falls back to empty ones, so they can be taken apart without a check. Their
  // fields may still be undefined. `fidelidadData` has no such fallback and is tested before use.
  const {ventaData: sale, pagoData: payment, respuestaAutorizadorPago: card, ubicacionData: store} = order
  // Unknown parts are dropped before joining: "VISA" and "1234" give "VISA 1234", and "1234" alone
  // gives "1234". With neither, the result is an empty string, which hides the payment section and
  // turns into a dash in the transaction details.
  const method = [card.tipoTarjetaCredito, card.ultimos4Digitos].filter(text => text).join(' ')
  // One matching item is enough. An order whose items could not be read has an empty list, so the
  // notice stays hidden.
  const isSelfService = sale.items.some(({categoriaId}) => categoriaId === selfServiceCategory)
  // The ornaments come first and are positioned absolutely, so the screen is drawn over them; its
  // background has to stay transparent for them to be seen. `Outdated` gets `isLoading: false` so
  // that the regular polling is not presented as loading every few seconds.
  return (
    <View style={styles.screen}>
      <View style={styles.ornaments}>
        <Picture name="lib/assets/4x/4x_ornamentos.png" width="100%" />
      </View>
      <Screen
        title="Comprobante"
        hasBack={false}
        onBack={leave}
        background="transparent"
        margin={16}
        contentStyle={styles.page}
        bottom={<OrvelButton label="Volver al inicio" wide onPressed={leave} />}
      >
        <View style={styles.head}>
          <Picture name="logo_tindrin.svg" width={72} height={72} />
          <Heading size={20}>Gracias por tu compra</Heading>
          <Text style={[bodyTextStyle14(kitGreyText), styles.centred]}>{addressOf(store)}</Text>
        </View>
        <OrderCode order={order} />
        {isSelfService && <SelfServiceNotice />}
        <Outdated of={{hasFailed, answeredAt, load, isLoading: false}} />
        {isPrepared(opened) && <OrderProgress order={order} />}
        <View>
          <View style={[styles.row, styles.heading]}>
            <Text style={[bodyTextStyle14(kitNavyText), styles.grows]}>Tu pedido</Text>
            {!!order.tipoPreparacion && (
              <View style={styles.pill}>
                <Text style={mediumTextStyle12(kitWhite)}>{`Pedido para ${order.tipoPreparacion.toLowerCase()}`}</Text>
              </View>
            )}
          </View>
          <View style={styles.card}>
            <OrderItems items={order.itemsFront} />
            <View style={styles.amounts}>
              <Amount label="Subtotal" amount={pesosOrDash(sale.monto)} />
              {payment.descuentoTotal !== undefined && payment.descuentoTotal > 0 && (
                <View style={styles.discount}>
                  <Amount label="Total descuentos" amount={`-${pesos(payment.descuentoTotal)}`} />
                </View>
              )}
              <View style={styles.divider} />
              <Amount label="Total" amount={pesosOrDash(payment.montoPago)} isTotal />
            </View>
          </View>
        </View>
        {!!method && (
          <Captioned caption="Pago realizado con">
            <View style={[styles.card, styles.padded]}>
              <Text style={bodyTextStyle14(kitNavyText)}>{card.tipoTarjetaCredito}</Text>
              <Text style={bodyTextStyle14(kitBlue)}>{card.ultimos4Digitos}</Text>
            </View>
          </Captioned>
        )}
        {order.fidelidadData && (
          <Captioned caption="Progreso">
            <Points lines={order.fidelidadData.puntosOrvel} />
          </Captioned>
        )}
        <View style={[styles.card, styles.details]}>
          <ExpandableSection
            title={<Text style={mediumTextStyle(kitNavyText)}>Detalle de transacción</Text>}
            childrenPadding={styles.amounts}
          >
            <Amount label="Método de pago:" amount={method || '—'} />
            <Amount label="Cód. de Autorización:" amount={card.codigoAutorizacion || '—'} />
            <Amount label="Orden de pago:" amount={card.ordenDePago || '—'} />
          </ExpandableSection>
        </View>
      </Screen>
    </View>
  )
})

/**
 * Joins the parts of the address that are known. A place with an empty street, for example
 * "Centro", "" and "Ñuñoa", becomes "Centro, Ñuñoa" without a stray comma, and an unreadable place
 * gives an empty line.
 */
const addressOf = ({ubicacionNombreApp, ubicacionDireccion, ubicacionComuna}: StoreOrder['ubicacionData']) =>
  [ubicacionNombreApp, ubicacionDireccion, ubicacionComuna]
    .map(text => rendered(text))
    .filter(text => text)
    .join(', ')

/** Ids of the orders whose rating the user was asked for, or will be once their page is in front. */
const ratedOrders = perUser(() => new Set<string>())

/**
 * Waits for the page to be in front and then shows the rating question for this order. Callers
 * don't await it, so the wait does not hold up the effect or the polling.
 */
async function askForRating({pedidoId, ventaData, pagoData}: StoreOrder, page: PageHandle): Promise<void> {
  const {codigoEmpresa, tipoOrigen} = pagoData
  const {fechaPos: fechaTx} = ventaData
  const rated = ratedOrders()
  // Without these details of the purchase no question is asked. The order is not marked as rated
  // in that case, so a later call with complete data can still ask.
  if (!codigoEmpresa || !tipoOrigen || fechaTx === undefined || rated.has(pedidoId)) return
  // Marked before the first await, because the wait for the page can be long: a second call for
  // the same order in the meantime finds the id and returns.
  rated.add(pedidoId)
  const purchase = {codigoTx: pedidoId, codigoEmpresa, tipoOrigen, fechaTx}
  // The question is shown only if the wait ends with the page in front. A falsy result of either
  // step takes the mark away again, so the next visit may ask.
  const result = (await page.isBackInFront()) && (await showServiceRating(purchase, {thanksInvited: false}))
  // The user has left before the question appeared.
  if (!result) rated.delete(pedidoId)
}

/** Polls the order until its last step; then asks the user for a rating. */
function useFollowedOrder(order: StoreOrder): Loadable<StoreOrder> {
  // One Loadable for each order object. A new object in the route params starts with a fresh one,
  // so an answer for the previous order is not shown for the new one.
  const latest = useMemo(() => new Loadable(() => fetchOrder(order.pedidoId)), [order])
  const page = usePage()
  useEffect(() => {
    // Nothing will change on an order that is not prepared, so it is not polled and the rating is
    // asked for straight away. `void` makes the effect return undefined, as there is nothing to
    // clean up.
    if (!isPrepared(order)) return void askForRating(order, page)
    const ask = async () => {
      // Has to be read before `load`, which replaces the value; the two states are compared
      // afterwards.
      const before = latest.value
      await latest.load()
      const answer = latest.value
      // The pages below show the state of the order in a message.
      if (answer?.estadoTienda !== before?.estadoTienda) void fetchInAppMessages()
      // A missing answer counts as not finished, so one failed request does not end the polling.
      // `isOver` is also false while the present step is unknown. With two steps, polling goes on
      // at `orden` 1 and stops at 2.
      if (!answer || !isOver(answer)) return 'again'
      // An order can end in another state than this one; polling then stops too, but no rating is
      // asked for.
      if (answer.estadoTienda === 'ENTREGADO') void askForRating(order, page)
      return 'done'
    }
    // `stop` is the cleanup of the effect: it ends the polling when the page unmounts or another
    // order is passed in.
    return poll(ask, {every: askEveryMs, isSteady: true}).stop
  }, [order, latest, page])
  return latest
}

function OrderCode({order: {display_id, fechaPedidoLocal}}: {order: StoreOrder}) {
  // Stays falsy when the order has no date, and the line with the date is then left out.
  const date = fechaPedidoLocal && parseDate(fechaPedidoLocal)
  const style = captionTextStyle12(kitGreyText)
  return (
    <View style={[styles.card, styles.padded, styles.row]}>
      <View style={styles.code}>
        <Text style={boldTextStyle(kitNavy)}>Código de pedido</Text>
        <Text style={style}>Sirve para retirar tu pedido del mesón y puede ser solicitado al salir de Tindra.</Text>
        {!!date && <Text style={style}>{formatDateEsCl(date, {pattern: 'dd/MM/yyyy - HH:mm a'})}</Text>}
      </View>
      <Text style={[titleTextStyle20(kitNavy), styles.number]}>{display_id || '—'}</Text>
    </View>
  )
}

const SelfServiceNotice = () => (
  <View style={[styles.card, styles.padded, styles.row]}>
    <View style={styles.code}>
      <View style={styles.yellow}>
        <Text style={mediumTextStyle12(kitNavyText)}>Producto autoservicio</Text>
      </View>
      <Text style={bodyTextStyle14(kitNavyText)}>
        Retira el vaso en el mesón y luego prepara tu café, té o chocolate en las máquinas autoservicio.
      </Text>
    </View>
    <Picture name="lib/assets/producto_autoservicio.png" width={72} height={72} />
  </View>
)

/**
 * Tells apart two cases that must not be mixed up: an empty list means the purchase earned nothing
 * and shows the explanation, while lines whose sum is undefined show a dash. When the loyalty data
 * is missing altogether, the caller leaves out the whole section.
 */
function Points({lines}: {lines: {ValorPuntos: number | undefined}[]}) {
  const earned = sumOf(lines.map(({ValorPuntos}) => ValorPuntos))
  if (!lines.length) {
    return (
      <View style={[styles.card, styles.padded, styles.code]}>
        <Picture name="info_circle.svg" width={20} height={20} color={kitGreyText} />
        <Text style={captionTextStyle12(kitGreyText)}>
          {'Esta compra no acumuló puntos Brio. Para mayor\ninformación, revisa los '}
          <InlineLink text="términos y condiciones." link={AppConfig.loyaltyTermsUrl} />
        </Text>
      </View>
    )
  }
  return (
    <View style={[styles.card, styles.padded, styles.row]}>
      <Picture name="brio_orvel_logo.svg" width={56} />
      <Text style={[bodyTextStyle14(kitNavyText), styles.grows]}>Con esta compra acumulaste puntos Brio Orvel</Text>
      <Text style={titleTextStyle16(kitNavyText)}>{earned === undefined ? '—' : `+${earned}Pts`}</Text>
    </View>
  )
}

/**
 * The caller decides whether there is anything to show, so that a caption never stands above an
 * empty space.
 */
const Captioned = ({caption, children}: {caption: string; children: React.ReactNode}) => (
  <View style={styles.captioned}>
    <Text style={bodyTextStyle14(kitNavyText)}>{caption}</Text>
    {children}
  </View>
)

/**
 * Takes finished text rather than a number, since callers differ in what they put there: a dash
 * for an unknown amount, a minus sign before a discount, or the name of a card.
 */
function Amount({label, amount, isTotal = false}: {label: string; amount: string; isTotal?: boolean}) {
  const style = buildTextStyle({
    color: isTotal ? kitNavyText : kitGreyText,
    size: isTotal ? 16 : 14,
    weight: isTotal ? 700 : 400,
  })
  return (
    <View style={styles.row}>
      <Text style={[style, styles.grows]}>{label}</Text>
      <Text style={style}>{amount}</Text>
    </View>
  )
}

/**
 * The negative margin of `discount` equals its padding. In a card with 16 of padding the green box
 * starts 8 from the edge and its text at 8 + 8 = 16, in line with the other amounts.
 */
const styles = StyleSheet.create({
  screen: {flex: 1, backgroundColor: kitBannerBlue},
  ornaments: {position: 'absolute', top: 0, left: 0, right: 0},
  page: {rowGap: 20},
  head: {alignItems: 'center', rowGap: 10, paddingHorizontal: 16},
  centred: {textAlign: 'center'},
  grows: {flex: 1},
  row: {flexDirection: 'row', alignItems: 'center', columnGap: 12},
  card: {borderRadius: 12, backgroundColor: kitWhite},
  padded: {padding: 16},
  code: {flex: 1, rowGap: 4, alignItems: 'flex-start'},
  number: {maxWidth: '30%', textAlign: 'right'},
  yellow: {paddingHorizontal: 8, paddingVertical: 2, borderRadius: 24, backgroundColor: markAmber},
  heading: {marginBottom: 8},
  pill: {paddingHorizontal: 10, paddingVertical: 6, borderRadius: 12, backgroundColor: kitBlue},
  amounts: {padding: 16, rowGap: 10},
  discount: {marginHorizontal: -8, padding: 8, borderRadius: 8, backgroundColor: '#CCFFD0'},
  divider: {height: 1, backgroundColor: kitCardBorder},
  captioned: {rowGap: 8},
  details: {paddingHorizontal: 16, overflow: 'hidden'},
})
