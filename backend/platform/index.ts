import type {Feature} from '../server/feature'
import {analytics} from './analytics'
import {appVersion} from './appVersion'
import {push} from './push'
import {remoteConfig} from './remoteConfig'

/** Stand-ins for the outside companies of a mobile app. */
export default [analytics, appVersion, push, remoteConfig] satisfies Feature[]
