import {fetchOnPage} from '@/design/loading/fetchOnPage'
import {openInWallet} from '@/features/wallet'
import {orvelPayRemoteSettings, untilSettingsArrive} from '@/session/remoteSettings'

/**
 * Opens one of the wallet's additional services, unless the remote settings disable them. Until these have arrived for
 * the first time, all services count as disabled.
 */
export async function openWalletService(open: () => unknown): Promise<unknown> {
  if (!orvelPayRemoteSettings.nationalPayments && !(await fetchOnPage(untilSettingsArrive))) return undefined
  return orvelPayRemoteSettings.nationalPayments && openInWallet(open)
}
