import {leaveDatabase, openDatabase} from '@/platform/storage/database'
import type {PhoneContact} from '@/platform/phone/phoneContacts'
import {selfRepairingFile} from '@/platform/storage/selfRepairingFile'
import {isImportableContact, normalisePhoneNumbers} from './contactNumbers'
import {contactsFile} from './contactsFile'

/* The table has a row for each number of the phone's address book, with its state in the wallet. */

const creation = `
CREATE TABLE IF NOT EXISTS contacts(
  contact_id CHAR (100) NOT NULL,
  phone CHAR (40) NOT NULL,
  name CHAR (100) NOT NULL,
  insert_hash CHAR (100) NOT NULL,
  has_wallet INTEGER DEFAULT 0,
  date_created INTEGER DEFAULT 0,
  date_updated INTEGER DEFAULT 0,
  sync_status INTEGER DEFAULT 0,
  local_cc_status INTEGER DEFAULT 0,
  central_cc_status INTEGER DEFAULT 0,
  is_favorite INTEGER DEFAULT 0,
  can_delete INTEGER DEFAULT 1,
  avatar TEXT,
  PRIMARY KEY (contact_id, phone));
CREATE INDEX IF NOT EXISTS idx_pk_phone ON contacts(phone);
CREATE INDEX IF NOT EXISTS idx_pk_sync_status ON contacts(sync_status);
CREATE INDEX IF NOT EXISTS idx_pk_date_updated ON contacts(date_updated);
CREATE INDEX IF NOT EXISTS idx_pk_insert_hash ON contacts(insert_hash);
CREATE INDEX IF NOT EXISTS idx_pk_name ON contacts(name);`

const reach = selfRepairingFile({
  open: () => openDatabase(contactsFile),
  async prepare(file) {
    await file.run(creation)
    const columns = await file.all('SELECT name FROM pragma_table_info(?)', ['contacts'])
    if (!columns.some(([name]) => name === 'can_delete'))
      await file.run('ALTER TABLE contacts ADD can_delete INTEGER DEFAULT 1')
  },
})

const ask = (text: string, ...values: unknown[]) => reach(file => file.all(text, values))
const run = (text: string, ...values: unknown[]) => reach(file => file.run(text, values))

const secondsNow = () => Math.floor(Date.now() / 1000)

/** A contact on the wallet's pages. */
export type AgendaContact = {
  name: string
  /** 56911111111 */
  phone: string
  hasWallet: boolean
  /** The user has stored a bank account of the contact. */
  hasBankAccount: boolean
}

/**
 * Returns each name and number once, because address books often repeat them. All entries of a number have the same
 * state: the wallet may not have reported it for a new one yet.
 */
export async function readAgendaContacts(): Promise<AgendaContact[]> {
  const rows = await ask(
    `SELECT DISTINCT name, phone, max(has_wallet) OVER number, max(local_cc_status) OVER number FROM contacts
    WHERE lower(name) != 'spam' AND name IS NOT NULL AND name != ''
    WINDOW number AS (PARTITION BY phone) ORDER BY name, phone`,
  )
  return rows.map(([name, phone, hasWallet, bankAccounts]) => ({
    name: String(name),
    phone: String(phone),
    hasWallet: hasWallet === 1,
    hasBankAccount: Number(bankAccounts ?? 0) >= 1,
  }))
}

/**
 * Stores the contacts of the phone's address book. New numbers and numbers with another name are marked for sending to
 * the wallet. Numbers that have left the address book are deleted, unless the user has typed them in this app.
 */
export async function keepPhoneContacts(contacts: PhoneContact[]): Promise<void> {
  // An empty address book usually means that it could not be read.
  if (!contacts.length) return
  const stamp = newStamp()
  const now = secondsNow()
  const rows = contacts
    .filter(isImportableContact)
    .flatMap(({id, name, phones}) => normalisePhoneNumbers(phones).map(phone => [id, phone, name]))
  // One statement for all contacts, because single ones take seconds for a large address book.
  await run(
    `INSERT INTO contacts(contact_id, phone, name, insert_hash, date_updated, date_created)
    SELECT value ->> 0, value ->> 1, value ->> 2, ?, ?, ? FROM json_each(?) WHERE true
    ON CONFLICT (contact_id, phone) DO UPDATE SET
      insert_hash = excluded.insert_hash,
      sync_status = iif(name = excluded.name, sync_status, 0),
      date_updated = iif(name = excluded.name, date_updated, excluded.date_updated),
      name = excluded.name`,
    stamp,
    now,
    now,
    JSON.stringify(rows),
  )
  await run('DELETE FROM contacts WHERE insert_hash != ? AND can_delete = 1', stamp)
}

/** Identifies one reading of the address book, so that numbers of earlier readings can be deleted. */
const newStamp = () => `${Date.now().toString(36)}-${Math.random().toString(36).slice(2)}`

export type UnsentContact = {id: string; phone: string; name: string; createdAt: number; updatedAt: number}

/** Returns the oldest contacts that were not sent to the wallet yet. */
export async function readUnsentContacts(): Promise<UnsentContact[]> {
  const rows = await ask(
    `SELECT contact_id, phone, name, date_created, date_updated FROM contacts
    WHERE sync_status = 0 ORDER BY rowid ASC LIMIT 200`,
  )
  return rows.map(([id, phone, name, createdAt, updatedAt]) => ({
    id: String(id),
    phone: String(phone),
    name: String(name),
    createdAt: Number(createdAt),
    updatedAt: Number(updatedAt),
  }))
}

export const markContactsSent = (contacts: UnsentContact[]) =>
  run(
    `UPDATE contacts SET sync_status = 1 WHERE (contact_id, phone) IN
    (SELECT value ->> 0, value ->> 1 FROM json_each(?))`,
    JSON.stringify(contacts.map(({id, phone}) => [id, phone])),
  )

export const resetSyncStatus = () => run('UPDATE contacts SET sync_status = 0')

/** The state of a number in the wallet. Missing keys keep their stored value. */
export type WalletState = {phone: string; hasWallet: number; localAccounts?: number; centralAccounts?: number}

export const updateWalletStates = (states: WalletState[]) =>
  run(
    `UPDATE contacts SET sync_status = 1, date_updated = ?, has_wallet = told.wallet,
      local_cc_status = ifnull(told.local, local_cc_status),
      central_cc_status = ifnull(told.central, central_cc_status)
    FROM (SELECT value ->> 0 AS phone, value ->> 1 AS wallet, value ->> 2 AS local, value ->> 3 AS central
      FROM json_each(?)) AS told
    WHERE contacts.phone = told.phone`,
    secondsNow(),
    JSON.stringify(
      states.map(({phone, ...state}) => [phone, state.hasWallet, state.localAccounts, state.centralAccounts]),
    ),
  )

/** Stores a recipient who is not in the address book, under their RUT if there is no number. */
export async function keepTypedContact(name: string, key: string): Promise<void> {
  const [known] = await ask('SELECT contact_id FROM contacts WHERE phone = ? LIMIT 1', key)
  if (known) return run('UPDATE contacts SET name = ? WHERE contact_id = ?', name, known[0])
  const now = secondsNow()
  return run(
    `INSERT INTO contacts(contact_id, phone, name, insert_hash, date_updated, date_created, local_cc_status, can_delete)
    VALUES (?, ?, ?, ?, ?, ?, 0, 0)`,
    String(now),
    key,
    name,
    newStamp(),
    now,
    now,
  )
}

export async function deleteContacts() {
  await run('DELETE FROM contacts')
  await leaveDatabase(contactsFile)
}
