export {scanZumbraQr} from './scanZumbraQr'
export {ZumbraSaleScreen} from './ZumbraSaleScreen'
