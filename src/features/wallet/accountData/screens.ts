export {AccountDataScreen} from './AccountDataScreen'
export {SalaryDepositScreen} from './SalaryDepositScreen'
