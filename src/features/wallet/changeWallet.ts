import {makeChange, type Proof} from '@/network/change'
import {done, type Answer} from '@/network/operation'
import {leaveClosedWallet} from './accountStates/leaveClosedWallet'
import {askGateway, sessionClosed} from './walletApi'
import type {WalletHomeInfo} from './walletData'
import {wallet} from './WalletStore'

type Options<Data> = {
  /** Takes the result out of the answer, where there is one. */
  read?: (result: unknown, said: {code: string}) => Data
  /** Codes beside "200" that say that the operation was carried out. */
  accepts?: (code: string) => boolean
  showLoader?: boolean
  timeout?: number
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

/** For responses that the user waits for. */
export async function leaveIfClosed<Data>(answer: Answer<Data>): Promise<Answer<Data>> {
  if (answer.kind !== 'refused' || answer.code !== sessionClosed) return answer
  await leaveClosedWallet()
  return {...answer, isSignedOut: true}
}

/** The proof of a change that the wallet's home shows. */
export const inWallet = <Data>(
  shows: (home: WalletHomeInfo) => Data | false | undefined,
  settles?: number,
): Proof<Data, WalletHomeInfo> => ({
  look: async () => ((await wallet().refresh()) === 'ready' ? wallet().home : undefined),
  shows,
  settles,
})
