import {pesos} from '@/values/thousands'
import {wallet} from '../WalletStore'

/** Somebody who takes a share of what is charged; the person themselves may be one of them. */
export type Participant = {name: string; phone: string; isMe?: boolean}
export type Share<Who extends Participant = Participant> = Who & {pesos: number}

/** Equal shares that add up to the amount; the person's own comes first and bears the odd peso. */
export function splitChargeAmount<Who extends Participant>(amount: number, participants: Who[]): Share<Who>[] {
  const others = participants.filter(({isMe}) => !isMe)
  const inOrder = [...participants.filter(({isMe}) => isMe), ...others]
  const share = Math.floor(amount / inOrder.length)
  const odd = amount - share * inOrder.length
  return inOrder.map((who, index) => ({...who, pesos: share + (index < odd ? 1 : 0)}))
}

export type ChargeSummary = {
  /** Stands under the amount. */
  hint: string
  isValid: boolean
  /** What the others are to pay. */
  total: number
  /** What each of them pays, or the person's own share where they take one. */
  perPerson: number
}

const refused = (hint: string): ChargeSummary => ({hint, isValid: false, total: 0, perPerson: 0})

/** Whether so much can be charged to these people. */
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
