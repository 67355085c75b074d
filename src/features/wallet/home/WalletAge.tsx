import {observer} from 'mobx-react-lite'
import {Outdated} from '@/design/loading/Outdated'
import {wallet} from '../WalletStore'

/** Says that the wallet's figures are old. */
export const WalletAge = observer(function WalletAge({load}: {load: () => unknown}) {
  const {hasFailed, isLoading, answeredAt} = wallet().told
  return <Outdated of={{hasFailed, isLoading, answeredAt, load}} />
})
