import {OrvelButton} from '@/design/OrvelButton'
import {useContentName} from '@/design/pageContent'
import {PicturePage} from '@/design/PicturePage'
import {useBusyGuard} from '@/design/useBusyGuard'
import {ProtectionNote} from './ProtectionNote'

type ApprovedPageProps = {
  title?: string
  text?: string
  /** Left out when the caller closes the page by itself after a moment. */
  onContinue?: () => unknown
}

/** Shown after a successful payment. */
export function ApprovedPage({
  title = '¡Aprobadísimo!',
  onContinue,
  text = onContinue && 'Ya está listo tu pago, presiona continuar\n para ver tu comprobante.',
}: ApprovedPageProps) {
  useContentName(title)
  const goOn = useBusyGuard(async () => onContinue?.())
  return (
    <PicturePage
      stays
      picture="lib/assets/checktrx.png"
      title={title}
      text={text}
      bottom={onContinue ? <OrvelButton label="Continuar" wide onPressed={goOn} /> : <ProtectionNote />}
    />
  )
}
