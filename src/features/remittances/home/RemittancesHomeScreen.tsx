/*
 * Shows one of three tabs below the destination banner, with a bottom bar for the simulator tab
 * only. The chosen tab is kept in the route's params and not in component state, so a tap here and
 * a navigation from elsewhere set the same value. A single money state is handed to the banner,
 * the page and the bottom bar, so they work on the same transfer.
 */
import {useNavigation, type NavigationProp} from '@react-navigation/native'
import {observer} from 'mobx-react-lite'
import type {ComponentType} from 'react'
import {Screen} from '@/design/Screen'
import {Tabs} from '@/design/controls/Tabs'
import {AmplitudService, remittancesLogScreenView} from '@/platform/analytics'
import {leaveService} from '@/session/home'
import {useNewFlow} from '@/session/useFlow'
import {MovementsTab} from '../movements/MovementsTab'
import {RecipientsTab} from '../recipients/RecipientsTab'
import {sendMoney, type SendMoneyState} from '../simulator/SendMoneyState'
import {SimulatorTab, SimulatorTabBottom} from '../simulator/SimulatorTab'
import {DestinationBanner} from './DestinationBanner'

type Tab = {
  label: string
  Page: ComponentType<{money: SendMoneyState}>
  view: Parameters<typeof remittancesLogScreenView>
  event: string
}

/**
 * The position in this array is the tab number used in the route, so openRemittancesModule(1)
 * lands on Movimientos. Reordering the entries changes what such callers open.
 */
const tabs: Tab[] = [
  {
    label: 'Enviar dinero',
    Page: SimulatorTab,
    view: [316, '/remSim', 'Remesas Home Simulación', 'remTrx'],
    event: 'seleccionEnviarDineroRemesas',
  },
  {
    label: 'Movimientos',
    Page: MovementsTab,
    view: [317, '/remMov', 'Remesas Home Movimientos', 'remVer'],
    event: 'seleccionMovimientosRemesas',
  },
  {
    label: 'Destinatarios',
    Page: RecipientsTab,
    view: [318, '/remDes', 'Remesas Home Destinatarios', 'remDes'],
    event: 'seleccionDestinatariosRemesas',
  },
]

const labels = tabs.map(({label}, key) => ({key, label}))

type Props = {route: {params?: {tab: number}}}

export const RemittancesHomeScreen = observer(function RemittancesHomeScreen({route: {params}}: Props) {
  const money = useNewFlow(sendMoney)
  const {setParams} = useNavigation<NavigationProp<{home: {tab: number}}>>()
  const {tab = 0} = params ?? {}
  // Without params the tab is 0. The number is not checked: outside 0 to 2 there is no entry and
  // the destructuring throws.
  const {Page} = tabs[tab]!
  const choose = (index: number) => {
    // Only a tap is logged here; a tab opened through the route's params does not pass through
    // this function.
    setParams({tab: index})
    const {view, event} = tabs[index]!
    remittancesLogScreenView(...view)
    AmplitudService.logEvent(event)
  }
  return (
    <Screen
      title="Transferencias al extranjero"
      onBack={leaveService}
      scrolls={false}
      bottom={Page === SimulatorTab && <SimulatorTabBottom money={money} />}
      contentStyle={{paddingHorizontal: 0}}
    >
      <DestinationBanner option={money.option} />
      <Tabs tabs={labels} chosen={tab} onChoose={choose} />
      <Page money={money} />
    </Screen>
  )
})
