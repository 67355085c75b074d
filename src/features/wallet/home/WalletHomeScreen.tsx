import {observer} from 'mobx-react-lite'
import {useEffect} from 'react'
import {Text} from 'react-native'
import {Screen} from '../../../design/Screen'
import {buildTextStyle} from '../../../design/text'
import {withThousandsDots} from '../../../values/thousands'
import {wallet} from '../WalletStore'
import {enterWallet} from './enterWallet'

export const WalletHomeScreen = observer(function WalletHomeScreen() {
  useEffect(() => void enterWallet(), [])
  return (
    <Screen>
      <Text style={buildTextStyle()}>{`Saldo $${withThousandsDots(wallet().account.cuentaSaldo)}`}</Text>
    </Screen>
  )
})
