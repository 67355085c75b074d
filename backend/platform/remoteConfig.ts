/*
 * Serves the remote configuration as one table of texts, which seeding fills. The app's fetch must
 * pass the checks of project and installation first, while local requests read or change the table
 * directly. Changes edit the shared object in place, so the next fetch contains them.
 */
import {text} from '@/values/records'
import type {Call, Feature} from '../server/feature'
import {checkInstallation, checkProject} from './installations'
import {tellPhones} from './push'
import {seededValues} from './remoteValues'

declare module '../server/world' {
  interface World {
    remoteConfig: Record<string, string>
  }
}

export const remoteConfig: Feature = {
  open: {
    'POST platform remote-config/v1/projects/:project/namespaces/firebase::fetch': getValues,
    'GET local remote-config': ({world}) => world.remoteConfig,
    'POST local remote-config': changeValues,
  },
  seed: world => void (world.remoteConfig = seededValues()),
}

function getValues(call: Call) {
  checkProject(call)
  const {app_instance_id: id, app_instance_id_token: token} = call.read({
    app_id: text,
    app_instance_id: text,
    app_instance_id_token: text,
  })
  checkInstallation(id, token)
  return {state: 'UPDATE', entries: call.world.remoteConfig}
}

/** Sets the keys of the body to new values, as text or JSON. `null` removes a key. Phones are notified at once. */
function changeValues({world, body}: Call) {
  for (const [key, value] of Object.entries(body)) {
    // Texts are stored without added quotes: `"a"` in the body stays a, while `true` becomes the
    // text true and `[1]` the text [1].
    if (value === null) delete world.remoteConfig[key]
    else world.remoteConfig[key] = typeof value === 'string' ? value : JSON.stringify(value)
  }
  // The message carries no values, so it goes out only when the table is complete.
  tellPhones(world, {type: 'remote-config'})
  return world.remoteConfig
}
