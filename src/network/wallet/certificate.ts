import {RequestCipherContext} from '../crypto'
import {moduleEndpoints} from '../moduleEndpoints'

const context = new RequestCipherContext()

/** The wallet back end's public key; fails when the app was built without it. */
export function walletContext(): RequestCipherContext {
  context.loadCertificate(moduleEndpoints().wallet.certificate)
  return context
}
