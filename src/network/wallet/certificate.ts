import {RequestCipherContext} from '../crypto'

const context = new RequestCipherContext()

/** The wallet back end's public key; fails when the app was built without it. */
export function walletContext(): RequestCipherContext {
  context.loadCertificate('packages/dravi_billetera/lib/core/certificates/prod_public_certificate.pem')
  return context
}
