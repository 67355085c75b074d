import {poll, type Poll} from '@/network/poll'
import {walletGatewayRequest} from '@/network/wallet'
import {addressBook} from '@/platform/phone/contacts'
import {log} from '@/platform/log'
import {preferences} from '@/platform/preferences'
import {perUser, rememberPerson} from '@/session/perUser'
import {isWalletSessionStored} from '@/session/keys/walletSession'
import {anything, list, optional, record, text, whole, type Read} from '@/values/records'
import {agenda} from './Agenda'
import {
  keepPhoneContacts,
  markContactsSent,
  readUnsentContacts,
  resetSyncStatus,
  updateWalletStates,
  type UnsentContact,
} from './contactsDb'

const contactsLastSyncCode = 'contactsLastSyncCode'
/** Milliseconds before the next attempt. Until one succeeds, contacts with a wallet are shown as if they had none. */
const retryMs = 10_000

const readAnswer = record({statusCode: optional(text), errorMessage: anything, data: anything})

const readState = record({
  contactoTelefono: text,
  estadoBilletera: whole,
  estadoCcLocal: optional(whole),
  estadoCcCentral: optional(whole),
})

const readNews = record({
  /** With "0" the wallet requests all contacts again. */
  codigoAnterior: optional(text),
  contactos: list(readState),
})

/** Copies the phone's address book, and asks the wallet which of the numbers have a wallet. */
export class ContactsSync {
  private loop: Poll | undefined
  private pass: Promise<boolean> | undefined

  /** Synchronises at once. Called on each visit of the wallet and its contacts; only a failure is tried again. */
  start() {
    this.loop?.stop()
    agenda().clearFailure()
    this.loop = poll(this.turn, {every: retryMs, times: 4})
  }

  dispose() {
    this.loop?.stop()
  }

  private turn = async (isStopped: () => boolean) => {
    if (!(await isWalletSessionStored())) return 'done'
    // The running synchronisation may have read the address book before the user added somebody.
    while (this.pass) await this.pass
    if (isStopped()) return 'done'
    this.pass = this.synchronise().finally(() => (this.pass = undefined))
    return (await this.pass) ? 'done' : 'again'
  }

  /** Returns whether the wallet has received all contacts. */
  private async synchronise(): Promise<boolean> {
    const isSamePerson = rememberPerson()
    try {
      const isAllowed = (await addressBook.permission()) === 'granted'
      if (isAllowed) await keepPhoneContacts(await addressBook.read())
      else log.debug('[runContactsSyncLoop] no permission')
      await agenda().load({isFilled: true})
      return !isAllowed || (await sendContacts(isSamePerson).catch(giveUp))
    } catch (error) {
      if (isSamePerson()) agenda().fail(error)
      return false
    }
  }
}

function giveUp(error: unknown): false {
  log.debug('Error - sendContacts - exception: ', error)
  return false
}

export const contactsSync = perUser(() => new ContactsSync())

/** Sends new and changed contacts. The wallet responds with the states that have changed. */
async function sendContacts(isSamePerson: () => boolean): Promise<boolean> {
  let isWhole = false
  for (let batch = await readUnsentContacts(), count = 0; count === 0 || batch.length; count++) {
    const {isTaken, news} = await tellWallet(batch)
    if (!isTaken || !isSamePerson()) return false
    // Marked before the response is read, because an unreadable one would otherwise lead to the same request again and
    // again.
    await markContactsSent(batch)
    const {codigoAnterior, contactos} = readNews(news)
    await updateWalletStates(contactos.map(stateOf))
    if (isSamePerson()) await agenda().load()
    if (codigoAnterior === '0' && !isWhole) {
      isWhole = true
      await resetSyncStatus()
    }
    if (codigoAnterior !== undefined) await preferences.write(contactsLastSyncCode, codigoAnterior)
    batch = await readUnsentContacts()
  }
  return true
}

const stateOf = ({contactoTelefono, estadoBilletera, estadoCcLocal, estadoCcCentral}: Read<typeof readState>) => ({
  phone: contactoTelefono,
  hasWallet: estadoBilletera,
  localAccounts: estadoCcLocal,
  centralAccounts: estadoCcCentral,
})

async function tellWallet(batch: UnsentContact[]) {
  const message = {
    codigoAnterior: (await preferences.read(contactsLastSyncCode)) ?? '0',
    contactos: batch.map(({phone, name, createdAt, updatedAt}) => ({
      contactoTelefono: phone,
      nombre: name,
      fechaCreacion: createdAt,
      fechaUpdate: updatedAt,
    })),
  }
  const options = {timeout: 15, showLoading: false}
  const {hasError, jsonResponse} = await walletGatewayRequest(message, 'gateway_contactos_crear', options)
  if (hasError) return {isTaken: false}
  const {statusCode, errorMessage, data} = readAnswer(jsonResponse.data)
  if (statusCode !== '200') log.debug('Error - enviarContactos - statusCode - ', errorMessage)
  return {isTaken: statusCode === '200', news: data}
}
