import {RequestCipherContext} from '../crypto'
import {moduleEndpoints} from '../moduleEndpoints'

const context = new RequestCipherContext()

/** Returns the public key of the wallet's back end. Throws when the app was built without it. */
export function walletContext(): RequestCipherContext {
  context.loadCertificate(moduleEndpoints().wallet.certificate)
  return context
}
