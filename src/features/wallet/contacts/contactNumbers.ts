import type {PhoneContact} from '@/platform/phone/phoneContacts'
import {wholePhone} from '@/values/phones'

/** Matches a number with its country code and without separators, such as 56911111111. */
export const isAcceptedPhoneNumber = (text: string) => /^[1-9]\d{10}$/.test(text)

/** Returns the numbers that the wallet accepts, each once. Adds the country code that Chilean numbers often lack. */
export function normalisePhoneNumbers(phones: string[]): string[] {
  const accepted = phones.flatMap(typed => {
    const phone = wholePhone(typed) || typed.replace(/[\s+]/g, '')
    return isAcceptedPhoneNumber(phone) ? phone : []
  })
  return [...new Set(accepted)]
}

/** Leaves out contacts without a number, and those that address books name "span" to hide them. */
export const isImportableContact = ({name, phones}: PhoneContact) => name.toLowerCase() !== 'span' && phones.length > 0
