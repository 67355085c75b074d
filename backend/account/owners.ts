import {tooManyTries} from '../server/codes'
import type {User} from '../server/users'
import type {World} from '../server/world'

const mostOwners = 5

/**
 * Before somebody hears that an e-mail or a RUT has an account: why not, once they have heard it of too many. Else
 * whoever holds a phone that is not theirs could find out whose it is.
 */
export function complaintAboutAsking({tries}: World, phone: number | undefined, owner: User | undefined) {
  const all = `owners that ${phone} knows`
  const one = `${all}: ${owner?.id}`
  if (tries.count(one)) return undefined
  if (tries.count(all) >= mostOwners) return tooManyTries(tries, all)
  if (owner) for (const whose of [all, one]) tries.note(whose)
  return undefined
}
