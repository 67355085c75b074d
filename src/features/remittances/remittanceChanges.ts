import {isKnownEnd, makeChange, tellUnknown, type Proof, type Unmade} from '@/network/change'
import {resultOf} from '@/network/operation'
import {showProblem} from './MessagePage'
import type {Recipient, TermsVersions} from './remittanceRecords'
import {
  awarenessPost,
  createRecipient,
  deleteRecipient,
  editRecipient,
  getAwareness,
  type RecipientAnswers,
} from './remittancesApi'
import {remittances} from './RemittancesStore'

/** For a change that shows in whom the person sends money to. */
const inRecipients = (isMade: (recipients: Recipient[]) => boolean): Proof<true, Recipient[]> => ({
  look: () => remittances().savedRecipients.latest(),
  shows: recipients => isMade(recipients),
})

const has = (recipients: Recipient[], id: string) => recipients.some(({destinatario_id}) => destinatario_id === id)

export const keepNewRecipient = (recipient: Recipient, answers: RecipientAnswers) =>
  makeChange(
    () => createRecipient(recipient, answers),
    inRecipients(recipients => has(recipients, recipient.destinatario_id)),
  )

export const changeRecipient = ({destinatario_id}: Recipient, answers: RecipientAnswers) =>
  makeChange(() => editRecipient(destinatario_id, answers), 'again')

export const removeRecipient = ({destinatario_id}: Recipient) =>
  makeChange(
    () => deleteRecipient(destinatario_id),
    inRecipients(recipients => !has(recipients, destinatario_id)),
  )

/** Accepts the terms in the versions that the person has seen. */
export const acceptTerms = (terms: TermsVersions) =>
  makeChange(() => awarenessPost(terms), {
    async look() {
      const awareness = resultOf(await getAwareness())
      if (awareness) remittances().setAwareness(awareness.status, awareness.terms)
      return awareness
    },
    shows: () => remittances().isRemittancesAwarenessDone,
  })

export async function tellNotDone(answer: Unmade, whether: string, next: string): Promise<void> {
  if (answer.kind === 'lost') return tellUnknown(answer, {whether, next})
  if (!isKnownEnd(answer)) await showProblem(answer.message)
}
