/*
 * Shows a scanned sale with its lines, coupons, tip and total, and lets the user choose a method
 * and pay. The screen creates one `ZumbraPayment` and shares it with `Tip` and `Method`, which
 * write the choices into it; the total and the pay button follow from that state. Once the payment
 * leaves the choosing step, the status page is drawn in place of the sale, on the same route.
 * Going back from the sale also cancels it at the back end.
 */
import {observer} from 'mobx-react-lite'
import {useState} from 'react'
import {StyleSheet, Text, View} from 'react-native'
import {closeRoute} from '@/design/navigation'
import {OrvelButton} from '@/design/OrvelButton'
import {kitBannerBlue, kitCardBorder, kitGreyText, kitNavyText, kitWhite} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {Screen} from '@/design/Screen'
import {Tap} from '@/design/Tap'
import {
  bodyTextStyle14,
  boldTextStyle,
  buildTextStyle,
  captionTextStyle12,
  mediumTextStyle,
  titleTextStyle16,
} from '@/design/text'
import {useBusyGuard} from '@/design/useBusyGuard'
import {showWheelPicker} from '@/design/fields/WheelPicker'
import {userDataState} from '@/session/appState'
import {canPay, walletMethod} from '@/session/paymentMethods/paymentMethods'
import {rendered, type AnyText} from '@/values/records'
import {decimalText, pesos, pesosOrDash} from '@/values/thousands'
import {addressedTo, titleCase} from '@/values/words'
import {AddPaymentMethodTile} from '../methods/AddPaymentMethodTile'
import {PaymentMethodTile} from '../methods/PaymentMethodTile'
import {refusalOf} from '../methods/refusalOf'
import {enrolCard, pickPaymentMethod} from '../waysToPay'
import {cancelZumbraTransaction, type ZumbraSale} from './zumbraApi'
import {tips, ZumbraPayment} from './ZumbraPayment'
import {ZumbraStatusPage} from './ZumbraStatusPage'

export const ZumbraSaleScreen = observer(function ZumbraSaleScreen({route}: {route: {params: {sale: ZumbraSale}}}) {
  const {sale} = route.params
  // The initializer runs once per mounted screen. A payment created directly in the body would
  // lose the tip, the method and the step at each redraw.
  const [payment] = useState(() => new ZumbraPayment(sale))
  const pay = useBusyGuard(payment.pay)
  const {nombre: name} = userDataState.current.usuario
  // Must stay below the hooks, which React needs to run in the same order at each render. The
  // payment lives in this component, so it survives the change to the status page and back.
  if (payment.step.kind !== 'choosing') return <ZumbraStatusPage payment={payment} />

  // Closes the route without waiting for the cancellation, so a slow back end doesn't hold the
  // user here. It is reachable only in the choosing step, hence not while a payment is under way.
  const leave = () => {
    void cancelZumbraTransaction(sale.CodigoTrx)
    closeRoute()
  }
  // The lines, the subtotal and the coupons are shown as the back end sent them and are not added
  // up here. The button and the total row both read `payment.total`, so they can't differ. Without
  // an accepted method the button gets no handler. A missing price, quantity or coupon value
  // becomes a dash, and only the first entry of `Puntos` decides whether the miles card appears.
  return (
    <Screen
      title="Detalle de compra"
      onBack={leave}
      background={kitBannerBlue}
      contentStyle={styles.page}
      bottom={
        <View style={styles.bottom}>
          <Method payment={payment} />
          <OrvelButton
            label={`Pagar ${pesos(payment.total)}`}
            wide
            onPressed={canPay('zumbra', payment.method) ? pay : undefined}
          />
        </View>
      }
    >
      <View style={styles.card}>
        <Row cells={['Producto', 'Precio', 'Cant.', 'Total ($)']} isHead />
        {sale.DetalleVenta.map(({DescriProd, Precio, Cantidad, Unidad, Monto}, index) => (
          <Row
            key={index}
            cells={[
              titleCase(rendered(DescriProd)),
              pesosOrDash(Precio),
              Cantidad === undefined ? '—' : `${decimalText(Cantidad)} ${rendered(Unidad)}`,
              pesosOrDash(Monto),
            ]}
          />
        ))}
        <View style={styles.line} />
        <Amount label="Subtotal" text={pesosOrDash(sale.MontoTotal)} />
        {sale.Cupones.map(({GlosaCupones, ValorCupon}, index) => (
          <View key={index} style={styles.coupon}>
            <Amount label={GlosaCupones} text={ValorCupon === undefined ? '—' : `-${pesos(ValorCupon)}`} />
          </View>
        ))}
        {sale.OpcionPropina && <Tip payment={payment} />}
        <View style={styles.line} />
        <Amount label="Total" text={pesos(payment.total)} isTotal />
      </View>
      {sale.Puntos[0]?.CodigoTipoFidelidad === 1 && (
        <View style={[styles.card, styles.miles]}>
          <Picture name="lib/assets/mundo-orvel.png" width={72} />
          <Text style={[bodyTextStyle14(kitGreyText), styles.wide]}>
            {addressedTo(name, 'con esta compra acumularás ')}
            <Text style={boldTextStyle(kitNavyText)}>millas</Text>
          </Text>
        </View>
      )}
    </Screen>
  )
})

/**
 * The head and the sale lines share this component so that their columns line up. The first cell
 * takes two shares of the width and the others one: with four cells that is 2 of 5 shares for the
 * product, gaps aside. `end` comes after `cell` in the style list, so the last column is aligned
 * right instead of centred.
 */
const Row = ({cells, isHead = false}: {cells: string[]; isHead?: boolean}) => (
  <View style={[styles.row, isHead && styles.head]}>
    {cells.map((text, index) => (
      <Text
        key={index}
        style={[
          captionTextStyle12(isHead ? kitGreyText : kitNavyText),
          index ? styles.cell : styles.wide,
          index === cells.length - 1 && styles.end,
        ]}
      >
        {text}
      </Text>
    ))}
  </View>
)

/**
 * The label fills the free width and pushes the amount to the right edge. The amount comes as
 * finished text, because the callers differ in sign and in what they show for a missing value.
 */
function Amount({label, text, isTotal = false}: {label: AnyText; text: string; isTotal?: boolean}) {
  const style = buildTextStyle({color: kitNavyText, size: isTotal ? 16 : 14, weight: isTotal ? 700 : 400})
  return (
    <View style={styles.row}>
      <Text style={[style, styles.wide]}>{label}</Text>
      <Text style={style}>{text}</Text>
    </View>
  )
}

/**
 * Drawn only when the sale has `OpcionPropina`, the same condition under which `total` adds the
 * tip. It is an observer of its own: the `payment` prop stays the same object, so reading
 * `payment.tip` is what makes a new tip appear.
 */
const Tip = observer(function Tip({payment}: {payment: ZumbraPayment}) {
  // The wheel works with row numbers, and `tips` translates both ways: a tip of 500 selects row
  // 10, and row 10 gives 500 back. The rows must therefore keep the order of `tips`.
  const choose = () =>
    showWheelPicker({
      label: 'Propina al atendedor',
      data: tips.map(tip => ({value: pesos(tip)})),
      selecteds: [tips.indexOf(payment.tip)],
      itemExtent: 40,
      height: 200,
      confirmText: 'Listo',
      cancelText: '',
      // The tip is written here and through no other callback, so the amount on the button follows
      // from this call. The row is an index into data built from `tips`, which is why the lookup
      // is taken as defined.
      onTurn: (_, row) => payment.setTip(tips[row]!),
    })
  return (
    <View style={styles.row}>
      <Text style={[bodyTextStyle14(kitNavyText), styles.wide]}>Propina al atendedor</Text>
      <Tap onPress={choose} label={`Propina ${pesos(payment.tip)}`} style={styles.pill}>
        <Picture name="lib/assets/tips_icon.png" width={18} height={18} />
        <Text style={mediumTextStyle(kitNavyText)}>{pesos(payment.tip)}</Text>
        <Picture name="lib/assets/double_arrow.png" width={16} height={16} />
      </Tap>
    </View>
  )
})

/**
 * Offers to add a card when no method is accepted, and otherwise shows the chosen one, which opens
 * the picker when tapped.
 */
const Method = observer(function Method({payment}: {payment: ZumbraPayment}) {
  const {method, methods, choose} = payment
  // `method` comes from the accepted methods only, so a user may land here and still own the
  // wallet. The grey line tells that user why it isn't offered. A newly enrolled card goes
  // straight to `choose` and becomes the choice.
  if (!method) {
    return (
      <>
        <Text style={titleTextStyle16(kitNavyText)}>Agrega una tarjeta para pagar</Text>
        {!!walletMethod(userDataState.current.formasDePago) && (
          <Text style={bodyTextStyle14(kitGreyText)}>Esta caja no recibe pagos con Orvel Pay.</Text>
        )}
        <AddPaymentMethodTile onPress={async () => choose(await enrolCard())} />
      </>
    )
  }
  // `methods` is passed as a function that reads the payment anew, so the picker can get the
  // current list and not the one of this render.
  const change = async () =>
    choose(await pickPaymentMethod({payee: 'zumbra', methods: () => payment.methods, chosen: method}))
  // Only the heading depends on the number of methods. With a single one the tile can still be
  // tapped.
  return (
    <>
      <Text style={titleTextStyle16(kitNavyText)}>
        {methods.length > 1 ? 'Selecciona tu tarjeta y paga' : '¡Estás listo para pagar!'}
      </Text>
      <Tap onPress={change} reach={0}>
        <PaymentMethodTile
          method={method}
          refusal={refusalOf(method, 'zumbra')}
          action={<Picture name="lib/assets/double_arrow.png" width={20} height={20} />}
        />
      </Tap>
    </>
  )
})

/**
 * `miles` is laid over `card`: it keeps the padding and the white background, and turns the column
 * into a row.
 */
const styles = StyleSheet.create({
  page: {rowGap: 16},
  bottom: {rowGap: 12},
  card: {padding: 16, rowGap: 12, borderRadius: 16, backgroundColor: kitWhite},
  row: {flexDirection: 'row', alignItems: 'center', columnGap: 8},
  head: {paddingBottom: 8, borderBottomWidth: 1, borderColor: kitCardBorder},
  wide: {flex: 2},
  cell: {flex: 1, textAlign: 'center'},
  end: {textAlign: 'right'},
  line: {height: 1, backgroundColor: kitCardBorder},
  coupon: {padding: 10, borderWidth: 1, borderColor: kitCardBorder, borderRadius: 12},
  pill: {
    minHeight: 32,
    flexDirection: 'row',
    alignItems: 'center',
    columnGap: 6,
    paddingHorizontal: 12,
    borderRadius: 16,
    backgroundColor: kitBannerBlue,
  },
  miles: {flexDirection: 'row', alignItems: 'center', columnGap: 12},
})
