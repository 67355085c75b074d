import type {Call, Feature} from '../server/feature'
import {tellPhones} from './push'
import {seededValues} from './remoteValues'

declare module '../server/world' {
  interface World {
    remoteConfig: Record<string, string>
  }
}

export const remoteConfig: Feature = {
  open: {
    'GET platform remote-config': ({world}) => world.remoteConfig,
    'POST local remote-config': changeValues,
  },
  seed: world => void (world.remoteConfig = seededValues()),
}

/** The body's keys take new values, as text or as JSON; null takes a key away. Phones hear of it at once. */
function changeValues({world, body}: Call) {
  for (const [key, value] of Object.entries(body)) {
    if (value === null) delete world.remoteConfig[key]
    else world.remoteConfig[key] = typeof value === 'string' ? value : JSON.stringify(value)
  }
  tellPhones(world, {type: 'remote-config'})
  return world.remoteConfig
}
