import {observer} from 'mobx-react-lite'
import {useEffect} from 'react'
import {useReturn} from '@/design/loading/useLoadable'
import {Screen} from '@/design/Screen'
import {Tabs} from '@/design/controls/Tabs'
import {AmplitudService} from '@/platform/analytics'
import {leaveService} from '@/session/home'
import {PaymentHistoryTab} from '../history/PaymentHistoryTab'
import {bills} from '../BillsStore'
import {AccountsPayBar, MyAccountsTab} from './MyAccountsTab'

const tabs = [
  {key: 'accounts', label: 'Mis cuentas'},
  {key: 'history', label: 'Últimos movimientos'},
] as const

const events = {accounts: 'misCuentasPdc', history: 'ultimosMovimientosPdc'}

export const BillPaymentHomeScreen = observer(function BillPaymentHomeScreen() {
  const {tab, showTab, need, load} = bills()
  // A link opens this page before the accounts have been loaded, or hours later.
  useEffect(() => void need(), [need])
  useReturn(load)
  const choose = (chosen: typeof tab) => {
    showTab(chosen)
    AmplitudService.logEvent(events[chosen])
  }
  const paysHere = tab === 'accounts' && !!bills().accounts?.length
  return (
    <Screen
      title="Pago de cuentas"
      onBack={leaveService}
      hasSystemBack={false}
      scrolls={false}
      bottom={paysHere && <AccountsPayBar />}
      contentStyle={{paddingHorizontal: 0}}
    >
      <Tabs tabs={tabs} chosen={tab} onChoose={choose} />
      {tab === 'accounts' ? <MyAccountsTab /> : <PaymentHistoryTab />}
    </Screen>
  )
})
