/*
 * Opens home only when the stored introduction flag is the text "true", after the remote settings
 * have been recalled.
 */
import {resetToRoute} from '../../design/navigation'
import {preferences} from '../../platform/preferences'
import {recallRemoteSettings} from '../../session/remoteSettings'

export async function openKnownHome(): Promise<boolean> {
  const [introFlag] = await Promise.all([preferences.read('introFlag'), recallRemoteSettings()])
  if (introFlag !== 'true') return false
  resetToRoute('/hq')
  return true
}
