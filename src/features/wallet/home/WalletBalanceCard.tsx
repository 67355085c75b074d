import {observer} from 'mobx-react-lite'
import type {Ref} from 'react'
import {StyleSheet, Text, View} from 'react-native'
import {fetchPages} from '@/design/fetchPages'
import {openRoute} from '@/design/navigation'
import {useNextTourStep} from '@/design/notices/tour'
import {OrvelButton} from '@/design/OrvelButton'
import {OrvelButtonStyle} from '@/design/OrvelButtonStyle'
import {kitBlue, kitDisabledFill, kitGreyText, kitNavyText, kitWhite} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {Tap} from '@/design/Tap'
import {bodyTextStyle14, mediumTextStyle} from '@/design/text'
import {firebaseGenericTag} from '@/platform/analytics'
import {openAccountData} from '../accountData/openAccountData'
import {business} from '../business/routes'
import {PendingDeclarationsNotice} from '../declarations/PendingDeclarationsNotice'
import {openMovementHistory} from '../movements/openMovementHistory'
import {logButton, logHomeSelection, logWalletView} from '../walletEvents'
import {wallet} from '../WalletStore'
import {WalletBalanceAmount} from './WalletBalanceAmount'

/** Number and balance of the account, with its top-up and withdrawal. */
export const WalletBalanceCard = observer(function WalletBalanceCard({topUpButton}: {topUpButton?: Ref<View>}) {
  const {home, personalAccount: account} = wallet()
  const endGuide = useNextTourStep()
  if (!home || !account) return null
  const {mostrarCpfj: hasBusiness, contadorFormularios: declarations} = home.usuario
  const topUp = () => {
    endGuide()
    openTopUp()
  }
  return (
    <View style={styles.panel}>
      <Picture name="wallet_logo_red_blue.svg" width={100} />
      <Tap
        onPress={hasBusiness ? changeAccount : shareAccount}
        label={`Cuenta N° ${account.cuentaId}, ${hasBusiness ? 'cambiar cuenta' : 'compartir datos'}`}
        style={styles.account}
      >
        <Text style={bodyTextStyle14(kitNavyText)}>{`Cuenta N° ${account.cuentaId}`}</Text>
        <Picture
          name={hasBusiness ? 'chevron_down.svg' : 'account_info_share.svg'}
          width={18}
          height={18}
          color={kitBlue}
        />
      </Tap>
      {declarations !== 0 && <PendingDeclarationsNotice isSure={declarations !== undefined} />}
      <View style={styles.card}>
        <Text style={bodyTextStyle14(kitGreyText)}>Saldo </Text>
        <View style={styles.balance}>
          <WalletBalanceAmount balance={account.cuentaSaldo} />
          <Tap onPress={openMovements} role="link">
            <Text style={mediumTextStyle(kitBlue)}>Ir a movimientos</Text>
          </Tap>
        </View>
        <View style={styles.buttons}>
          <View style={styles.button}>
            <OrvelButton label="Retirar" wide style={OrvelButtonStyle.outlined} onPressed={openWithdrawal} />
          </View>
          <View ref={topUpButton} collapsable={false} style={styles.button}>
            <OrvelButton label="Abonar" wide onPressed={topUp} />
          </View>
        </View>
      </View>
    </View>
  )
})

async function changeAccount() {
  logHomeSelection('Cambiar Cuenta')
  await (await fetchPages(business.fetch))?.openAccountSwitchSheet('natural')
}

async function shareAccount() {
  await openAccountData('Compartir datos')
  logButton('opayGen_boton_compartirDatos')
}

function openMovements() {
  logHomeSelection('Ir a movimientos')
  return openMovementHistory()
}

function openWithdrawal() {
  openRoute('/orvelpay/retiro')
  logButton('oPayGen_boton_retiro')
  firebaseGenericTag('halfModal_interaccion_ver', {
    componenteUi_nombre: 'oPayGen_halfModal_retiro',
    funnel_nombre: 'oPayGen',
    id: 68,
  })
  logHomeSelection('Retirar')
}

function openTopUp() {
  openRoute('/orvelpay/abono')
  logWalletView(297, 'abono', 'Sub Home Abono')
  logButton('oPayGen_boton_abono')
  logHomeSelection('Abonar')
}

const styles = StyleSheet.create({
  panel: {padding: 16, borderRadius: 32, backgroundColor: kitDisabledFill},
  account: {flexDirection: 'row', alignItems: 'center', alignSelf: 'flex-start', columnGap: 8, marginTop: 10},
  card: {marginTop: 24, padding: 16, borderRadius: 16, backgroundColor: kitWhite},
  balance: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'space-between',
    columnGap: 20,
    rowGap: 8,
    minHeight: 40,
  },
  buttons: {flexDirection: 'row', columnGap: 8, marginTop: 16},
  button: {flex: 1},
})
