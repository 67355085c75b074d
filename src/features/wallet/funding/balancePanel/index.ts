export {balanceView} from '../../payment/BalanceView'
export {TopUpActions} from './TopUpActions'
