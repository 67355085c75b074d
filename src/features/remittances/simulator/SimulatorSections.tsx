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
  /** Opens the choice of destinations. Left out where the destination can't be changed. */
  onChoose?: () => unknown
}

/** Updates the price for a user who returns after a while. */
function freshenQuote() {
  const {quote, freshen} = sendMoney()
  if (quote.kind === 'completed') void freshen(quote.simulation)
}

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

/** Requests the price, and continues once there is one. */
export const SimulateButton = observer(function SimulateButton({onContinue}: {onContinue: () => unknown}) {
  const {quote, canSimulate, simulate} = sendMoney()
  return quote.kind === 'completed' ? (
    <OrvelButton label="Continuar" wide onPressed={onContinue} />
  ) : (
    <OrvelButton label="Simular" wide onPressed={canSimulate ? simulate : undefined} />
  )
})
