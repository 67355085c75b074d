/*
 * Converts between the contacts and permissions of `expo-contacts` and the app's own types. Both
 * permission calls share one mapping to three states. Reading and adding don't ask for permission
 * themselves, so callers need to request it first.
 */
import {Contact, ContactField, getPermissionsAsync, requestPermissionsAsync} from 'expo-contacts'
import type {ContactsPermission, NewPhoneContact, PhoneContact} from './phoneContacts'

export type {ContactsPermission, NewPhoneContact, PhoneContact}

type Permission = Awaited<ReturnType<typeof getPermissionsAsync>>

function permissionOf({granted, canAskAgain}: Permission): ContactsPermission {
  if (granted) return 'granted'
  // Once the system no longer allows a prompt, another `request` can't change the answer.
  return canAskAgain ? 'denied' : 'permanentlyDenied'
}

/** The phone's address book. */
export const addressBook = {
  /** Returns the permission without a prompt. */
  permission: (): Promise<ContactsPermission> => getPermissionsAsync().then(permissionOf),
  request: (): Promise<ContactsPermission> => requestPermissionsAsync().then(permissionOf),

  async read(): Promise<PhoneContact[]> {
    const contacts = await Contact.getAllDetails([ContactField.FULL_NAME, ContactField.PHONES])
    // A contact without a name gets an empty one, and missing numbers are dropped, so `phones` may
    // be empty.
    return contacts.map(({id, fullName, phones}) => ({
      id,
      name: fullName ?? '',
      phones: phones.flatMap(({number}) => number ?? []),
    }))
  },

  async add({name, phone, mail}: NewPhoneContact): Promise<void> {
    // Without a `mail`, or with an empty one, `emails` is left out.
    await Contact.create({
      givenName: name,
      phones: [{label: 'mobile', number: phone}],
      ...(mail && {emails: [{label: 'home', address: mail}]}),
    })
  },
}
