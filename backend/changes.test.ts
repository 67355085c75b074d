import {afterAll, afterEach, beforeAll, beforeEach, expect, test, vi} from 'vitest'
import {showAlert, showMessage} from '@/design/dialogs'
import {OrvelToastController} from '@/design/toast'
import {credentials} from '@/network/credentials'
import {resultOf, type Answer} from '@/network/operation'
import {requestWalletSession} from '@/network/wallet'
import * as envelope from '@/network/wallet/envelope'
import {userDataState} from '@/session/appState'
import {fetchSessionState, readSessionGrant, saveWalletSession} from '@/session/keys/walletSession'
import {dropUser} from '@/session/perUser'
import {fetchUserRecord} from '@/session/userRecord'
import {linkedDevices} from '@/features/account/devices/LinkedDevicesState'
import {sendProfile} from '@/features/account/profile/profileApi'
import {acceptPendingTerms} from '@/features/account/terms/termsApi'
import {bills} from '@/features/bills/BillsStore'
import {deleteAccount, keepAccounts, renameAccount} from '@/features/bills/billChanges'
import {consultDebtByRut} from '@/features/bills/billsApi'
import {UserAccount} from '@/features/bills/UserAccount'
import {setCarbonCompensation} from '@/features/carbon/carbonApi'
import {changeShipment, stopFollowing} from '@/features/courier/tracking/trackingChanges'
import {tracking} from '@/features/courier/tracking/TrackingStore'
import {nameHome, registerHome} from '@/features/home-energy/homeChanges'
import {updateLoyaltyProgramme} from '@/features/loyalty/programme/programmeApi'
import {
  acceptAlliance,
  changeParkingPaymentMethod,
  deleteCar,
  permitMall,
  registerCar,
  registerParkingUser,
  renameCar,
} from '@/features/parking/parkingChanges'
import {deletePaymentMethod, setFavouritePaymentMethod} from '@/features/payments/methods/paymentMethodChanges'
import {acceptTerms, removeRecipient} from '@/features/remittances/remittanceChanges'
import {getAwareness} from '@/features/remittances/remittancesApi'
import {remittances} from '@/features/remittances/RemittancesStore'
import {changeAutoTopUp, deleteCard, registerZezCard, renameCard} from '@/features/transit-card/zezChanges'
import {changeBankAccount} from '@/features/wallet/bankAccounts/changeBankAccount'
import {sendCardState} from '@/features/wallet/cards/cardsApi'
import {findLiveCard} from '@/features/wallet/cards/ownCards'
import {acceptUpdatedTerms} from '@/features/wallet/terms/TermsAcceptance'
import {ContactAccounts} from '@/features/wallet/transfers/ContactAccounts'
import {wallet} from '@/features/wallet/WalletStore'
import {startBackend} from './main'
import {Phone} from './test/client'

/*
 * Gives real changes of the app unexpected responses. The local back end carries each change out, or never receives it, and
 * only the response is replaced. What the user is promised:
 *
 * - A change that was made is never reported as refused, and one that was not made never as done.
 * - The back end's reason reaches the user.
 * - Every wait ends.
 */

vi.mock('@/features/transit-card/ZezErrorPage', () => ({}))
vi.mock('@/features/remittances/MessagePage', () => ({}))
vi.mock('@/features/courier/scanners', () => ({}))
vi.mock('@/features/pin', () => ({getSavedPinOrRequest: async () => ({pinStatus: 'valid', pin: '271828'})}))
vi.mock('@/design/toast', () => ({OrvelToastController: {show: vi.fn(), showClosable: vi.fn()}}))
vi.mock('@/network/wallet/envelope', {spy: true})

/** `later`: the page shows the result once the back end does. */
type Result = Answer<unknown> | boolean | 'later' | 'waits for ever'

type Change = {
  /** The operation, or the end of the path, that changes the data. */
  call: string
  act: () => Promise<Result>
  /** What the app knows by then. */
  prepare?: () => Promise<unknown>
  who?: keyof typeof people
  /** No request shows the change: the first response is all that anybody knows. */
  isBlind?: boolean
  /** HTTP 200 is a success, whatever the body holds. */
  isDoneBy200?: boolean
}

const people = {ana: 56911111111, bruno: 56922222222, carla: 56933333333, diego: 56944444444}
const byCard = {idFormaPago: 'tarjeta-bruno-1', tipoFormaPago: 'ONECLICK'}
const terms = Array.from({length: 3}, () => ({version: 1, tipo: 'TyC'}))
const parcel = () => tracking().shipments.value![0]!
const bankAccounts = new ContactAccounts()
const own = String(people.ana)
const bankAccount = () => bankAccounts.accounts.value![0]!
const cardOf = () => ({tarjetaId: findLiveCard('D')!.tarjetaId, cuentaId: wallet().personalAccount!.cuentaId})
const bruno = (act: Change['act'], call: string, prepare?: Change['prepare']): Change => ({
  who: 'bruno',
  call,
  act,
  prepare,
})
const addTransitCard = () => registerZezCard('77001122', 'Bruno', true)
const openWallet = () => wallet().refresh()
const findBills = async () => resultOf(await consultDebtByRut('156428175', 1))!.map(found => new UserAccount(found))
let foundBills: UserAccount[] = []

const changes: Record<string, Change> = {
  profile: {call: 'usuario', act: () => sendProfile({nombre: 'Anita', apellido: 'Soto'})},
  terms: {who: 'carla', call: 'parametros', act: () => acceptPendingTerms(userDataState.legalTerms)},
  'a browser that is signed out': {
    call: 'telefonotokenrevoke',
    act: () => linkedDevices().revoke('session', 'sesion-1'),
  },
  'the carbon programme': {call: 'estadohuellacarbono', act: () => setCarbonCompensation(0)},
  'the loyalty programme': {call: 'fidelidadmodifica', act: () => updateLoyaltyProgramme(0)},
  'the favourite card': {
    call: 'formadepagofavorita',
    act: () => setFavouritePaymentMethod({code: 'tarjeta-ana-2', kind: 'oneclick'}),
  },
  'a deleted card': {
    call: 'formadepagoeliminar',
    act: () => deletePaymentMethod({code: 'tarjeta-ana-2', kind: 'oneclick'}),
  },
  'a new transit card': bruno(addTransitCard, 'tarjetas_crear_post'),
  'a renamed transit card': bruno(() => renameCard('77001122', 'Trabajo'), 'tarjetas_modificar_post', addTransitCard),
  'automatic top-ups': bruno(
    () => changeAutoTopUp('77001122', 5000, byCard),
    'tarjetas_altmodificar_post',
    addTransitCard,
  ),
  'a deleted transit card': bruno(() => deleteCard('77001122'), 'tarjetas_eliminar_post', addTransitCard),
  'kept bill accounts': {
    call: 'cuentas_inscribir_post',
    prepare: async () => (foundBills = await findBills()),
    act: () => keepAccounts(foundBills),
  },
  'a renamed bill account': {
    call: 'cuentas_editar_post',
    prepare: () => bills().refreshAccounts(),
    act: () => renameAccount(bills().accounts![0]!.userAccountId, 'Casa'),
  },
  'a deleted bill account': {
    call: 'cuentas_eliminar_post',
    prepare: () => bills().refreshAccounts(),
    act: () => deleteAccount(bills().accounts![0]!.userAccountId),
  },
  'a new customer of parking': {
    who: 'diego',
    call: 'parking_usuario_post',
    act: () => registerParkingUser({TyC: terms, PoliticaPrivacidad: []}),
  },
  'the card that pays parking': {
    call: 'parking_usuariometodopago_patch',
    act: () => changeParkingPaymentMethod({idFormaPago: 'tarjeta-ana-2', tipo_forma_pago: ''}),
  },
  'a parking partner': {call: 'parking_usuario_patch', act: () => acceptAlliance('Mall Curicó')},
  'a new car': {call: 'parking_patente_post', act: () => registerCar('ABCD12', 'El nuevo')},
  'a renamed car': {call: 'parking_patente_post', act: () => renameCar('KLBC42', 'El rojo')},
  'a car that a mall no longer lets in': {
    call: 'parking_patente_post',
    act: () => permitMall('KLBC42', 'pasco', false),
  },
  'a deleted car': {call: 'parking_patente_delete', act: () => deleteCar('KLBC42')},
  'terms of transfers abroad': {
    who: 'bruno',
    call: 'remesas_ingreso_post',
    act: async () => acceptTerms(resultOf(await getAwareness())!.terms),
  },
  'a deleted recipient abroad': {
    call: 'remesas_destinatarios_eliminar',
    prepare: () => remittances().savedRecipients.load(),
    act: () => removeRecipient(remittances().recipients[0]!),
  },
  'a parcel under another name': {
    call: 'tracking_actualizarorden_put',
    prepare: () => tracking().shipments.load(),
    act: () => changeShipment(parcel(), {alias: 'Regalo'}),
  },
  'a parcel that is no longer followed': {
    call: 'tracking_actualizarorden_put',
    prepare: () => tracking().shipments.load(),
    act: () => stopFollowing(parcel()),
  },
  'a new home': bruno(() => registerHome('F10000002'), 'execute'),
  'a named home': {
    ...bruno(
      () => nameHome('hogar-F10000002', 'Casa de playa'),
      'hogar-F10000002',
      () => registerHome('F10000002'),
    ),
    isDoneBy200: true,
  },
  'a kept bank account': {
    call: 'gateway_cuentabancaria_post',
    prepare: () => bankAccounts.load(own),
    act: () =>
      changeBankAccount('agregarCuenta', {
        phone: own,
        list: bankAccounts,
        account: {...bankAccount(), numeroCuenta: '987654'},
      }),
  },
  'a deleted bank account': {
    call: 'gateway_cuentabancaria_post',
    prepare: () => bankAccounts.load(own),
    act: () => changeBankAccount('borrarCuenta', {phone: own, list: bankAccounts, account: bankAccount()}),
  },
  'a blocked card of the wallet': {
    call: 'gateway_tarjetas_modificar',
    prepare: openWallet,
    act: async () => {
      const answer = await sendCardState(cardOf(), 'BLOQUEADA')
      return answer.kind === 'answer' && answer.data === 'undecided' ? 'later' : answer
    },
  },
  'terms of the wallet': {
    call: 'cuentas_terminoscondiciones_post',
    prepare: async () => {
      await phones.ana!.local('wallet', {phone: people.ana, terms: 'blocking'})
      return openWallet()
    },
    act: acceptUpdatedTerms,
  },
}

const reason = 'No podemos hacerlo ahora'
const repeated = 'Ya existe'
type Reply = {status?: number; code?: string; text?: string} | 'lost'

const unclear: Record<string, Reply> = {
  'no response': 'lost',
  '{}': {},
  'HTTP 500 with words': {status: 500, text: reason},
  'code 202 with words': {code: '202', text: reason},
}
const refusals: Record<string, Reply> = {
  'HTTP 404': {status: 404},
  'HTTP 429 with words': {status: 429, text: reason},
  'code 409 with words': {code: '409', text: reason},
  'code 500 with words': {code: '500', text: reason},
}

let backend: Awaited<ReturnType<typeof startBackend>>
const phones: Partial<Record<keyof typeof people, Phone>> = {}
const realFetch = fetch
let requests = 0
/** The wallet's operation that was sealed last. */
let sealed = ''
/** Takes the place of the wallet's next response. */
let insideWallet: object | undefined

/** Waits until the app has done something, and lets time pass quickly while it waits for nothing but time. */
async function run<T>(act: () => Promise<T>): Promise<T | 'waits for ever'> {
  let end: {value: T} | undefined
  let error: unknown
  act().then(
    value => (end = {value}),
    (thrown: unknown) => (error = thrown),
  )
  const limit = Date.now() + 90_000
  while (!end && !error && Date.now() < limit) {
    await new Promise(resolve => setImmediate(resolve))
    if (!requests) await vi.advanceTimersByTimeAsync(100)
  }
  if (error) throw error as Error
  return end ? end.value : 'waits for ever'
}

function bodyOf(
  {status, code = status ? String(status) : undefined, text}: Exclude<Reply, 'lost'>,
  isChannel: boolean,
) {
  const said = {userMessage: text, user_message: text}
  return isChannel && !status && code
    ? {statusCode: '200', data: {status_code: code, ...said}}
    : {statusCode: code, ...said}
}

/** Stands between the app and the back end. `meet` may replace the response to a call, and keep the call from arriving. */
function connect(meet: (call: string) => {reply?: Reply; arrives: boolean} = () => ({arrives: true})) {
  vi.stubGlobal('fetch', async (address: string, init: RequestInit) => {
    if (address.startsWith(backend.url)) return realFetch(address, init)
    const body = typeof init.body === 'string' ? (JSON.parse(init.body) as {tipoTransaccion?: string}) : {}
    const path = new URL(address).pathname.split('/').pop()!
    const isWallet = path === 'billeteragatewayinput'
    const {reply, arrives} = meet(isWallet ? sealed : (body.tipoTransaccion ?? path))
    requests++
    try {
      const response = arrives && (await realFetch(address.replace('http://localhost', backend.url), init))
      const text = response && (await response.text())
      if (!reply) return new Response(text || null, {status: (response as Response).status})
      if (reply === 'lost') throw new TypeError('Failed to fetch')
      if (isWallet && reply.code) {
        insideWallet = {data: {statusCode: reply.code, userMessage: reply.text}}
        return Response.json({statusCode: '200', data: {statusCode: '200', data: {}}})
      }
      return Response.json(bodyOf(reply, !!body.tipoTransaccion && path !== 'oneinput'), {status: reply.status})
    } finally {
      requests--
    }
  })
}

const told = () =>
  JSON.stringify(
    [showAlert, showMessage, OrvelToastController.show, OrvelToastController.showClosable].map(
      show => vi.mocked(show).mock.calls,
    ),
  )

/** What a change that talks to the user itself has told. */
function kindOf(result: Exclude<Result, object>, texts: string) {
  if (typeof result === 'string') return result
  return result ? 'answer' : texts.includes('No pudimos saber') ? 'lost' : 'refused'
}

/** Returns the broken promises. */
async function play(
  {call, act, prepare, who = 'ana'}: Change,
  reply: Reply | undefined,
  isMade: boolean,
): Promise<string[]> {
  connect()
  await phones[who]!.local('reset', {keepSessions: true})
  dropUser()
  Object.assign(credentials, {accessToken: phones[who]!.token, secret: phones[who]!.secret})
  await run(fetchUserRecord)
  await run(async () => prepare?.())
  vi.clearAllMocks()

  let sent = 0
  connect(asked => {
    if (asked !== call || !reply) return {arrives: true}
    const isFirst = sent++ === 0
    // Had it been made, it would exist by now.
    return {reply: isFirst || !isMade ? reply : {code: '409', text: repeated}, arrives: isFirst && isMade}
  })
  const result = await run(act)
  const texts = JSON.stringify(result ?? '') + told()
  const kind = typeof result === 'object' ? result.kind : kindOf(result, texts)
  if (!reply) return kind === 'answer' ? [] : [`does not work: ${texts}`]
  const hasReason = reply !== 'lost' && !!reply.text
  const promises: [string, boolean][] = [
    ['was made, and is told as refused', isMade && kind === 'refused'],
    ['was not made, and is told as done', !isMade && kind === 'answer'],
    [
      'the reason is not told',
      hasReason && /lost|refused/.test(kind) && !texts.includes(reason) && !texts.includes(repeated),
    ],
    ['waits for ever', kind === 'waits for ever'],
    ['was never sent', !sent],
  ]
  return promises.filter(([, isBroken]) => isBroken).map(([promise]) => promise)
}

beforeAll(async () => {
  backend = await startBackend({port: 0})
  for (const [name, phone] of Object.entries(people)) {
    phones[name as keyof typeof people] = await new Phone(backend.url).signIn({phone})
  }
  const {buildEncryptedEnvelope, checkGatewayResponse: open} =
    await vi.importActual<typeof envelope>('@/network/wallet/envelope')
  vi.mocked(envelope.buildEncryptedEnvelope).mockImplementation((context, body, ...rest) => {
    sealed = String(body.transaccionTipo)
    return buildEncryptedEnvelope(context, body, ...rest)
  })
  vi.mocked(envelope.checkGatewayResponse).mockImplementation((...response) => {
    const answer = insideWallet
    insideWallet = undefined
    return (answer ?? open(...response)) as ReturnType<typeof open>
  })
  // Ana's wallet is open on this phone.
  connect()
  const {token, secret} = phones.ana!
  Object.assign(credentials, {accessToken: token, secret})
  const {jsonResponse} = await requestWalletSession('authenticate', {sessionPin: '271828'})
  const grant = readSessionGrant(jsonResponse)
  await fetchSessionState(grant, '271828')
  await phones.ana!.hurry(5)
  await fetchSessionState(grant, '271828')
  await saveWalletSession(grant.token, grant.secret)
})
beforeEach(() => void vi.useFakeTimers({toFake: ['setTimeout', 'clearTimeout', 'Date'], now: Date.now()}))
afterEach(() => void vi.useRealTimers())
afterAll(async () => {
  dropUser()
  Object.assign(credentials, {accessToken: '', secret: ''})
  await backend.close()
})

test.each(Object.entries(changes))('%s', async (_, change) => {
  expect(await play(change, undefined, true)).toEqual([])
  const broken: string[] = []
  for (const [name, reply] of Object.entries({...unclear, ...refusals})) {
    for (const isMade of [true, false]) {
      if (isMade ? change.isBlind && name in refusals : change.isDoneBy200 && name === '{}') continue
      const promises = await play(change, reply, isMade)
      broken.push(...promises.map(promise => `${name}: ${promise}`))
    }
  }
  expect(broken).toEqual([])
})
