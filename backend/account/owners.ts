import {tooManyTries} from '../server/codes'
import type {User} from '../server/users'
import type {World} from '../server/world'

const maxOwners = 5
/** With those of nobody: enough for whoever mistypes their own. */
const maxQuestions = 20

/**
 * Before somebody hears whether an e-mail or a RUT has an account: why not, once they have heard it of too many. Else
 * whoever holds a phone that is not theirs could find out whose it is.
 */
export function complaintAboutAsking({tries}: World, phone: number | undefined, owner: User | undefined) {
  const owners = `owners that ${phone} knows`
  const one = `${owners}: ${owner?.id}`
  const questions = `owners that ${phone} asks for`
  if (tries.count(one)) return undefined
  if (tries.count(owners) >= maxOwners) return tooManyTries(tries, owners)
  if (tries.count(questions) >= maxQuestions) return tooManyTries(tries, questions)
  for (const whose of owner ? [questions, owners, one] : [questions]) tries.note(whose)
  return undefined
}
