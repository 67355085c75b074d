/*
 * Keeps the minimum app version in the world and delivers it within the user record. The record
 * reads the world whenever it is built, so a version changed by the local request appears in the
 * next record, until seeding sets it back.
 */
import {text} from '@/values/records'
import type {Call, Feature} from '../server/feature'

declare module '../server/world' {
  interface World {
    /** Users of older versions are asked to update. */
    minimumAppVersion: string
  }
}

export const appVersion: Feature = {
  open: {'POST local app-version': changeMinimum},
  userRecord: ({world}) => ({
    configuracion: {
      versionMinima: world.minimumAppVersion,
      urlAppStore: 'https://apps.example/orvel/ios',
      urlPlayStore: 'https://apps.example/orvel/android',
    },
  }),
  seed: world => void (world.minimumAppVersion = '1.0.0'),
}

function changeMinimum({world, read}: Call) {
  world.minimumAppVersion = read({minimum: text}).minimum
  return {}
}
