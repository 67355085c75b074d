/*
 * Keeps a label scanner open so that several parcels can join the cart one after another. Each
 * code is checked against the cart, looked up at the back end and added only after the person
 * agrees; the other outcomes end in a dialog and leave the cart as it was. A badge over the camera
 * picture reads the same cart, so its count grows during scanning, and tapping it closes the
 * scanner.
 */
import {observer} from 'mobx-react-lite'
import {StyleSheet, Text, View} from 'react-native'
import {showConfirm} from '@/design/dialogs'
import {OrvelLoader} from '@/design/OrvelLoader'
import {kitBlue, kitWhite} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {Tap} from '@/design/Tap'
import {mediumTextStyle} from '@/design/text'
import {AmplitudService} from '@/platform/analytics'
import {scanCode} from '@/features/scanner'
import {openWhatsAppHelp} from '../courierPages'
import {labelScanner, problem} from '../scanners'
import {fetchScannedOrder} from './admissionApi'
import type {SelfAdmission} from './SelfAdmission'

/** Scans labels until the user returns to the cart. */
export async function openMoreOrdersScanner(cart: SelfAdmission): Promise<void> {
  AmplitudService.logEvent('agregarMasOSAutoadmision')
  await scanCode({
    ...labelScanner,
    canPop: false,
    // `close` is handed on because one refusal leads out of the scanner to WhatsApp.
    onCode: (code, close) => addOrderToCart(cart, code, close),
    overlayStays: true,
    overlayBuilder: (isLocked, close) => <CartCountBadge cart={cart} isLocked={isLocked} onPress={close} />,
  })
}

/**
 * Resolves once the dialog is gone and drops the choice, so a caller that returns it stays busy
 * until the person has read the message.
 */
async function tell(title: string, message?: string): Promise<void> {
  await showConfirm({title, message, showCloseButton: true, primaryLabel: 'Entendido'})
}

async function addOrderToCart(cart: SelfAdmission, code: string, closeScanner: () => void): Promise<void> {
  // Comes before the lookup, so an eleventh parcel is turned away without a request.
  if (cart.isFull) {
    return tell(
      'Llegaste al máximo de paquetes autoadmitidos',
      'Si tienes más envíos termina este proceso y vuelve a intentarlo.',
    )
  }
  const tellKnown = () => tell(`Tu OS ${code} ya está en la lista`)
  // Spares a request when the same label is scanned twice; `has` compares both the number and the
  // scanned code.
  if (cart.has(code)) return tellKnown()
  // Shows no loader, because the scanner itself shows that it is busy.
  const answer = await fetchScannedOrder(code)
  // A bag is still empty and has no paid order, so there is nothing to admit.
  if (answer.kind === 'bag') {
    await showConfirm({
      title: 'OS no admisible',
      message: 'No puedes agregar esta orden porque no está activa.',
      showCloseButton: true,
      primaryLabel: 'Agregar otra OS',
    })
    return
  }
  if (answer.kind === 'refused') {
    const {code: reason, title, text} = answer
    // Only this code offers WhatsApp. Other refusals just inform, with a general title when the
    // answer brings none.
    if (reason !== 'U414') return tell(title || problem, text)
    const choice = await showConfirm({
      title,
      message: text,
      showCloseButton: true,
      primaryLabel: 'Ir a WhatsApp',
      secondaryLabel: 'Agregar otra OS',
    })
    // Choosing another parcel and closing the dialog both lead back to the open scanner.
    if (choice !== 'primary') return
    closeScanner()
    return openWhatsAppHelp()
  }
  const {order} = answer
  // A second check, now by order number, because different codes can belong to one parcel. If
  // order 1 was scanned as 01, another code that resolves to order 1 passes the first check and is
  // caught here.
  if (cart.has(order.orderId)) return tellKnown()
  const choice = await showConfirm({
    title: `OS ${order.orderId}`,
    message: `${order.shipmentSize} ${order.shipmentSize === 1 ? 'paquete' : 'paquetes'}`,
    showCloseButton: true,
    primaryLabel: 'Agregar',
  })
  // The only place here that changes the cart; adding also gives it a new transaction id.
  if (choice === 'primary') cart.add(order)
}

/** The number of parcels in the cart. A tap returns to it. */
const CartCountBadge = observer(function CartCountBadge({
  cart: {orders},
  isLocked,
  onPress,
}: {
  cart: SelfAdmission
  isLocked: boolean
  onPress: () => void
}) {
  return (
    <View style={styles.place}>
      <Tap
        onPress={isLocked ? undefined : onPress}
        label={orders.length === 1 ? 'Volver a tu OS' : `Volver a tus ${orders.length} OS`}
        style={styles.badge}
      >
        {isLocked ? (
          <OrvelLoader size={20} color={kitWhite} />
        ) : (
          <Picture name="icon_bag_box.svg" size={20} color={kitWhite} />
        )}
        <Text style={mediumTextStyle(kitWhite)}>{`${orders.length} OS`}</Text>
      </Tap>
    </View>
  )
})

/**
 * The badge floats over the scanner, and its radius of 20 is half its height of 40, which makes
 * the ends round.
 */
const styles = StyleSheet.create({
  place: {position: 'absolute', top: 56, right: 16},
  badge: {
    minWidth: 80,
    height: 40,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    columnGap: 6,
    paddingHorizontal: 12,
    borderRadius: 20,
    backgroundColor: kitBlue,
  },
})
