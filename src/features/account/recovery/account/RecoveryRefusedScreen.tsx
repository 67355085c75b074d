import {observer} from 'mobx-react-lite'
import {OrvelButton} from '../../../../design/OrvelButton'
import {abandonAccountRecovery, accountRecovery} from './AccountRecoveryController'
import {PicturePage} from './PicturePage'

export const RecoveryRefusedScreen = observer(function RecoveryRefusedScreen() {
  return (
    <PicturePage
      picture="img_calendar.svg"
      title="¡Lo sentimos mucho!"
      text={accountRecovery().blockedMessage}
      onLeave={abandonAccountRecovery}
      bottom={<OrvelButton label="Finalizar" height={48} width={Infinity} onPressed={abandonAccountRecovery} />}
    />
  )
})
