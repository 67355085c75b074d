/*
 * Lists the scanned parcels and lets the person add more, remove one or confirm them all. The cart
 * belongs to the shared shipment draft and is passed on to the scanner, the removal dialog and the
 * confirmation, so they work on the same object and this observer screen redraws from it. Going
 * back asks first, whereas an emptied cart closes the route without a question.
 */
import {observer} from 'mobx-react-lite'
import {useEffect, useRef} from 'react'
import {StyleSheet, Text, View, type ScrollView} from 'react-native'
import {Heading} from '@/design/Heading'
import {showConfirm} from '@/design/dialogs'
import {closeRoute, returnToRoute} from '@/design/navigation'
import {OrvelButton} from '@/design/OrvelButton'
import {OrvelButtonStyle} from '@/design/OrvelButtonStyle'
import {errorGround, kitErrorRed, kitGreyText} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {Screen} from '@/design/Screen'
import {Tap} from '@/design/Tap'
import {subtitleTextStyle} from '@/design/text'
import {useBusyGuard} from '@/design/useBusyGuard'
import {PageScroll} from '@/design/lists/PageScroll'
import {courierLogScreenView} from '@/platform/analytics'
import {useFlow} from '@/session/useFlow'
import {showCourierNotice} from '../courierNotice'
import {shipmentDraft} from '../shipping/ShipmentDraft'
import {openMoreOrdersScanner} from './addOrders'
import type {ScannedOrder} from './admissionApi'
import {CartOrderTile} from './CartOrderTile'
import {confirmSelfAdmission} from './confirmSelfAdmission'
import type {SelfAdmission} from './SelfAdmission'

async function askToLeave() {
  const choice = await showConfirm({
    title: '¿Seguro que quieres volver?',
    message: 'Al salir, se eliminarán las OS escaneadas.',
    primaryLabel: 'Aceptar',
    secondaryLabel: 'Cancelar',
  })
  // Any other answer, including a dismissed dialog, leaves the person in the cart.
  if (choice === 'primary') returnToRoute('/nimbo/opciones')
}

async function confirmRemoveCartOrder(cart: SelfAdmission, order: ScannedOrder) {
  const {sentOrders, orders} = cart
  // With 3 parcels, 2 remain to be confirmed and will bring an answer about this one too. For the
  // last parcel no confirmation follows, so the promise is left out.
  const whenKnown = orders.length > 1 ? ': lo sabrás cuando confirmes las demás' : ''
  const choice = await showConfirm({
    title: `¿Quieres eliminar la OS ${order.orderId}?`,
    message: sentOrders.some(({orderId}) => orderId === order.orderId)
      ? `Puede que ya esté admitida${whenKnown}.`
      : 'Recuerda que si la eliminas, no se hará la admisión en el buzón.',
    primaryLabel: 'Eliminar',
    secondaryLabel: 'Cancelar',
    primaryStyle: {fillColor: errorGround, textStyle: subtitleTextStyle({color: kitErrorRed})},
  })
  if (choice !== 'primary') return
  cart.remove(order)
  // Removing the last parcel makes the screen close itself, so no notice is shown then.
  if (!cart.orders.length) return
  showCourierNotice(`Tu OS ${order.orderId} fue eliminada exitosamente`, 'success')
}

export const SelfAdmissionCartScreen = observer(function SelfAdmissionCartScreen() {
  const {admission: cart} = useFlow(shipmentDraft)
  const {orders} = cart
  const isEmpty = !orders.length
  const list = useRef<ScrollView>(null)
  // The number of parcels at the last layout. It starts at the current count, so the first layout
  // does not scroll.
  const shown = useRef(orders.length)
  // Runs when the content's size changes, because a new tile must be laid out before the list can
  // scroll to it. Going from 2 to 3 scrolls; going back to 2 does not, but it is recorded, so the
  // next addition scrolls again.
  const showNewest = () => {
    if (orders.length > shown.current) list.current?.scrollToEnd()
    shown.current = orders.length
  }
  useEffect(
    () => courierLogScreenView(334, '/nimExpAutoAdm_carrito', 'Nimbo Express Auto Admisión - Carrito', 'nimExpAutoAdm'),
    [],
  )
  // Closing is a side effect and has to wait until the render is over. It also covers a screen
  // that is opened with an empty cart.
  useEffect(() => {
    if (isEmpty) closeRoute()
  }, [isEmpty])
  const confirm = useBusyGuard(() => confirmSelfAdmission(cart))
  // `PageScroll` does the scrolling, since the screen needs a ref to the list, so `Screen` must
  // not scroll as well.
  return (
    <Screen
      onBack={askToLeave}
      bottom={
        <View style={styles.buttons}>
          <OrvelButton
            label="Agregar más OS"
            wide
            style={OrvelButtonStyle.outlined}
            leadingIcon={({color}) => <Picture name="icon_plus.svg" size={20} color={color} />}
            onPressed={() => openMoreOrdersScanner(cart)}
          />
          <OrvelButton label="Confirmar admisión" wide onPressed={confirm} />
        </View>
      }
      scrolls={false}
      margin={0}
    >
      <PageScroll ref={list} onContentSizeChange={showNewest} contentContainerStyle={styles.page}>
        <Heading size={24}>{`Falta poco, tienes ${orders.length} OS por admitir`}</Heading>
        <Text style={subtitleTextStyle({color: kitGreyText})}>{orders.length > 1 ? 'Tus OS' : 'Tu OS'}</Text>
        {orders.map(order => (
          <CartOrderTile
            key={order.orderId}
            order={order}
            end={
              <Tap onPress={() => confirmRemoveCartOrder(cart, order)} label={`Eliminar la OS ${order.orderId}`}>
                <Picture name="icon_trash.svg" size={24} />
              </Tap>
            }
          />
        ))}
      </PageScroll>
    </Screen>
  )
})

/**
 * The screen's margin is 0, so the list and the buttons each bring their own side padding of 24.
 */
const styles = StyleSheet.create({
  page: {rowGap: 12, paddingHorizontal: 24},
  buttons: {rowGap: 12, paddingHorizontal: 24},
})
