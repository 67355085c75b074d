import {addressBook} from '@/platform/phone/contacts'
import {agenda} from './Agenda'
import {isAcceptedPhoneNumber, normalisePhoneNumbers} from './contactNumbers'
import {keepTypedContact} from './contactsDb'

type TypedContact = {
  name: string
  /** A phone number, or the RUT of a recipient without one. */
  key: string
  mail: string
}

/** Adds the recipient of a transfer to the contacts, and to the phone's address book if there is a number. */
export async function keepTransferContact({name, key, mail}: TypedContact): Promise<void> {
  if (!isAcceptedPhoneNumber(key)) {
    await keepTypedContact(name, key)
    return agenda().load()
  }
  const isKnown = (await addressBook.read()).some(({phones}) => normalisePhoneNumbers(phones).includes(key))
  if (!isKnown) await addressBook.add({name, phone: `+${key}`, mail})
}
