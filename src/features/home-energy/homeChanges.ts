import {makeChange, type Proof} from '@/network/change'
import type {Answer} from '@/network/operation'
import {changeLocationAlias, refusalIn, registerLocationCode, type Registration} from './homeEnergyApi'
import {homeEnergy} from './HomeEnergyStore'
import type {Site} from './siteRecords'

/** For a change that shows among the person's homes. */
const inHomes = <Data>(shows: (homes: Site[]) => Data | false): Proof<Data, Site[]> => ({
  look: () => homeEnergy().homes.latest(),
  shows,
})

/** Adds the home that a code belongs to. One that was not there before tells of it where no answer does. */
export async function registerHome(code: string): Promise<Answer<Registration>> {
  const known = homeEnergy().locations ?? []
  const findNew = (homes: Site[]): Registration | false => {
    const location = homes.find(({id}) => !known.some(home => home.id === id))
    return !!location && {location, answer: ''}
  }
  const answer = await makeChange(() => registerLocationCode(code), inHomes(findNew))
  if (answer.kind !== 'refused' || answer.isSignedOut) return answer
  const reason = refusalIn(answer.details)
  // Nobody could tell of the try before, say: then it is theirs already.
  const homes = reason === 'ALREADY_REGISTERED' && (await homeEnergy().homes.latest())
  return {kind: 'answer', data: (homes && findNew(homes)) || {reason}}
}

export const nameHome = (id: string, alias: string) =>
  makeChange(
    () => changeLocationAlias(alias, id),
    inHomes(homes => homes.some(home => home.id === id && home.displayName === alias) && ''),
  )
