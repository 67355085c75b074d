export type ContactsPermission = 'granted' | 'denied' | 'permanentlyDenied'

/** Somebody in the phone's address book, with their numbers as they were typed. */
export type PhoneContact = {id: string; name: string; phones: string[]}

export type NewPhoneContact = {name: string; phone: string; mail?: string}
