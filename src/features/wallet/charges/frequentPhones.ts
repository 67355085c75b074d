/*
 * Keeps one loadable result of `fetchFrequentPhones` per user and looks up the agenda's contacts
 * for a set of numbers.
 */
import {Loadable} from '@/design/loading/Loadable'
import {userDataState} from '@/session/appState'
import {perUser} from '@/session/perUser'
import {agenda, type AgendaContact} from '../contacts/Agenda'
import {fetchFrequentPhones} from './chargesApi'

export const frequentPhones = perUser(() => new Loadable(fetchFrequentPhones))

/** Returns the contacts with these numbers, without the user. */
export function contactsWith(phones: ReadonlySet<string>): AgendaContact[] {
  const own = userDataState.phone
  // Empty arrays vanish in `flatMap`, which drops numbers without a contact.
  return [...phones].flatMap(phone => (phone === own ? [] : (agenda().find(phone) ?? [])))
}
