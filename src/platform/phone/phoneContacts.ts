export type ContactsPermission = 'granted' | 'denied' | 'permanentlyDenied'

/** A contact of the phone's address book. Numbers are as the user typed them. */
export type PhoneContact = {id: string; name: string; phones: string[]}

export type NewPhoneContact = {name: string; phone: string; mail?: string}
