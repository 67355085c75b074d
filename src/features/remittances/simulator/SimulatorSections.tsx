/*
 * Lays out the simulator's body and the button that drives it, both fed by one `SendMoneyState`.
 * The fields and pickers receive that state, the summary shows its quote, and the button either
 * requests a quote or moves on once it is completed. Both components are observers, so a change of
 * the quote redraws them without props from the parent.
 */
import {observer} from 'mobx-react-lite'
import {useReturn} from '@/design/loading/useLoadable'
import {OrvelButton} from '@/design/OrvelButton'
import {useContentName} from '@/design/pageContent'
import type {DestinationOption} from '../remittanceRecords'
import {AmountField} from './AmountField'
import {DeliveryTimeInfo} from './DeliveryTimeInfo'
import {FixedAmountPicker} from './FixedAmountPicker'
import type {SendMoneyState} from './SendMoneyState'
import {SimulationSummary} from './SimulationSummary'

type SimulatorSectionsProps = {
  money: SendMoneyState
  option: DestinationOption
  /** Opens the choice of destinations. Left out where the destination can't be changed. */
  onChoose?: () => unknown
}

export const SimulatorSections = observer(function SimulatorSections({
  money,
  option,
  onChoose,
}: SimulatorSectionsProps) {
  // Handed over without its object, so `freshenQuote` must work without `this`.
  useReturn(money.freshenQuote)
  // Goes to the parts that deal with the destination; the field for the sent amount gets `money`
  // alone.
  const choice = {money, option, onChoose}
  return (
    <>
      {money.hasFixedAmounts ? (
        <FixedAmountPicker {...choice} />
      ) : (
        <>
          <AmountField label="Envías" field="sent" money={money} />
          <AmountField label="Tu destinatario recibe" field="received" {...choice} />
        </>
      )}
      <DeliveryTimeInfo option={option} />
      <SimulationSummary quote={money.quote} />
    </>
  )
})

type SimulateButtonProps = {money: SendMoneyState; onContinue: () => unknown}

/** Requests the price, and continues once there is one. */
export const SimulateButton = observer(function SimulateButton({money, onContinue}: SimulateButtonProps) {
  // `simulate` is detached from `money` here and must stay callable that way.
  const {quote, canSimulate, simulate} = money
  useContentName(quote.kind === 'completed' ? 'price' : 'amount')
  // The button goes back to "Simular" as soon as the quote is no longer completed, so an outdated
  // price can't be continued from. Without `canSimulate` it gets no handler.
  return quote.kind === 'completed' ? (
    <OrvelButton label="Continuar" wide onPressed={onContinue} />
  ) : (
    <OrvelButton label="Simular" wide onPressed={canSimulate ? simulate : undefined} />
  )
})
