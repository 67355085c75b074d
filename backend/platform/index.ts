import type {Feature} from '../server/feature'
import {analytics} from './analytics'
import {appVersion} from './appVersion'
import {installations} from './installations'
import {push} from './push'
import {remoteConfig} from './remoteConfig'

/** Replaces the external services of a mobile app. */
export default [analytics, appVersion, installations, push, remoteConfig] satisfies Feature[]
