import {observer} from 'mobx-react-lite'
import {useEffect, useState} from 'react'
import {StyleSheet, Text, View} from 'react-native'
import {Heading} from '@/design/Heading'
import {closeRoute} from '@/design/navigation'
import {useFresh} from '@/design/loading/useLoadable'
import {OrvelButton} from '@/design/OrvelButton'
import {OrvelButtonStyle} from '@/design/OrvelButtonStyle'
import {kitGreyText, kitNavyText} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {PicturePage} from '@/design/PicturePage'
import {PullToRefresh} from '@/design/lists/PullToRefresh'
import {Screen} from '@/design/Screen'
import {bodyTextStyle14, subtitleTextStyle} from '@/design/text'
import {AmplitudService, firebaseGenericTag} from '@/platform/analytics'
import {preferences} from '@/platform/preferences'
import type {TransferBankAccount} from '../../bankAccounts/bankAccountsApi'
import {openBankAccountOptions} from '../../bankAccounts/openBankAccountOptions'
import {StoredBankAccounts} from '../../bankAccounts/StoredBankAccounts'
import {logWalletView} from '../../walletEvents'
import type {WithdrawalSource} from '../routes'
import {loadOwnBankAccounts, ownBankAccounts, ownKey} from './ownAccounts'
import {addToList, openBankForm, withdrawTo} from './withdraw'

export type WithdrawalProps = {route: {params?: WithdrawalSource}}

/** Lets the user choose one of their own bank accounts. */
export const WithdrawalScreen = observer(function WithdrawalScreen({route: {params: source}}: WithdrawalProps) {
  const own = ownBankAccounts()
  const {value: accounts} = own
  useFresh(loadOwnBankAccounts)
  // The introduction is not shown again after the user has deleted their last account.
  const [isNew, setIsNew] = useState(true)
  useEffect(() => {
    if (accounts?.length) setIsNew(false)
  }, [accounts])
  if (isNew && accounts?.length === 0 && !source?.isBusiness) return <WithdrawalIntro />
  return (
    <Screen title="Retiro con transferencia" scrolls={false} margin={0}>
      <PullToRefresh onRefresh={loadOwnBankAccounts} contentContainerStyle={styles.content}>
        <StoredBankAccounts
          of={own}
          head={<WhereTo />}
          empty={<WithdrawalEmptyState onAdd={() => openBankForm(source)} />}
          onAdd={() => addToList(source)}
          onChoose={account => selectDestination(account, source)}
          onOptions={showOptions}
        />
      </PullToRefresh>
    </Screen>
  )
})

async function addFirst() {
  await preferences.write('kWithdrawalOnboardingDone', 'true')
  openBankForm()
  firebaseGenericTag('billetera_retirar_agregar')
}

const WithdrawalIntro = () => (
  <PicturePage
    picture="withdrawal_onboarding.svg"
    hasCross
    title="Retira dinero a tu cuenta bancaria"
    text="Agrega una cuenta a tu nombre donde quieres retirar dinero"
    bottom={
      <>
        <OrvelButton label="En otro momento" wide style={OrvelButtonStyle.outlined} onPressed={closeRoute} />
        <OrvelButton label="Agregar cuenta" wide onPressed={addFirst} />
      </>
    }
  />
)

const WithdrawalEmptyState = ({onAdd}: {onAdd: () => unknown}) => (
  <View style={styles.empty}>
    <Picture name="lib/assets/withdrawal_bookmark.png" width={140} height={140} />
    <Text style={[subtitleTextStyle({color: kitNavyText}), styles.centred]}>No tienes cuentas bancarias agregadas</Text>
    <Text style={[bodyTextStyle14(kitGreyText), styles.centred]}>
      Comienza agregando una cuenta donde quieras retirar tu plata
    </Text>
    <OrvelButton label="Agregar cuenta" style={OrvelButtonStyle.outlined} onPressed={onAdd} />
  </View>
)

const WhereTo = () => (
  <View style={styles.texts}>
    <Heading size={20}>Selecciona una cuenta de destino</Heading>
    <Text style={bodyTextStyle14(kitGreyText)}>
      Recuerda que con esta opción, el dinero que retiras debe ser hacia una cuenta registrada a tu nombre.
    </Text>
  </View>
)

function selectDestination(account: TransferBankAccount, source?: WithdrawalSource) {
  withdrawTo(account, source)
  AmplitudService.logEvent('seleccionCuentaRetiroTef')
  logWalletView(135, 'seleccionMontoRetiro', 'Selección de monto a retirar')
  firebaseGenericTag('billetera_retirar_seleccionar')
}

const showOptions = (account: TransferBankAccount) => openBankAccountOptions({account, owner: ownKey(), isOwn: true})

const styles = StyleSheet.create({
  content: {flexGrow: 1, paddingHorizontal: 24, paddingTop: 8, paddingBottom: 32},
  texts: {rowGap: 8, marginBottom: 16},
  empty: {flexGrow: 1, alignItems: 'center', justifyContent: 'center', rowGap: 12},
  centred: {textAlign: 'center'},
})
