import {resetToRoute} from '@/design/navigation'
import {preferences} from '@/platform/preferences'
import {recallRemoteSettings} from '@/session/remoteSettings'
import {pause} from '@/values/pause'

export async function openStoredHome(): Promise<boolean> {
  const [introFlag] = await Promise.all([preferences.read('introFlag'), recallRemoteSettings()])
  if (introFlag !== 'true') return false
  // Reading the record and rendering home both block the app for long. The pause lets it handle touches in between.
  await pause(0)
  resetToRoute('/hq')
  return true
}
