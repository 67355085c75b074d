import {afterAll, afterEach, beforeAll, beforeEach, expect, test, vi} from 'vitest'
import {showAlert, showMessage} from '@/design/dialogs'
import {OrvelToastController} from '@/design/toast'
import {credentials} from '@/network/credentials'
import type {Answer} from '@/network/operation'
import {requestWalletSession} from '@/network/wallet'
import * as envelope from '@/network/wallet/envelope'
import {fetchSessionState, readSessionGrant, saveWalletSession} from '@/session/keys/walletSession'
import {dropUser} from '@/session/perUser'
import {fetchUserRecord} from '@/session/userRecord'
import {startBackend} from '../backend/main'
import {Phone} from '../backend/test/client'

/*
 * Gives real changes of the app unexpected responses. The local back end carries each change out, or never receives it, and
 * only the response is replaced. What the user is promised:
 *
 * - A change that was made is never reported as refused, and one that was not made never as done, even if the back end
 *   already shows what the user wants.
 * - The back end's reason reaches the user.
 * - Every wait ends.
 */

vi.mock('@/design/toast', () => ({OrvelToastController: {show: vi.fn(), showClosable: vi.fn()}}))
vi.mock('@/features/pin', () => ({getSavedPinOrRequest: async () => ({pinStatus: 'valid', pin: '271828'})}))
vi.mock('@/network/wallet/envelope', {spy: true})

export const people = {ana: 56911111111, bruno: 56922222222, carla: 56933333333, diego: 56944444444}

export type Change = {
  /** The operation, or the end of the path, that changes the data. */
  call: string
  /**
   * Makes the change. Returns its response, or `'later'` when the page waits until the back end shows the result. A change
   * that shows its own messages returns whether it was made.
   */
  act: () => Promise<Answer<unknown> | boolean | 'later'>
  /** Runs before the change, for steps in the app or on another phone of the same user. */
  prepare?: (phone: Phone, url: string) => Promise<unknown>
  who?: keyof typeof people
  /** No request shows soon enough whether the change was made, so the app has to believe a refusal. */
  isBlind?: boolean
  /** HTTP 200 is a success, whatever the body holds. */
  isDoneBy200?: boolean
  /** The page has one text for all refusals. */
  hidesReason?: boolean
}

const reason = 'No podemos hacerlo ahora'
const repeated = 'Ya existe'

type Reply = {status?: number; code?: string; text?: string} | 'lost'

/** After these responses the state alone may settle the result. */
const unclear: Record<string, Reply> = {
  'no response': 'lost',
  '{}': {},
  'code 202 with words': {code: '202', text: reason},
}
const failures: Record<string, Reply> = {'HTTP 500 with words': {status: 500, text: reason}}
const refusals: Record<string, Reply> = {
  'HTTP 404': {status: 404},
  'HTTP 429 with words': {status: 429, text: reason},
  'code 409 with words': {code: '409', text: reason},
  'code 500 with words': {code: '500', text: reason},
}

let backend: Awaited<ReturnType<typeof startBackend>>
const phones = new Map<string, Phone>()
// An earlier test file in this process may have left its own `fetch`.
vi.unstubAllGlobals()
const realFetch = fetch
let requests = 0
/** The wallet's operation that was encrypted last. */
let walletOperation = ''
/** Replaces the wallet's next decrypted response. */
let walletReply: object | undefined

function bodyOf(
  {status, code = status ? String(status) : undefined, text}: Exclude<Reply, 'lost'>,
  isChannel: boolean,
) {
  const said = {userMessage: text, user_message: text}
  return isChannel && !status && code
    ? {statusCode: '200', data: {status_code: code, ...said}}
    : {statusCode: code, ...said}
}

/** Replaces `fetch`. `meet` decides for each operation whether the request arrives and which response the app gets. */
function connect(meet: (call: string) => {reply?: Reply; arrives: boolean} = () => ({arrives: true})) {
  vi.stubGlobal('fetch', async (address: string, init: RequestInit) => {
    if (address.startsWith(backend.url)) return realFetch(address, init)
    const body = typeof init.body === 'string' ? (JSON.parse(init.body) as {tipoTransaccion?: string}) : {}
    const path = new URL(address).pathname.split('/').pop()!
    const isWallet = path === 'billeteragatewayinput'
    const {reply, arrives} = meet(isWallet ? walletOperation : (body.tipoTransaccion ?? path))
    requests++
    try {
      const response = arrives ? await realFetch(address.replace('http://localhost', backend.url), init) : undefined
      const text = await response?.text()
      if (!reply) return new Response(text || null, {status: response?.status})
      if (reply === 'lost') throw new TypeError('Failed to fetch')
      if (isWallet && reply.code) {
        walletReply = {data: {statusCode: reply.code, userMessage: reply.text}}
        return Response.json({statusCode: '200', data: {statusCode: '200', data: {}}})
      }
      return Response.json(bodyOf(reply, !!body.tipoTransaccion && path !== 'oneinput'), {status: reply.status})
    } finally {
      requests--
    }
  })
}

/** Runs a step of the app. Time passes quickly as long as the app waits for nothing else. */
async function run<T>(act: () => Promise<T>): Promise<T | 'waits for ever'> {
  let end: {value: T} | {error: unknown} | undefined
  act().then(
    value => (end = {value}),
    (error: unknown) => (end = {error}),
  )
  const limit = Date.now() + 90_000
  while (!end && Date.now() < limit) {
    await new Promise(resolve => setImmediate(resolve))
    if (!requests) await vi.advanceTimersByTimeAsync(100)
  }
  if (!end) return 'waits for ever'
  if ('error' in end) throw end.error
  return end.value
}

/** Returns all messages that the user has seen, as JSON. */
export const told = () =>
  JSON.stringify(
    [showAlert, showMessage, OrvelToastController.show, OrvelToastController.showClosable].map(
      show => vi.mocked(show).mock.calls,
    ),
  )

/** "madeBefore": the same change was made earlier, and this request never arrives. */
type Course = 'made' | 'notMade' | 'madeBefore'

/** Makes a change, with `reply` as its response. Returns a text for each promise to the user that was broken. */
async function play(
  {call, act, prepare, hidesReason, who = 'ana'}: Change,
  reply?: Reply,
  course: Course = 'made',
): Promise<string[]> {
  const phone = phones.get(who)!
  connect()
  await phone.local('reset', {keepSessions: true})
  dropUser()
  Object.assign(credentials, {accessToken: phone.token, secret: phone.secret})
  await run(fetchUserRecord)
  await run(async () => prepare?.(phone, backend.url))
  if (course === 'madeBefore') await run(act)
  vi.clearAllMocks()

  const isMade = course === 'made'
  let sent = 0
  connect(asked => {
    if (asked !== call || !reply) return {arrives: true}
    const isFirst = sent++ === 0
    return {reply: isFirst || !isMade ? reply : {code: '409', text: repeated}, arrives: isFirst && isMade}
  })
  const result = await run(act)
  const texts = JSON.stringify(result) + told()
  const kindOfBoolean = result ? 'answer' : texts.includes('No pudimos saber') ? 'lost' : 'refused'
  const kind = typeof result === 'object' ? result.kind : typeof result === 'string' ? result : kindOfBoolean
  if (!reply) return ['answer', 'later'].includes(kind) ? [] : [`does not work: ${texts}`]
  const isExplained =
    hidesReason || reply === 'lost' || !reply.text || texts.includes(reason) || texts.includes(repeated)
  const promises: [string, boolean][] = [
    ['was made, and is told as refused', isMade && kind === 'refused'],
    ['was not made, and is told as done', !isMade && kind === 'answer'],
    ['the reason is not told', ['lost', 'refused'].includes(kind) && !isExplained],
    ['waits for ever', kind === 'waits for ever'],
    ['was never sent', !sent],
  ]
  return promises.filter(([, isBroken]) => isBroken).map(([promise]) => promise)
}

/** Notes the wallet's operations, which the app encrypts, and replaces its responses. */
async function watchWallet() {
  const {buildEncryptedEnvelope, checkGatewayResponse} =
    await vi.importActual<typeof envelope>('@/network/wallet/envelope')
  vi.mocked(envelope.buildEncryptedEnvelope).mockImplementation((context, body, ...rest) => {
    walletOperation = String(body.transaccionTipo)
    return buildEncryptedEnvelope(context, body, ...rest)
  })
  vi.mocked(envelope.checkGatewayResponse).mockImplementation((...response) => {
    const reply = walletReply
    walletReply = undefined
    return (reply ?? checkGatewayResponse(...response)) as ReturnType<typeof checkGatewayResponse>
  })
}

/** Opens Ana's wallet on this phone. */
async function openWalletSession({token, secret, hurry}: Phone) {
  connect()
  Object.assign(credentials, {accessToken: token, secret})
  const {jsonResponse} = await requestWalletSession('authenticate', {sessionPin: '271828'})
  const grant = readSessionGrant(jsonResponse)
  await fetchSessionState(grant, '271828')
  await hurry(5)
  await fetchSessionState(grant, '271828')
  await saveWalletSession(grant.token, grant.secret)
}

/** Creates a test for each change, which plays it with all responses. */
export function playChanges(changes: Record<string, Change>, {hasWallet = false} = {}) {
  beforeAll(async () => {
    backend = await startBackend({port: 0})
    for (const [name, phone] of Object.entries(people)) phones.set(name, await new Phone(backend.url).signIn({phone}))
    if (hasWallet) await openWalletSession(phones.get('ana')!)
  })
  if (hasWallet) beforeEach(watchWallet)
  beforeEach(() => void vi.useFakeTimers({toFake: ['setTimeout', 'clearTimeout', 'Date'], now: Date.now()}))
  afterEach(() => void vi.useRealTimers())
  afterAll(async () => {
    dropUser()
    Object.assign(credentials, {accessToken: '', secret: ''})
    await backend.close()
  })

  // Each test plays its change some 25 times, which takes a while on a busy machine. `run` limits the app's own waits.
  test.each(Object.entries(changes))('%s', {timeout: 120_000}, async (_, change) => {
    expect(await play(change)).toEqual([])
    const broken: string[] = []
    for (const [name, reply] of Object.entries({...unclear, ...failures, ...refusals})) {
      const courses: Course[] = name in unclear ? ['made', 'notMade'] : ['made', 'notMade', 'madeBefore']
      for (const course of courses) {
        if (course === 'made' ? change.isBlind && name in refusals : change.isDoneBy200 && name === '{}') continue
        const promises = await play(change, reply, course)
        broken.push(...promises.map(promise => `${name}, ${course}: ${promise}`))
      }
    }
    expect(broken).toEqual([])
  })
}
