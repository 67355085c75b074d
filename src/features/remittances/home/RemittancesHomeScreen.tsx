import {observer} from 'mobx-react-lite'
import type {ComponentType} from 'react'
import {Screen} from '@/design/Screen'
import {Tabs} from '@/design/controls/Tabs'
import {AmplitudService, remittancesLogScreenView} from '@/platform/analytics'
import {MovementsTab} from '../movements/MovementsTab'
import {RecipientsTab} from '../recipients/RecipientsTab'
import {remittances} from '../RemittancesStore'
import {SimulatorTab, SimulatorTabBottom} from '../simulator/SimulatorTab'
import {DestinationBanner} from './DestinationBanner'
import {exitRemittances} from './exitRemittances'

type Tab = {
  label: string
  Page: ComponentType
  view: Parameters<typeof remittancesLogScreenView>
  event: string
}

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

export const RemittancesHomeScreen = observer(function RemittancesHomeScreen() {
  const {tab, showTab} = remittances()
  const {Page} = tabs[tab]!
  const choose = (index: number) => {
    showTab(index)
    const {view, event} = tabs[index]!
    remittancesLogScreenView(...view)
    AmplitudService.logEvent(event)
  }
  return (
    <Screen
      title="Transferencias al extranjero"
      onBack={exitRemittances}
      scrolls={false}
      bottom={Page === SimulatorTab && <SimulatorTabBottom />}
      contentStyle={{paddingHorizontal: 0}}
    >
      <DestinationBanner />
      <Tabs tabs={labels} chosen={tab} onChoose={choose} />
      <Page />
    </Screen>
  )
})
