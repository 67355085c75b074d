import {useState} from 'react'
import {Screen} from '../../../design/Screen'
import {Day} from './MovementHistoryScreen'
import {groupByDay, walletMovements} from './MovementsStore'

export function RefundsInProcessScreen() {
  const [groups] = useState(() => groupByDay(walletMovements().refundsInProcess))
  return (
    <Screen title="Devolución en proceso">
      {groups.map(group => (
        <Day key={group.day.toDateString()} group={group} />
      ))}
    </Screen>
  )
}
