import {Loadable} from '@/design/loading/Loadable'
import {userDataState} from '@/session/appState'
import {perUser} from '@/session/perUser'
import {agenda, type AgendaContact} from '../contacts/Agenda'
import {fetchFrequentPhones} from './chargesApi'

export const frequentPhones = perUser(() => new Loadable(fetchFrequentPhones))

/** Returns the contacts with these numbers, each once and without the user. */
export function contactsWith(phones: string[], find = (phone: string) => agenda().find(phone)): AgendaContact[] {
  const own = userDataState.phone
  return [...new Set(phones)].flatMap(phone => (phone === own ? [] : (find(phone) ?? [])))
}
