import {isSignedOutOrCancelled, makeChange, tellUnknown, type Proof, type Unmade} from '@/network/change'
import {resultOf} from '@/network/operation'
import {lacks} from '@/values/records'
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

/** Checks in the list of recipients whether a change was made. */
const inRecipients = (
  isMade: (recipients: Recipient[]) => boolean | undefined,
  options: {isIdempotent?: boolean} = {},
): Proof<true, Recipient[]> => ({
  before: remittances().savedRecipients.value,
  look: remittances().savedRecipients.latest,
  shows: recipients => isMade(recipients),
  ...options,
})

const has = (recipients: Recipient[], id: string) => recipients.some(({destinatario_id}) => destinatario_id === id)

export const keepNewRecipient = (recipient: Recipient, answers: RecipientAnswers) =>
  makeChange(
    () => createRecipient(recipient, answers),
    inRecipients(recipients => has(recipients, recipient.destinatario_id)),
  )

/** Sent again after a lost response, because the back end may format what it saves, so that the list proves nothing. */
export const changeRecipient = ({destinatario_id}: Recipient, answers: RecipientAnswers) =>
  makeChange(
    () => editRecipient(destinatario_id, answers),
    inRecipients(
      recipients =>
        recipients.some(recipient => recipient.destinatario_id === destinatario_id && hasAnswers(recipient, answers)),
      {isIdempotent: true},
    ),
  )

const hasAnswers = ({datos_formulario: saved}: Recipient, answers: RecipientAnswers) =>
  (Object.keys(answers) as (keyof RecipientAnswers)[]).every(group =>
    Object.entries(answers[group]).every(([key, answer]) => {
      const value = typeof answer === 'string' ? answer : answer.key
      return value === (saved[group].find(pair => pair.key === key)?.value ?? '')
    }),
  )

export const removeRecipient = ({destinatario_id}: Recipient) =>
  makeChange(
    () => deleteRecipient(destinatario_id),
    inRecipients(recipients => lacks(recipients, recipient => recipient.destinatario_id === destinatario_id)),
  )

/** Accepts the versions of the terms that the user has seen. */
export const acceptTerms = (terms: TermsVersions) =>
  makeChange(() => awarenessPost(terms), {
    before: remittances().terms,
    async look() {
      const awareness = resultOf(await getAwareness())
      if (awareness) remittances().setAwareness(awareness.status, awareness.terms)
      return awareness?.terms
    },
    shows: () => remittances().isRemittancesAwarenessDone,
  })

export async function tellNotDone(answer: Unmade, whether: string, next: string): Promise<void> {
  if (answer.kind === 'lost') return tellUnknown(answer, {whether, next})
  if (!isSignedOutOrCancelled(answer)) await showProblem(answer.message)
}
