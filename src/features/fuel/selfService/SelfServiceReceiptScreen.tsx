import {useEffect} from 'react'
import {replaceRoute} from '@/design/navigation'
import {OrvelLoader} from '@/design/OrvelLoader'
import {kitBannerBlue} from '@/design/palette'
import {Screen} from '@/design/Screen'
import {leaveService} from '@/session/home'
import {fuelCompany} from '../checkout/FuelCheckout'
import {logStep} from '../fuelEvents'
import {getPurchaseReceiptDetail} from '@/features/history'
import {useEffectEvent} from '@/platform/useEffectEvent'

/** A message has led here: the load has ended, and tells what became of the money. */
export function SelfServiceReceiptScreen({route}: {route: {params: {id: string}}}) {
  const {id} = route.params
  const fetchReceipt = useEffectEvent(async () => {
    const receipt = await getPurchaseReceiptDetail(fuelCompany, id)
    if (!receipt) return
    logStep('selfService', 'receipt')
    replaceRoute('/payment_voucher', {receipt})
  })
  useEffect(() => void fetchReceipt(), [id])
  return (
    <Screen
      title="Comprobante de compra"
      onBack={leaveService}
      background={kitBannerBlue}
      contentStyle={{justifyContent: 'center'}}
    >
      <OrvelLoader size={64} />
    </Screen>
  )
}
