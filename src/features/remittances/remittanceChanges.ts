import {isKnownEnd, makeChange, tellUnknown, unlessFound, type Proof, type Unmade} from '@/network/change'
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
const inRecipients = (isMade: (recipients: Recipient[]) => boolean | undefined): Proof<true, Recipient[]> => ({
  look: () => remittances().savedRecipients.latest(),
  shows: recipients => isMade(recipients),
})

const has = (recipients: Recipient[], id: string) => recipients.some(({destinatario_id}) => destinatario_id === id)

export const keepNewRecipient = (recipient: Recipient, answers: RecipientAnswers) =>
  makeChange(
    () => createRecipient(recipient, answers),
    inRecipients(recipients => has(recipients, recipient.destinatario_id)),
  )

export const changeRecipient = async ({destinatario_id}: Recipient, answers: RecipientAnswers) =>
  unlessFound(await makeChange(() => editRecipient(destinatario_id, answers), 'again'), async () => {
    const saved = await remittances().savedRecipients.latest()
    return !!saved?.some(recipient => recipient.destinatario_id === destinatario_id && hasAnswers(recipient, answers))
  })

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
