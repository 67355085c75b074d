import {fetchPages} from '@/design/fetchPages'
import type {CheckKind} from './identity/identitySdk'
import {signIn} from './routes'
import {phoneSignIn} from './signIn/PhoneSignInController'

export {useTermsPrompts} from './terms/useTermsPrompts'

export async function openPhoneSignIn(): Promise<void> {
  // Loads the code first, so that the page opens without a loading page. If that fails, the route tries again.
  await signIn.fetch().catch(() => undefined)
  phoneSignIn().startPhoneSignIn()
}

const devices = () => fetchPages(() => import('./devices/screens'))

export const openDeviceAdministrator = async () => (await devices())?.openDeviceAdministrator()

/** Signs a browser in. `qr` comes from the browser's QR code or from its link. */
export const handleQrLoginLink = async (link: {qr?: string}) => (await devices())?.handleQrLoginLink(link)

/** Signs a browser in with the text of its scanned QR code. */
export const handleLoginCode = async (code: string) => (await devices())?.handleLoginCode(code)

/** Runs the identity check and returns whether the pictures were taken. */
export const callIdentitySdk = async (kind: CheckKind, token: string) =>
  (await fetchPages(() => import('./identity/identitySdk')))?.callIdentitySdk(kind, token) ?? false

/**
 * Compares the user's face with that of the account's owner. Returns "true" if they match, and `undefined` if the check
 * could not run.
 */
export const checkFace = async (token: string) =>
  (await fetchPages(() => import('./identity/identitySdk')))?.checkFace(token)

export const signOut = async () => (await fetchPages(() => import('./signOut')))?.signOut()
