import type {Phone} from './phoneInfo'
import {preferences} from '../preferences'
import {appVersion} from '../settings.generated'

const idKey = 'orvel.device'

/** Returns an id that is created at the first visit and stored: browsers have no device id. */
async function browserId() {
  const known = await preferences.read(idKey)
  if (known) return known
  const id = Array.from(crypto.getRandomValues(new Uint8Array(8)), byte => byte.toString(16).padStart(2, '0')).join('')
  await preferences.write(idKey, id)
  return id
}

export async function readPhone(): Promise<Phone> {
  const browser = /(Edg|Firefox|Chrome|Safari)\/([\d.]+)/.exec(navigator.userAgent)
  return {
    id: await browserId(),
    appVersion,
    system: 'Web',
    systemVersion: browser?.[2] ?? '',
    brand: browser?.[1] ?? '',
    model: navigator.platform,
    isPhysical: true,
  }
}
