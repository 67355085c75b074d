import {addressBook} from '@/platform/phone/contacts'
import {agenda} from './Agenda'
import {isAcceptedPhoneNumber, normalisePhoneNumbers} from './contactNumbers'
import {keepTypedContact} from './contactsDb'

type TypedContact = {
  name: string
  /** A phone number, or the RUT of somebody whose number nobody knows. */
  key: string
  mail: string
}

/** Somebody to whom the person has sent money will be among their contacts: on the phone when there is a number. */
export async function keepTransferContact({name, key, mail}: TypedContact): Promise<void> {
  if (!isAcceptedPhoneNumber(key)) {
    await keepTypedContact(name, key)
    return agenda().load()
  }
  const isKnown = (await addressBook.read()).some(({phones}) => normalisePhoneNumbers(phones).includes(key))
  if (!isKnown) await addressBook.add({name, phone: `+${key}`, mail})
}
