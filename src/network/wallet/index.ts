export {preauthorizeWalletPayment} from './authorisation'
export {requestWalletSession, walletGatewayRequest, type ApiResult, type WalletGatewayOptions} from './client'
export {WalletSessionCredentials} from './credentials'
export type {Envelope} from './envelope'
