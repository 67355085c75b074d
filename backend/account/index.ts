/*
 * Gathers the account features into one list for the server, while `satisfies` checks each entry
 * against `Feature` without widening its type. A new feature has to be added here.
 */
import type {Feature} from '../server/feature'
import {deletion} from './deletion'
import {linkedDevices} from './linkedDevices'
import {password} from './password'
import {phoneRegistration} from './phoneRegistration'
import {profile} from './profile'
import {recovery} from './recovery'
import {registration} from './registration'
import {signIn} from './signIn'
import {terms} from './terms'
import {validation} from './validation'

export default [
  phoneRegistration,
  signIn,
  registration,
  password,
  recovery,
  validation,
  profile,
  terms,
  linkedDevices,
  deletion,
] satisfies Feature[]
