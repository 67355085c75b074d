import {Text} from 'react-native'
import {openRoute} from '../../design/navigation'
import {kitErrorRed, kitGreyText, kitNavy} from '../../design/palette'
import {buildTextStyle} from '../../design/text'
import {pesos, withThousandsDots} from '../../values/thousands'
import {companyName} from './CompanyLogo'
import {logReceiptView} from './events'
import {toPurchaseReceipt, type HistoryPurchase} from './historyApi'
import {HistoryRow} from './HistoryRow'
import {pointsIn} from './receipt/purchaseReceipt'

export function PurchaseReceiptTile({purchase}: {purchase: HistoryPurchase}) {
  const {codigoEmpresa, LugarTrx, FechaTrx, DescuentoTotal, MontoTotal, Propina, TotalPago, puntosOrvel} = purchase
  const points = pointsIn(puntosOrvel)
  const open = () => {
    logReceiptView('Transaccional', codigoEmpresa)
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
            <Text style={[buildTextStyle({color: kitErrorRed, size: 12}), {textDecorationLine: 'line-through'}]}>
              {pesos(MontoTotal + Propina)}
            </Text>
          )}
          <Text style={buildTextStyle({color: kitNavy, weight: 500})}>{pesos(TotalPago)}</Text>
          {points > 0 && (
            <Text style={buildTextStyle({color: kitGreyText, size: 12})}>{`${withThousandsDots(points)} Pts`}</Text>
          )}
        </>
      }
    />
  )
}
