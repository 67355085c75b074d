import {tooManyTries} from '../server/codes'
import type {User} from '../server/users'
import type {World} from '../server/world'

const maxOwners = 5
/** E-mails and RUTs that a phone may ask for, with or without an account. Enough for users who mistype their own. */
const maxQuestions = 20

/**
 * Limits how many e-mails and RUTs a phone number can check for an account: without a limit, strangers could try them all.
 * Returns the refusal once the limit is reached. `owner` is the user whose account was found.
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
