/*
 * Adapts a purchase to the common history row, stacking up to three lines at its right end: the
 * price before a discount, the amount paid and the points. A press reports the view and then opens
 * the receipt.
 */
import {Text} from 'react-native'
import {openRoute} from '@/design/navigation'
import {kitErrorRed, kitGreyText, kitNavy} from '@/design/palette'
import {captionTextStyle12, subtitleTextStyle, struckThrough} from '@/design/text'
import {rendered} from '@/values/records'
import {pesos, pesosOrDash, withThousandsDots} from '@/values/thousands'
import {companyName} from './CompanyLogo'
import {logReceiptView, logSelfServiceReceiptView} from './events'
import {toPurchaseReceipt, type HistoryPurchase} from './historyApi'
import {HistoryRow} from './HistoryRow'
import {pointsIn} from './receipt/purchaseReceipt'

export function PurchaseReceiptTile({purchase}: {purchase: HistoryPurchase}) {
  const {codigoEmpresa, LugarTrx, FechaTrx, TotalPago, puntosOrvel, DataVuelto} = purchase
  // A missing list and a list without a result both become 0, and the line of points is then left
  // out.
  const points = pointsIn(puntosOrvel ?? []) ?? 0
  const before = priceBeforeDiscount(purchase)
  const open = () => {
    // A purchase with a `Tipo` in `DataVuelto` is reported as a self-service receipt, the others
    // under their company's code.
    if (DataVuelto.Tipo) logSelfServiceReceiptView()
    else logReceiptView('Transaccional', codigoEmpresa)
    openRoute('/voucher', {receipt: toPurchaseReceipt(purchase)})
  }
  return (
    <HistoryRow
      code={codigoEmpresa}
      title={companyName(codigoEmpresa)}
      place={rendered(LugarTrx).toUpperCase()}
      at={FechaTrx}
      onPress={open}
      amount={
        <>
          {before !== undefined && (
            <Text style={[captionTextStyle12(kitErrorRed), struckThrough]}>{pesos(before)}</Text>
          )}
          <Text style={subtitleTextStyle({color: kitNavy})}>{pesosOrDash(TotalPago)}</Text>
          {points > 0 && <Text style={captionTextStyle12(kitGreyText)}>{`${withThousandsDots(points)} Pts`}</Text>}
        </>
      }
    />
  )
}

function priceBeforeDiscount({DescuentoTotal, MontoTotal, Propina, HuellaCarbono}: HistoryPurchase) {
  // A discount of 0 gives no struck price, but a `Propina` or `HuellaCarbono` of 0 is a valid
  // part: 10000 + 500 + 0 gives 10500. If a part is unknown, no price is shown rather than one
  // that is too low.
  if (!DescuentoTotal || MontoTotal === undefined || Propina === undefined || HuellaCarbono === undefined) return
  return MontoTotal + Propina + HuellaCarbono
}
