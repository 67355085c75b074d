import {makeChange, type Proof, type Unmade} from '@/network/change'
import {done, type Answer} from '@/network/operation'
import {leaveClosedWallet} from './accountStates/leaveClosedWallet'
import {askGateway, sessionClosed} from './walletApi'
import type {WalletHomeInfo} from './walletData'
import {wallet} from './WalletStore'

type Options<Data> = {
  /** Reads the result from the response, if the caller needs it. */
  read?: (result: unknown, said: {code: string}) => Data
  /** Codes besides "200" which mean that the operation was carried out. */
  accepts?: (code: string) => boolean
  showLoader?: boolean
  timeout?: number
  /** The PIN with which the user has authorised the payment that causes this change. */
  pin?: string
}

/** Changes data of the wallet. A user who has opened it on another phone meanwhile is led to open it here again. */
export async function changeWallet<Data = true, Now = never>(
  operation: string,
  data: Record<string, unknown>,
  proof: Proof<Data, Now>,
  {read = done as () => Data, showLoader, ...options}: Options<Data> = {},
): Promise<Answer<Data>> {
  const send = () => askGateway(operation, data, read, options)
  return leaveIfClosed(await makeChange(send, proof, {showLoader}))
}

/** Returns whether a change has not reached the wallet, as "400" says. Without a code, it was lost on its way. */
export const hasNotArrived = (answer: Unmade) => answer.kind === 'refused' && ['', '400'].includes(answer.code)

/** Leads the user out of the wallet if its session is closed. For responses that the user waits for. */
export async function leaveIfClosed<Data>(answer: Answer<Data>): Promise<Answer<Data>> {
  if (answer.kind !== 'refused' || answer.code !== sessionClosed) return answer
  await leaveClosedWallet()
  return {...answer, isSignedOut: true}
}

/** Proves a change by loading the wallet's data again, in which `shows` finds it. */
export const inWallet = <Data>(
  shows: (home: WalletHomeInfo, before?: WalletHomeInfo) => Data | false | undefined,
  settles?: number,
): Proof<Data, WalletHomeInfo> => ({
  before: wallet().home,
  look: async () => ((await wallet().refresh()) === 'ready' ? wallet().home : undefined),
  shows,
  settles,
})
