import type {PhoneContact} from '@/platform/phone/phoneContacts'
import {wholePhone} from '@/values/phones'

/** The country code and the number, without anything else: 56911111111. */
export const isAcceptedPhoneNumber = (text: string) => /^[1-9]\d{10}$/.test(text)

/** The numbers that the wallet can know, each once. Many people keep those of Chile without the country's code. */
export function normalisePhoneNumbers(phones: string[]): string[] {
  const accepted = phones.flatMap(typed => {
    const phone = wholePhone(typed) || typed.replace(/[\s+]/g, '')
    return isAcceptedPhoneNumber(phone) ? phone : []
  })
  return [...new Set(accepted)]
}

/** Address books call what their owner never wants to see "span". */
export const isImportableContact = ({name, phones}: PhoneContact) => name.toLowerCase() !== 'span' && phones.length > 0
