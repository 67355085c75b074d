import {useRoute} from '@react-navigation/native'
import {observer} from 'mobx-react-lite'
import {useEffect, useState} from 'react'
import {StyleSheet, Text, View} from 'react-native'
import {Heading} from '@/design/Heading'
import {Outdated} from '@/design/loading/Outdated'
import {usePage} from '@/design/pageHandle'
import {kitCardBorder, kitGreyText, kitNavyText} from '@/design/palette'
import {Screen} from '@/design/Screen'
import {bodyTextStyle14, boldTextStyle, mediumTextStyle, subtitleTextStyle, titleTextStyle20} from '@/design/text'
import {leaveService} from '@/session/home'
import {fetchPaymentMethods} from '@/session/paymentMethods/fetchPaymentMethods'
import {decimalText, pesos} from '@/values/thousands'
import type {CashierPaymentMessage, CashierSaleLine} from './cashierMessage'
import {startCashierCheckout} from './startCashierCheckout'
import {TillConnection} from './TillConnection'
import {logTillScanned} from './tillEvents'

/** Keys of the pages that were closed. The browser's forward button can open them again. */
const closedPages = new Set<string>()

/** The products of a sale while the cashier scans them. */
export const TillProductListScreen = observer(function TillProductListScreen({
  route,
}: {
  route: {params: {codigo: string; scannedAt: number}}
}) {
  const {codigo, scannedAt} = route.params
  const {key} = useRoute()
  const list = usePage()
  /** The closed sale, when its price could not be loaded. */
  const [unpriced, setUnpriced] = useState<CashierPaymentMessage>()
  const goOn = async (sale: CashierPaymentMessage) => {
    setUnpriced(undefined)
    if (!(await startCashierCheckout(sale, codigo, list))) setUnpriced(sale)
  }
  const [connection] = useState(() => new TillConnection(codigo, scannedAt, goOn))
  useEffect(() => {
    // The next customer may be at the till by now.
    if (closedPages.has(key))
      return connection.giveUp('Saliste de esta compra. Para seguirla, escanea la caja otra vez.')
    void connection.follow()
    // Loaded now, so that the checkout does not have to wait for them.
    void fetchPaymentMethods()
    logTillScanned(codigo)
    return () => {
      closedPages.add(key)
      connection.stop()
    }
  }, [connection, codigo, key])

  const {message, notice} = connection
  const lines = message?.detalleVenta ?? []
  const state = message ? 'Cargando productos...' : 'Esperando productos...'
  return (
    <Screen
      title="Compra en tienda"
      onBack={leaveService}
      bottom={
        <View style={styles.total}>
          <Text style={[subtitleTextStyle({color: kitNavyText}), styles.grows]}>Subtotal</Text>
          <Text style={titleTextStyle20(kitNavyText)}>{message && pesos(message.totalAPagar)}</Text>
        </View>
      }
    >
      <Heading size={20}>
        {message || notice ? `Tus productos (${lines.length} ${lines.length < 2 ? 'ud' : 'uds'})` : 'Tus productos'}
      </Heading>
      <View style={styles.state}>
        {unpriced ? (
          <Outdated of={{hasFailed: true, isLoading: false, answeredAt: undefined, load: () => goOn(unpriced)}} />
        ) : (
          <Text role="status" style={bodyTextStyle14(kitGreyText)}>
            {notice || state}
          </Text>
        )}
      </View>
      {lines.toReversed().map((line, index) => (
        <LineRow key={lines.length - index} line={line} isFirst={index === 0} />
      ))}
    </Screen>
  )
})

function LineRow({line, isFirst}: {line: CashierSaleLine; isFirst: boolean}) {
  const {descriProd, cantidad, unidad, precio, monto} = line
  const plain = bodyTextStyle14(kitNavyText)
  return (
    <View style={[styles.line, !isFirst && styles.divided]}>
      <Text style={[mediumTextStyle(kitNavyText), styles.name]}>{descriProd}</Text>
      <Text style={[plain, styles.cell]}>
        {`${decimalText(cantidad)} `}
        <Text style={bodyTextStyle14(kitGreyText)}>{unidad}</Text>
      </Text>
      <Text style={[plain, styles.cell, styles.centred]}>{pesos(precio)}</Text>
      <Text style={[boldTextStyle(kitNavyText), styles.cell, styles.right]}>{pesos(monto)}</Text>
    </View>
  )
}

const styles = StyleSheet.create({
  total: {flexDirection: 'row', alignItems: 'center', paddingTop: 16, borderTopWidth: 1, borderColor: kitCardBorder},
  grows: {flex: 1},
  state: {marginTop: 4, marginBottom: 12},
  line: {flexDirection: 'row', columnGap: 8, paddingVertical: 14},
  divided: {borderTopWidth: 1, borderColor: kitCardBorder},
  name: {flex: 4},
  cell: {flex: 2},
  centred: {textAlign: 'center'},
  right: {textAlign: 'right'},
})
