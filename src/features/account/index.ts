import {fetchPages} from '@/design/fetchPages'
import type {CheckKind} from './identity/identitySdk'
import {signIn} from './routes'
import {phoneSignIn} from './signIn/PhoneSignInController'

export {useTermsPrompts} from './terms/useTermsPrompts'

export async function openPhoneSignIn(): Promise<void> {
  // A screen that is there already shows at once; if it can't be had, its route tries again.
  await signIn.fetch().catch(() => undefined)
  phoneSignIn().startPhoneSignIn()
}

const devices = () => fetchPages(() => import('./devices/screens'))

export const openDeviceAdministrator = async () => (await devices())?.openDeviceAdministrator()

/** Signs a browser in: `qr` is what its code or its link carries. */
export const handleQrLoginLink = async (link: {qr?: string}) => (await devices())?.handleQrLoginLink(link)

/** The same for the text of a scanned code. */
export async function handleLoginCode(code: string) {
  const pages = await devices()
  return pages?.handleQrLoginLink(pages.readLoginCode(code))
}

/** Takes the pictures for an identity check; whether that went well. */
export const callIdentitySdk = async (kind: CheckKind, token: string) =>
  (await fetchPages(() => import('./identity/identitySdk')))?.callIdentitySdk(kind, token) ?? false

/** Compares the person's face with that of the account's owner: "true" when it is theirs; nothing when that can't be. */
export const checkFace = async (token: string) =>
  (await fetchPages(() => import('./identity/identitySdk')))?.checkFace(token)

export const signOut = async () => (await fetchPages(() => import('./signOut')))?.signOut()
