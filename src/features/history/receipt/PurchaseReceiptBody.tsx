/*
 * Lays out a receipt from the station and date down to the details of the transaction. The kind of
 * sale, the amounts and `pointsStatus` decide which blocks appear. Nothing is added up here:
 * subtotal and total are shown as the receipt holds them, and the lines between them only explain
 * the difference. The one piece of state is whether the details are unfolded, and unfolding them
 * reports back through `onOpened`, because the scroll view belongs to the caller.
 */
import {useEffect, useState} from 'react'
import {StyleSheet, Text, View} from 'react-native'
import {kitBlack, kitCardBorder, kitNavy, kitNavyText, kitOptionBorder, kitWhite, withOpacity} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {Tap} from '@/design/Tap'
import {bodyTextStyle16, buildTextStyle, captionTextStyle12, mediumTextStyle} from '@/design/text'
import {firebaseGenericTag} from '@/platform/analytics'
import {userDataState} from '@/session/appState'
import type {TransactionStatusCode} from '@/values/enumerations'
import {formatDate} from '@/values/dates'
import {pesos, pesosOrDash} from '@/values/thousands'
import {ReceiptCarbonBlock} from './ReceiptCarbonBlock'
import {
  ReceiptBrioPointsBanner,
  ReceiptMilesBanner,
  ReceiptNoPointsNotice,
  ReceiptNoPointsStatusNotice,
} from './loyaltyBlocks'
import {isFuelSale, isIslandSale, isSelfService, type PurchaseReceipt} from './purchaseReceipt'
import {ReceiptChange} from './ReceiptChange'
import {Divider, ReceiptDiscountLines, ReceiptSaleLines} from './ReceiptSaleLines'
import {ReceiptTransactionDetail} from './ReceiptTransactionDetail'

type PurchaseReceiptBodyProps = {
  receipt: PurchaseReceipt
  pointsStatus?: TransactionStatusCode
  /** Called when the transaction details have opened at the end of the page. */
  onOpened: () => unknown
}

/**
 * A `pointsStatus` other than `normal` puts a notice in place of the loyalty block, for
 * self-service sales too. With `normal`, a self-service sale gets the block only if `PuntosOrvel`
 * has lines, so that it never shows the notice about having no points.
 */
export function PurchaseReceiptBody({receipt, pointsStatus = 'normal', onOpened}: PurchaseReceiptBodyProps) {
  // With 0 as the default, a missing amount fails the `> 0` tests and its line is left out.
  // `ReceiptCarbonBlock` still gets the whole receipt, since it treats a missing `HuellaCarbono`
  // differently from 0. `Vuelto` is listed above the total only without a `DataVuelto.Tipo`;
  // otherwise the change is left to `ReceiptChange` below it.
  const {HuellaCarbono = 0, Propina = 0, Vuelto = 0, PuntosOrvel} = receipt
  // A self-service sale without a compensated footprint gets no carbon block, and so no invitation
  // to compensate.
  const isSelfServed = isSelfService(receipt)
  return (
    <View style={styles.receipt}>
      <View>
        <Text style={bodyTextStyle16(kitBlack)}>{receipt.LugarTrx}</Text>
        <Text style={captionTextStyle12(withOpacity(kitBlack, 0.6))}>{formatDate(receipt.FechaTrx)}</Text>
      </View>
      <View style={styles.box}>
        <ReceiptSaleLines
          lines={receipt.DetalleVenta}
          total={isSelfServed || isIslandSale(receipt) ? 'Total' : undefined}
        />
        <Amount label="Subtotal" amount={pesosOrDash(receipt.MontoTotal)} isBold />
        <ReceiptDiscountLines lines={receipt.Cupones} />
        {isFuelSale(receipt) && HuellaCarbono > 0 && (
          <Extra label="Compensación Huella de carbono" amount={`+${pesos(HuellaCarbono)}`} />
        )}
        {Propina > 0 && <Extra label="Agregar propina para el atendedor" amount={`+${pesos(Propina)}`} />}
        {Vuelto > 0 && !receipt.DataVuelto.Tipo && <Extra label="Vuelto" amount={pesos(Vuelto)} />}
        <Divider />
        <Amount label="Total" amount={pesosOrDash(receipt.TotalPago)} isBold />
        <ReceiptChange receipt={receipt} />
      </View>
      {pointsStatus === 'normal' ? (
        (!isSelfServed || !!PuntosOrvel?.length) && <LoyaltyBlock receipt={receipt} />
      ) : (
        <ReceiptNoPointsStatusNotice status={pointsStatus} />
      )}
      {(!isSelfServed || HuellaCarbono > 0) && <ReceiptCarbonBlock receipt={receipt} />}
      <TransactionDetail receipt={receipt} onOpened={onOpened} />
    </View>
  )
}

/**
 * The divider belongs to the extra, so that an extra which is left out leaves no double line
 * behind.
 */
function Extra(line: {label: string; amount: string}) {
  return (
    <>
      <Divider />
      <Amount {...line} />
    </>
  )
}

/**
 * The label takes all the free width, which pushes the amount to the right edge.
 */
function Amount({label, amount, isBold = false}: {label: string; amount: string; isBold?: boolean}) {
  const style = buildTextStyle({color: kitNavyText, size: 14, weight: isBold ? 700 : 400})
  return (
    <View style={styles.amount}>
      <Text style={[style, styles.label]}>{label}</Text>
      <Text style={style}>{amount}</Text>
    </View>
  )
}

/**
 * Shows one block at most: lines in `Puntos` win over lines in `PuntosOrvel`, and the notice comes
 * last.
 */
function LoyaltyBlock({receipt}: {receipt: PurchaseReceipt}) {
  const {Puntos, PuntosOrvel, codigoEmpresa, codigoTx} = receipt
  const firstName = userDataState.current.usuario.nombre
  // Both lists must be there and empty. For a missing list `?.length` is undefined, not 0, so that
  // unknown points are not reported as none.
  const hasNone = Puntos?.length === 0 && PuntosOrvel?.length === 0
  // The effect stands before the returns because React needs the same hooks in the same order on
  // every render. The event goes out when the notice appears, and again only if one of the
  // dependencies changes.
  useEffect(() => {
    if (!hasNone) return
    firebaseGenericTag('carga_componente_ok', {
      funnel_nombre: 'tieCajTx',
      componenteUi_nombre: 'tieCajTx_puntosbrio_bloqueo',
      codigo_empresa: codigoEmpresa,
      codigo_transaccion: codigoTx,
    })
  }, [hasNone, codigoEmpresa, codigoTx])
  if (Puntos?.length) return <ReceiptMilesBanner firstName={firstName} />
  if (PuntosOrvel?.length)
    return (
      <ReceiptBrioPointsBanner
        lines={PuntosOrvel}
        firstName={firstName}
        unit={isIslandSale(receipt) ? '\nPuntos' : undefined}
      />
    )
  // React draws nothing for `false`, which covers the case of a missing list.
  return hasNone && <ReceiptNoPointsNotice />
}

/**
 * `onLayout` runs after the rows have been measured, so that the caller scrolls to an end that
 * includes them. In the press handler it would be too early, as the rows don't exist yet. A later
 * change of their layout calls `onOpened` again.
 */
function TransactionDetail({receipt, onOpened}: PurchaseReceiptBodyProps) {
  const [isOpen, setIsOpen] = useState(false)
  return (
    <View>
      <Tap onPress={() => setIsOpen(!isOpen)} expanded={isOpen} style={styles.expander}>
        <Text style={[mediumTextStyle(kitNavyText), styles.label]}>Detalle de transacción</Text>
        <View style={[styles.arrow, isOpen && styles.up]}>
          <Picture name="lib/assets/arrow_down.png" width={24} height={24} color={kitNavy} />
        </View>
      </Tap>
      {isOpen && (
        <View onLayout={onOpened}>
          <ReceiptTransactionDetail receipt={receipt} />
        </View>
      )}
    </View>
  )
}

const styles = StyleSheet.create({
  receipt: {rowGap: 16},
  box: {
    padding: 16,
    rowGap: 10,
    borderWidth: 1,
    borderColor: kitCardBorder,
    borderRadius: 5,
    backgroundColor: kitWhite,
  },
  amount: {flexDirection: 'row', alignItems: 'center', columnGap: 12},
  label: {flex: 1},
  expander: {flexDirection: 'row', alignItems: 'center', paddingVertical: 4},
  arrow: {borderWidth: 1, borderColor: kitOptionBorder, borderRadius: 8, backgroundColor: kitWhite},
  up: {transform: [{rotate: '180deg'}]},
})
