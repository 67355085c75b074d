/*
 * Draws the home's row of shortcuts, which is absent without a personal account. Each shortcut is
 * a constant that carries its label, icon, analytics names and opening function. The remote
 * settings decide which optional ones join the row, and `MenuItem` logs a press before it opens
 * the target. The shortcut for paying and charging also carries a counter of pending payments.
 */
import {observer} from 'mobx-react-lite'
import {StyleSheet, Text, View} from 'react-native'
import {CardRow} from '@/design/lists/CardRow'
import {openOver, openRoute} from '@/design/navigation'
import {kitBlue, kitErrorRed, kitNavyText, kitWhite} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {Tap} from '@/design/Tap'
import {buildTextStyle, captionTextStyle12} from '@/design/text'
import {orvelPayRemoteSettings} from '@/session/remoteSettings'
import {openBillPayment} from '@/features/bills'
import {openRemittancesModule} from '@/features/remittances'
import {checkQrChargeOnboarding, openPayAndCharge} from '../charges/openCharges'
import {pendingPayments} from '../charges/messages/MessagesStore'
import {logButton, logHomeSelection, logPayAndChargeView} from '../walletEvents'
import {wallet} from '../WalletStore'

/**
 * `title` is also the React key in the row, so two shortcuts must not share one.
 */
type Item = {
  title: string
  icon: string
  /** For analytics: the text of the choice, and the name of the button. */
  events: [selection: string, button?: string]
  open: () => unknown
}

const transfer: Item = {
  title: 'Transferir',
  icon: 'transfer_icon.svg',
  events: ['Transferir', 'oPayGen_boton_transferir'],
  open: () => openRoute('/orvelpay/transferir'),
}

const qrCharge: Item = {
  title: 'Cobro QR',
  icon: 'qr_code_icon.svg',
  events: ['Cobro QR'],
  open: checkQrChargeOnboarding,
}

/**
 * The row finds the place of the counter by comparing with this very object. A copy of it in the
 * list would lose the counter.
 */
const payAndCharge: Item = {
  title: 'Cobrar y pagar',
  icon: 'pay_and_charge_icon.svg',
  events: ['Cobrar Y Pagar', 'oPayGen_boton_p2p'],
  // Logs a view of its own, in addition to the two events that `MenuItem` has logged by then.
  open() {
    logPayAndChargeView()
    return openPayAndCharge()
  },
}

const bills: Item = {
  title: 'Pagar cuentas',
  icon: 'wallet_pago_cuentas_icon.svg',
  events: ['Pagar cuentas', 'oPayGen_boton_pagoCuentas'],
  // Hands over the opener uncalled, so that `openOver` runs it.
  open: () => openOver(openBillPayment),
}

const remittances: Item = {
  title: 'Transferir al extranjero',
  icon: 'remittance_icon.svg',
  events: ['Transferencias al extranjero', 'oPayGen_boton_remesas'],
  open: () => openOver(openRemittancesModule),
}

/**
 * The line break in the title forces two lines, which is also the most that a tile shows. The
 * analytics name goes without it.
 */
const personalData: Item = {
  title: 'Datos \npersonales',
  icon: 'personal_data_icon.svg',
  events: ['Datos personales', 'oPayGen_boton_datosPersonales'],
  open: () => openRoute('/orvelpay/datos'),
}

const help: Item = {
  title: 'Ayuda',
  icon: 'wallet_help_icon.svg',
  events: ['Ayuda', 'oPayGen_boton_ayuda'],
  open: () => openRoute('/orvelpay/ayuda'),
}

export const WalletMenuRow = observer(function WalletMenuRow() {
  const {dynamicChargeQr, billPaymentLauncher, remittancesLauncher, personalDataLauncher} = orvelPayRemoteSettings
  // Settings alone don't bring up the row: without a personal account not even the fixed shortcuts
  // appear.
  if (!wallet().personalAccount) return null
  // The order here is the order on the screen. A setting that is off leaves a falsy entry, which
  // the filter removes: with only `billPaymentLauncher` on, the row is transfer, pay and charge,
  // bills, help.
  const items = [
    transfer,
    dynamicChargeQr && qrCharge,
    payAndCharge,
    billPaymentLauncher && bills,
    remittancesLauncher && remittances,
    personalDataLauncher && personalData,
    help,
  ].filter(item => !!item)
  return (
    <CardRow contentContainerStyle={styles.row}>
      {items.map(item => (
        <View key={item.title}>
          <MenuItem item={item} />
          {item === payAndCharge && <PendingPaymentsCounter />}
        </View>
      ))}
    </CardRow>
  )
})

function MenuItem({item: {title, icon, events, open}}: {item: Item}) {
  // `button` is undefined for a shortcut with a single name, such as `qrCharge`, and then only the
  // selection is logged.
  const [selection, button] = events
  const start = () => {
    logHomeSelection(selection)
    if (button) logButton(button)
    return open()
  }
  return (
    <Tap onPress={start} reach={0} style={styles.tile}>
      <Picture name={icon} width={26} height={26} color={kitBlue} />
      <Text numberOfLines={2} style={[captionTextStyle12(kitNavyText), styles.title]}>
        {title}
      </Text>
    </Tap>
  )
}

/** The number of open payment requests. */
const PendingPaymentsCounter = observer(function PendingPaymentsCounter() {
  // Read in a separate observer, so a new count doesn't by itself draw the whole row again. Zero
  // hides the badge. A count of 99 is shown as it is and 100 becomes "99+", while the label for
  // screen readers keeps the exact number.
  const count = pendingPayments()
  if (!count) return null
  return (
    <View role="status" aria-label={`${count} por pagar`} style={styles.counter}>
      <Text numberOfLines={1} style={buildTextStyle({color: kitWhite, size: 10, weight: 500})}>
        {count > 99 ? '99+' : count}
      </Text>
    </View>
  )
})

/**
 * The counter hangs over the corner of its tile: it rises 6 above it, for which the row's top
 * padding of 8 leaves room. Its radius is half its height, so one digit gives a circle and "99+" a
 * pill.
 */
const styles = StyleSheet.create({
  row: {columnGap: 12, paddingHorizontal: 16, paddingTop: 8, paddingBottom: 12},
  tile: {
    width: 102,
    height: 80,
    alignItems: 'center',
    justifyContent: 'center',
    rowGap: 6,
    paddingHorizontal: 6,
    borderRadius: 18,
    backgroundColor: kitWhite,
    boxShadow: '0 2px 8px #0C122D1A',
  },
  title: {textAlign: 'center'},
  counter: {
    position: 'absolute',
    top: -6,
    right: -4,
    minWidth: 20,
    height: 20,
    paddingHorizontal: 4,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 10,
    backgroundColor: kitErrorRed,
  },
})
