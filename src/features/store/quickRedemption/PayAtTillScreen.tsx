import {OrvelButton} from '@/design/OrvelButton'
import {PicturePage} from '@/design/PicturePage'
import {openGenericScanner} from '@/features/scanner'
import {logScanTillClick} from './quickRedemptionEvents'

/** Shown in stores in which the app can only pay, and when the store is unknown. */
export function PayAtTillScreen({route}: {route: {params: {title: string}}}) {
  const scan = () => {
    logScanTillClick()
    return openGenericScanner()
  }
  return (
    <PicturePage
      barTitle={route.params.title}
      picture="ecommerce_landscape.svg"
      title={'Pide o toma el producto\ny paga con tu app'}
      text={'Puedes hacerlo en cajas con atendedor o\nen cajas autoservicio'}
      bottom={<OrvelButton label="Escanear caja" wide onPressed={scan} />}
    />
  )
}
