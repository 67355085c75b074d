import type {ContactsPermission, NewPhoneContact, PhoneContact} from './phoneContacts'
import {preferences} from '../preferences'

export type {ContactsPermission, NewPhoneContact, PhoneContact}

/* Browsers have no address book: this one stands in for it, with the people whom the local back end knows. */

const known: [name: string, ...phones: string[]][] = [
  ['Álvaro Núñez', '+56 9 6111 2201'],
  ['Amanda Ossandón', '+56 9 6111 2202'],
  ['Andrés Fuentes', '+56 9 6111 2203'],
  ['Ana Soto', '+56 9 1111 1111'],
  ['Benjamín Araya', '56961112204'],
  ['Bruno Rojas', '+56 9 2222 2222'],
  ['Camila Reyes', '+56 9 6111 2205'],
  ['Carla Muñoz', '+56 9 3333 3333', '56933333333'],
  ['Diego Pérez', '+56 9 4444 4444'],
  ['Dra. Paredes', '+56 9 6111 2206'],
  ['Emilia Contreras', '+56 9 6111 2207'],
  ['Gabriel Sepúlveda', '+56 9 6111 2208'],
  ['Gasfíter', '(56) 2 2345 6789', '+56 9 6111 2209'],
  ['Ignacia Vidal', '+56 9 6111 2210'],
  ['José Tapia', '+56 9 6111 2211'],
  ['Josefa Lagos', '+56 9 7777 1001'],
  ['Mamá', '+56 9 6111 2212'],
  ['Martín Cáceres', '+56 9 7777 1002'],
  ['Panadería', '22 345 67 89'],
  ['Rocío Morales', '+56 9 6111 2213'],
  ['Sebastián Olivares', '+56 9 6111 2214'],
  ['Tomás Herrera', '+56 9 7777 1003'],
  ['Valentina Ríos', '+56 9 7777 1004'],
]

const key = 'standInContacts'

const added = async (): Promise<PhoneContact[]> => JSON.parse((await preferences.read(key)) ?? '[]') as PhoneContact[]

export const addressBook = {
  permission: async (): Promise<ContactsPermission> => 'granted',
  request: async (): Promise<ContactsPermission> => 'granted',

  read: async (): Promise<PhoneContact[]> => [
    ...known.map(([name, ...phones]) => ({id: name, name, phones})),
    ...(await added()),
  ],

  async add({name, phone}: NewPhoneContact): Promise<void> {
    const contacts = await added()
    await preferences.write(key, JSON.stringify([...contacts, {id: `${contacts.length}`, name, phones: [phone]}]))
  },
}
