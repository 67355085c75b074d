import type {ContactsPermission, NewPhoneContact, PhoneContact} from './phoneContacts'
import {preferences} from '../preferences'
import {sampleContacts} from './sampleContacts'

export type {ContactsPermission, NewPhoneContact, PhoneContact}

/* Browsers have no address book: sample contacts replace it. */

const key = 'standInContacts'

const added = async (): Promise<PhoneContact[]> => JSON.parse((await preferences.read(key)) ?? '[]') as PhoneContact[]

export const addressBook = {
  permission: async (): Promise<ContactsPermission> => 'granted',
  request: async (): Promise<ContactsPermission> => 'granted',

  read: async (): Promise<PhoneContact[]> => [
    ...sampleContacts.map(([name, ...phones]) => ({id: name, name, phones})),
    ...(await added()),
  ],

  async add({name, phone}: NewPhoneContact): Promise<void> {
    const contacts = await added()
    await preferences.write(key, JSON.stringify([...contacts, {id: `${contacts.length}`, name, phones: [phone]}]))
  },
}
