import {makeChange, type Proof} from '@/network/change'
import type {Answer} from '@/network/operation'
import {changeLocationAlias, registerLocationCode, type RegisteredHome} from './homeEnergyApi'
import {homeEnergy} from './HomeEnergyStore'
import type {Site} from './siteRecords'

/** Proof for changes that the list of homes shows. */
const inHomes = <Data>(shows: (homes: Site[]) => Data | false): Proof<Data, Site[]> => ({
  look: () => homeEnergy().homes.latest(),
  shows,
})

/** Registers the home of a code. A home that was not in the list before proves it. */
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
