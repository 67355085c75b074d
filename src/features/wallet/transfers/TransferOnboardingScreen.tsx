import {OrvelButton} from '@/design/OrvelButton'
import {PicturePage} from '@/design/PicturePage'
import {useBusyGuard} from '@/design/useBusyGuard'
import {completeTransferOnboarding} from './openTransfers'

export function TransferOnboardingScreen() {
  const goOn = useBusyGuard(completeTransferOnboarding)
  return (
    <PicturePage
      picture="pay_onboarding.svg"
      pictureSize={240}
      hasCross
      title={'Transfiere dinero a tus \ncontactos'}
      text={'Agrega destinatarios y comienza a hacer\n transferencias'}
      bottom={<OrvelButton label="Continuar" wide onPressed={goOn} />}
    />
  )
}
