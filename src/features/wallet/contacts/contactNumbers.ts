import type {PhoneContact} from '@/platform/phone/phoneContacts'

/** The country code and the number, without anything else: 56911111111. */
export const isAcceptedPhoneNumber = (text: string) => /^[1-9]\d{10}$/.test(text)

/** The numbers that the wallet can know, each once. */
export function normalisePhoneNumbers(phones: string[]): string[] {
  const accepted = phones.flatMap(typed => {
    const phone = typed.replace(/\s/g, '')
    const digits = phone.length === 12 ? phone.slice(1) : phone
    return isAcceptedPhoneNumber(digits) ? digits : []
  })
  return [...new Set(accepted)]
}

/** Address books call what their owner never wants to see "span". */
export const isImportableContact = ({name, phones}: PhoneContact) => name.toLowerCase() !== 'span' && phones.length > 0
