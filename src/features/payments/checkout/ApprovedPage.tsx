import {OrvelButton} from '../../../design/OrvelButton'
import {PicturePage} from '../../../design/PicturePage'
import {useBusyGuard} from '../../../design/useBusyGuard'

/** The money has arrived: the receipt is one step away. */
export function ApprovedPage({onContinue}: {onContinue: () => Promise<unknown>}) {
  const goOn = useBusyGuard(onContinue)
  return (
    <PicturePage
      stays
      picture="lib/assets/checktrx.png"
      title="¡Aprobadísimo!"
      titleSize={28}
      text={'Ya está listo tu pago, presiona continuar\n para ver tu comprobante.'}
      bottom={<OrvelButton label="Continuar" wide onPressed={goOn} />}
    />
  )
}
