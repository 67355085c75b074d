import {observer} from 'mobx-react-lite'
import {OrvelInfoBanner} from '@/design/notices/OrvelInfoBanner'
import {pesos} from '@/values/thousands'
import {wallet} from '../WalletStore'

/** Tells that the first transfer to a bank account has a limit, with the amount if the wallet has sent it. */
export const FirstTransferNotice = observer(function FirstTransferNotice() {
  const {firstMax} = wallet().limits.tefTercero
  const limit = firstMax ? `no podrá exceder los ${pesos(firstMax)}` : 'tiene un monto máximo'
  return (
    <OrvelInfoBanner
      iconName="info_circle.svg"
      text={`Por tu seguridad, la primera transferencia a una nueva cuenta ${limit} durante las primeras 24 horas.`}
    />
  )
})
