import {observer} from 'mobx-react-lite'
import {StyleSheet, Text, View} from 'react-native'
import {Loaded} from '../../../design/loading/Loaded'
import {openRoute} from '../../../design/navigation'
import {kitBlue, kitNavyText} from '../../../design/palette'
import {Picture} from '../../../design/Picture'
import {PullToRefresh} from '../../../design/lists/PullToRefresh'
import {Tap} from '../../../design/Tap'
import {mediumTextStyle, subtitleTextStyle} from '../../../design/text'
import {AmplitudService} from '../../../platform/analytics'
import {servicesPayRemoteSettings} from '../../../session/remoteSettings'
import {tagBillsButton} from '../billEvents'
import {bills} from '../BillsStore'
import {EmptyTab} from '../parts'
import {startCheckout} from '../payment/startCheckout'
import type {AccountUpdateStatus, UserAccount} from '../UserAccount'
import {AccountCard} from './AccountCard'
import {PayAccountsBar} from './PayAccountsBar'

export const MyAccountsTab = observer(function MyAccountsTab() {
  const {savedAccounts} = bills()
  return (
    <PullToRefresh onRefresh={savedAccounts.load} contentContainerStyle={styles.page}>
      <Loaded
        of={savedAccounts}
        title="Por el momento no podemos actualizar la información de tus cuentas"
        text="Por favor, inténtalo más tarde"
      >
        {accounts =>
          accounts.length > 0 ? (
            <>
              <Tap onPress={addAccount} style={styles.add}>
                <Picture name="plus-button.svg" width={20} height={20} />
                <Text style={mediumTextStyle(kitBlue)}>Buscar cuenta</Text>
              </Tap>
              <AccountGroupsList accounts={accounts} />
            </>
          ) : (
            <EmptyTab
              picture="empty-account.svg"
              title="No tienes cuentas por pagar"
              text="Comienza inscribiendo una cuenta"
              button="Agregar cuenta"
              onPress={() => openRoute('/cuentas/buscar')}
            />
          )
        }
      </Loaded>
    </PullToRefresh>
  )
})

function addAccount() {
  void AmplitudService.logEvent('agregarCuenta', {origen: 'Con cuentas'})
  if (!servicesPayRemoteSettings.motorwayTagSearch) return openRoute('/cuentas/categorias', {isFromHome: true})
  openRoute('/cuentas/buscar')
  tagBillsButton('pagCue', 'pagCue_home_boton_agregarCue')
}

const groups: [AccountUpdateStatus, string][] = [
  ['updating', ''],
  ['updated', 'Cuentas con deuda'],
  ['beingPaid', 'Cuentas con un pago en proceso'],
  ['updatedWithoutChanges', 'Cuentas sin deuda'],
  ['notUpdated', 'Cuentas sin servicio'],
  ['error', 'Cuentas no disponibles'],
]

/** Each account stands where its last answer puts it. */
const AccountGroupsList = observer(function AccountGroupsList({accounts}: {accounts: UserAccount[]}) {
  const sorted = [...accounts].sort((one, other) => (one.accountName < other.accountName ? -1 : 1))
  return groups.map(([status, title]) => {
    const members = sorted.filter(({updatedStatus}) => updatedStatus === status)
    if (!members.length) return null
    return (
      <View key={status} style={styles.group}>
        {!!title && (
          <Text role="heading" style={subtitleTextStyle({color: kitNavyText})}>
            {title}
          </Text>
        )}
        {members.map(account => (
          <AccountCard
            key={account.userAccountId}
            account={account}
            onSelect={status === 'updated' ? account.select : undefined}
            hasOptions
          />
        ))}
      </View>
    )
  })
})

export const AccountsPayBar = observer(function AccountsPayBar() {
  const pay = () => {
    void startCheckout()
    void AmplitudService.logEvent('irAPagarPdc')
  }
  return <PayAccountsBar isBlocked={bills().isUpdating} onPay={pay} />
})

const styles = StyleSheet.create({
  page: {flexGrow: 1, paddingHorizontal: 24, paddingTop: 12, paddingBottom: 24, rowGap: 20},
  add: {flexDirection: 'row', alignItems: 'center', alignSelf: 'flex-start', columnGap: 8, paddingVertical: 8},
  group: {rowGap: 8},
})
