import {list, record, text, whole} from '@/values/records'
import {accepted} from '../server/answers'
import type {Feature, UserCall} from '../server/feature'
import type {User} from '../server/users'

declare module '../server/users' {
  interface User {
    /** The state of each contact that the user's phone received last, by the contact's phone number. */
    contactStates: Map<string, string>
  }
}

export const contacts: Feature = {newUser: () => ({contactStates: new Map()})}

export const contactOperations = {gateway_contactos_crear: takeContacts}

/**
 * Returns which of the sent contacts have a wallet, and all earlier ones whose state has changed. Reveals nothing about
 * other phone numbers.
 */
function takeContacts(call: UserCall) {
  const {world, user, read} = call
  const {codigoAnterior, contactos} = read({
    codigoAnterior: text,
    contactos: list(record({contactoTelefono: text, nombre: text, fechaCreacion: whole, fechaUpdate: whole})),
  })
  const known = user.contactStates
  const sent = new Set(contactos.map(({contactoTelefono}) => contactoTelefono))
  // The app has sent its contacts before, but the back end has restarted since and needs all of them again.
  const isBehind = codigoAnterior !== '0' && !known.size
  const told = [...new Set([...sent, ...known.keys()])].flatMap(phone => {
    const state = stateOf(call, phone)
    const seal = JSON.stringify(state)
    if (!sent.has(phone) && known.get(phone) === seal) return []
    known.set(phone, seal)
    return {contactoTelefono: phone, ...state}
  })
  return accepted({
    status_code: '200',
    data: {codigoAnterior: isBehind ? '0' : String(world.clock.now()), contactos: told},
  })
}

const stateOf = ({world, user}: {world: UserCall['world']; user: User}, phone: string) => ({
  estadoBilletera: world.users.withPhone(Number(phone))?.walletState === 1 ? 1 : 0,
  estadoCcLocal: user.bankAccounts.get(phone)?.length ? 1 : 0,
  estadoCcCentral: 0,
})
