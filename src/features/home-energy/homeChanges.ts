import {makeChange, type Proof} from '@/network/change'
import type {Answer} from '@/network/operation'
import {changeLocationAlias, registerLocationCode, type RegisteredHome} from './homeEnergyApi'
import {homeEnergy} from './HomeEnergyStore'
import type {Site} from './siteRecords'

/** Proves a change by loading the list of homes again, in which `shows` finds it. */
const inHomes = <Data>(shows: (homes: Site[], before?: Site[]) => Data | false | undefined): Proof<Data, Site[]> => ({
  before: homeEnergy().locations,
  look: homeEnergy().homes.latest,
  shows,
})

/**
 * Registers the home that belongs to a code. A home that the phone did not know before proves the registration: an
 * earlier request without a response may have made it.
 */
export const registerHome = (code: string): Promise<Answer<RegisteredHome>> =>
  makeChange(
    () => registerLocationCode(code),
    inHomes((homes, before) => {
      const location = before && homes.find(({id}) => !before.some(home => home.id === id))
      return location ? {location, answer: ''} : before && false
    }),
  )

export const nameHome = (id: string, alias: string) =>
  makeChange(
    () => changeLocationAlias(alias, id),
    inHomes(homes => homes.some(home => home.id === id && home.displayName === alias) && ''),
  )
