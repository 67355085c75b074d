import {makeChange, type Proof} from '@/network/change'
import type {Answer} from '@/network/operation'
import {changeLocationAlias, registerLocationCode, type RegisteredHome} from './homeEnergyApi'
import {homeEnergy} from './HomeEnergyStore'
import type {Site} from './siteRecords'

/** For a change that shows among the person's homes. */
const inHomes = <Data>(shows: (homes: Site[]) => Data | false): Proof<Data, Site[]> => ({
  look: () => homeEnergy().homes.latest(),
  shows,
})

/** Adds the home to which a code belongs. A home that was not there before shows that it was added. */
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
