import {makeChange, type Proof} from '@/network/change'
import type {Answer} from '@/network/operation'
import {changeLocationAlias, refusalIn, registerLocationCode, type RegisteredHome} from './homeEnergyApi'
import {homeEnergy} from './HomeEnergyStore'
import type {Site} from './siteRecords'

/** For a change that shows among the person's homes. */
const inHomes = <Data>(shows: (homes: Site[]) => Data | false): Proof<Data, Site[]> => ({
  look: () => homeEnergy().homes.latest(),
  shows,
})

/** The home to which a code belongs, or why it was not registered, if the service gives a reason. */
type Registration = RegisteredHome | {reason: string | undefined}

/** Adds the home to which a code belongs. A home that was not there before shows that it was added. */
export async function registerHome(code: string): Promise<Answer<Registration>> {
  const known = homeEnergy().locations ?? []
  const findNew = (homes: Site[]): RegisteredHome | false => {
    const location = homes.find(({id}) => !known.some(home => home.id === id))
    return !!location && {location, answer: ''}
  }
  const answer = await makeChange(() => registerLocationCode(code), inHomes(findNew))
  if (answer.kind !== 'refused' || answer.isSignedOut) return answer
  return {kind: 'answer', data: {reason: refusalIn(answer.details)}}
}

export const nameHome = (id: string, alias: string) =>
  makeChange(
    () => changeLocationAlias(alias, id),
    inHomes(homes => homes.some(home => home.id === id && home.displayName === alias) && ''),
  )
