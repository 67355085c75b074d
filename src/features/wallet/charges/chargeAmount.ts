import {pesos} from '@/values/thousands'
import {wallet} from '../WalletStore'

/** A person who pays a share of a charge: a contact, or the user (`isMe`). */
export type Participant = {name: string; phone: string; isMe?: boolean}
export type Share<Who extends Participant = Participant> = Who & {pesos: number}

/** Splits the amount into equal shares. The user's own comes first and has the odd peso. */
export function splitChargeAmount<Who extends Participant>(amount: number, participants: Who[]): Share<Who>[] {
  const others = participants.filter(({isMe}) => !isMe)
  const inOrder = [...participants.filter(({isMe}) => isMe), ...others]
  const share = Math.floor(amount / inOrder.length)
  const odd = amount - share * inOrder.length
  return inOrder.map((who, index) => ({...who, pesos: share + (index < odd ? 1 : 0)}))
}

type ChargeSummary = {
  /** Shown below the amount. */
  hint: string
  isValid: boolean
  /** What the contacts pay together, without the user's own share. */
  total: number
  /** The share of each contact, or the user's own if they take one. */
  perPerson: number
}

const refused = (hint: string): ChargeSummary => ({hint, isValid: false, total: 0, perPerson: 0})

/** Checks the amount against the limits, and returns the texts for the page. */
export function validateChargeAmount(amount: number, participants: Participant[]): ChargeSummary {
  const {personalAccount: account, limits} = wallet()
  const least = Math.max(1, participants.length)
  if (amount < least) return refused(`Monto mínimo de cobro $${least}`)
  if (!account || !participants.length) return refused('Ingresa un monto')
  const room = Math.max(0, account.saldoMaximo - account.cuentaSaldo)
  const exceeded = [limits.transferenciasinternas.maximo, room].find(most => amount > most)
  if (exceeded !== undefined) return refused(`El máximo a cobrar es ${pesos(exceeded)}`)

  const shares = splitChargeAmount(amount, participants)
  const own = shares.find(({isMe}) => isMe)
  const charges = shares.length - (own ? 1 : 0)
  const equal = Math.floor(amount / shares.length)
  return {
    hint: charges === 1 ? 'Ingresa un monto' : `Enviarás ${charges} cobros de ${pesos(equal)}`,
    isValid: charges > 0,
    total: amount - (own?.pesos ?? 0),
    perPerson: own?.pesos ?? equal,
  }
}
