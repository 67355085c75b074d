import {Loadable} from '@/design/loading/Loadable'
import {userDataState} from '@/session/appState'
import {perUser} from '@/session/perUser'
import {agenda, type AgendaContact} from '../contacts/Agenda'
import {fetchFrequentPhones} from './chargesApi'

/** The numbers with which the person has shared money of late. */
export const frequentPhones = perUser(() => new Loadable(fetchFrequentPhones))

/** Each once, and never the person themselves. */
export function contactsWith(phones: string[], find = (phone: string) => agenda().find(phone)): AgendaContact[] {
  const own = userDataState.phone
  return [...new Set(phones)].flatMap(phone => (phone === own ? [] : (find(phone) ?? [])))
}
