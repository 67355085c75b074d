import {Text} from 'react-native'
import {openRoute} from '@/design/navigation'
import {kitErrorRed, kitGreyText, kitNavy} from '@/design/palette'
import {captionTextStyle12, subtitleTextStyle, struckThrough} from '@/design/text'
import {pesos, withThousandsDots} from '@/values/thousands'
import {companyName} from './CompanyLogo'
import {logReceiptView, logSelfServiceReceiptView} from './events'
import {toPurchaseReceipt, type HistoryPurchase} from './historyApi'
import {HistoryRow} from './HistoryRow'
import {pointsIn} from './receipt/purchaseReceipt'

export function PurchaseReceiptTile({purchase}: {purchase: HistoryPurchase}) {
  const {codigoEmpresa, LugarTrx, FechaTrx, DescuentoTotal, TotalPago, puntosOrvel, DataVuelto} = purchase
  const {MontoTotal, Propina, HuellaCarbono} = purchase
  const points = pointsIn(puntosOrvel)
  const open = () => {
    if (DataVuelto.Tipo) logSelfServiceReceiptView()
    else logReceiptView('Transaccional', codigoEmpresa)
    openRoute('/voucher', {receipt: toPurchaseReceipt(purchase)})
  }
  return (
    <HistoryRow
      code={codigoEmpresa}
      title={companyName(codigoEmpresa)}
      place={LugarTrx.toUpperCase()}
      at={FechaTrx}
      onPress={open}
      amount={
        <>
          {DescuentoTotal > 0 && (
            <Text style={[captionTextStyle12(kitErrorRed), struckThrough]}>
              {pesos(MontoTotal + Propina + HuellaCarbono)}
            </Text>
          )}
          <Text style={subtitleTextStyle({color: kitNavy})}>{pesos(TotalPago)}</Text>
          {points > 0 && <Text style={captionTextStyle12(kitGreyText)}>{`${withThousandsDots(points)} Pts`}</Text>}
        </>
      }
    />
  )
}
