export {MovementDetailScreen} from './MovementDetailScreen'
export {MovementHistoryScreen} from './MovementHistoryScreen'
export {RefundsInProcessScreen} from './RefundsInProcessScreen'
