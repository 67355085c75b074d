import {observer} from 'mobx-react-lite'
import {useReturn} from '@/design/loading/useLoadable'
import {OrvelButton} from '@/design/OrvelButton'
import type {DestinationOption} from '../remittanceRecords'
import {AmountField} from './AmountField'
import {DeliveryTimeInfo} from './DeliveryTimeInfo'
import {FixedAmountPicker} from './FixedAmountPicker'
import {sendMoney} from './SendMoneyState'
import {SimulationSummary} from './SimulationSummary'

type SimulatorSectionsProps = {
  option: DestinationOption
  /** Without it the destination stays. */
  onChoose?: () => unknown
}

/** Whoever comes back after a while sees what it costs now. */
function freshenQuote() {
  const {quote, freshen} = sendMoney()
  if (quote.kind === 'completed') void freshen(quote.simulation)
}

/** Amounts, time and price. */
export const SimulatorSections = observer(function SimulatorSections({option, onChoose}: SimulatorSectionsProps) {
  useReturn(freshenQuote)
  return (
    <>
      {sendMoney().hasFixedAmounts ? (
        <FixedAmountPicker option={option} onChoose={onChoose} />
      ) : (
        <>
          <AmountField label="Envías" field="sent" />
          <AmountField label="Tu destinatario recibe" field="received" option={option} onChoose={onChoose} />
        </>
      )}
      <DeliveryTimeInfo option={option} />
      <SimulationSummary />
    </>
  )
})

/** Asks for a price, and goes on once there is one. */
export const SimulateButton = observer(function SimulateButton({onContinue}: {onContinue: () => unknown}) {
  const {quote, canSimulate, simulate} = sendMoney()
  return quote.kind === 'completed' ? (
    <OrvelButton label="Continuar" wide onPressed={onContinue} />
  ) : (
    <OrvelButton label="Simular" wide onPressed={canSimulate ? simulate : undefined} />
  )
})
