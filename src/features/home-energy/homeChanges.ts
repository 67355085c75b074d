import {makeChange, type Proof} from '@/network/change'
import type {Answer} from '@/network/operation'
import {changeLocationAlias, registerLocationCode, type RegisteredHome} from './homeEnergyApi'
import {homeEnergy} from './HomeEnergyStore'
import type {Site} from './siteRecords'

/** Proves a change by loading the list of homes again, in which `shows` finds it. */
const inHomes = <Data>(shows: (homes: Site[]) => Data | false): Proof<Data, Site[]> => ({
  look: () => homeEnergy().homes.latest(),
  shows,
})

/**
 * Registers the home that belongs to a code. After a lost response, a home that is new in the list proves the
 * registration.
 */
export function registerHome(code: string): Promise<Answer<RegisteredHome>> {
  const known = homeEnergy().locations ?? []
  const findNew = (homes: Site[]): RegisteredHome | false => {
    const location = homes.find(({id}) => !known.some(home => home.id === id))
    return !!location && {location, answer: ''}
  }
  return makeChange(() => registerLocationCode(code), inHomes(findNew))
}

export const nameHome = (id: string, alias: string) =>
  makeChange(
    () => changeLocationAlias(alias, id),
    inHomes(homes => homes.some(home => home.id === id && home.displayName === alias) && ''),
  )
