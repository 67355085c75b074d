export {openGenericScanner} from './genericScanner'
export {showScanner} from './QrScannerScreen'
