import {OrvelButton} from '@/design/OrvelButton'
import {PicturePage} from '@/design/PicturePage'
import {useBusyGuard} from '@/design/useBusyGuard'
import {ProtectionNote} from './ProtectionNote'

type ApprovedPageProps = {
  title?: string
  text?: string
  /** Without it the page goes on by itself, after a moment. */
  onContinue?: () => unknown
}

/** The money has arrived: the receipt is one step away. */
export function ApprovedPage({
  title = '¡Aprobadísimo!',
  onContinue,
  text = onContinue && 'Ya está listo tu pago, presiona continuar\n para ver tu comprobante.',
}: ApprovedPageProps) {
  const goOn = useBusyGuard(async () => onContinue?.())
  return (
    <PicturePage
      stays
      picture="lib/assets/checktrx.png"
      title={title}
      titleSize={28}
      text={text}
      bottom={onContinue ? <OrvelButton label="Continuar" wide onPressed={goOn} /> : <ProtectionNote />}
    />
  )
}
