/*
 * Checks a new customer's data and stores it on the user. Call `complaintAboutNewCustomer` first:
 * `noteNewCustomer` reads the same data but neither catches errors nor compares versions.
 */
import {or, record, text, whole} from '@/values/records'
import type {User} from '../server/users'
import {privacy, walletTerms} from './account'

/** The data of a new customer. */
const readCustomer = record({
  direccion: text,
  numeroDireccion: or(text, ''),
  numeroDpto: or(text, ''),
  profesion: text,
  pagaImpuestosEnChile: whole,
  versionTerminosCondiciones: whole,
  versionPoliticaPrivacidad: whole,
})

export function complaintAboutNewCustomer(data: unknown): string | undefined {
  try {
    const {direccion, profesion, ...versions} = readCustomer(data)
    if (!direccion || !profesion) return 'Completa tus datos.'
    // Only an exact match counts, so a higher version number is refused like an older one.
    const areCurrent =
      versions.versionTerminosCondiciones === walletTerms.version &&
      versions.versionPoliticaPrivacidad === privacy.version
    return areCurrent ? undefined : 'Acepta los términos que rigen hoy.'
  } catch {
    return 'Completa tus datos.'
  }
}

export function noteNewCustomer(user: User, data: unknown): void {
  const {direccion, numeroDireccion, numeroDpto, profesion, versionTerminosCondiciones} = readCustomer(data)
  // The spread keeps contact fields that this data doesn't have.
  user.contactData = {...user.contactData, direccion, numeroDireccion, numeroDpto, profesion}
  user.acceptedWalletTerms = versionTerminosCondiciones
}
