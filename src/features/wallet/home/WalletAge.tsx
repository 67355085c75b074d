import {observer} from 'mobx-react-lite'
import {Outdated} from '@/design/loading/Outdated'
import {wallet} from '../WalletStore'

/** Shows when the wallet's data could not be brought up to date. */
export const WalletAge = observer(function WalletAge({load}: {load: () => unknown}) {
  const {hasFailed, isLoading, answeredAt} = wallet().homeData
  return <Outdated of={{hasFailed, isLoading, answeredAt, load}} />
})
