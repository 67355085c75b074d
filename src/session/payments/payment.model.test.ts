import {readdirSync, readFileSync} from 'node:fs'
import {join} from 'node:path'
import {afterAll, beforeAll, expect, test, vi} from 'vitest'
import {DeviceBloc} from '@/platform/device'
import {dropUser} from '../perUser'
import {tellEarlierIsPaid, tellNothingPaid, tellPaidOtherwise, wantsAnother} from './paymentMessages'
import {openPayments} from './openPayments'
import {pay} from './payment'
import {askAgain, endSeenPayments, fetchShownPayments, recall} from './recall'
import type {OrderEvidence, PaymentAdapter, PaymentEvidence, Sent} from './paymentAdapter'

/*
 * Runs the real engine against a simulated connection, back end, bank and user, for each adapter as it is declared. Random
 * stories are made from a seed. One that breaks a promise is reduced to the shortest story that still does:
 *
 *   STORIES=5000 SEED=7 ADAPTER=island npx vitest run --silent --project logic src/session/payments/payment.model.test.ts
 *
 * a  Money never moves twice for one wish.
 * b  "Refused" and "nothing was paid" are never shown while that money moves, or still can.
 * c  "Paid" is never shown for another choice than the user's, unless a message says so.
 * d  After a day an open payment no longer keeps the user from paying: the app asks them.
 * e  Every wait ends within its time, plus that of two orders and their last requests.
 * f  The user never pays more than they agreed to.
 * g  A refused order is shown as refused, unless another one may still pay the same.
 * h  No order is sent long after the tap, for example because the phone has slept meanwhile.
 */

const second = 1000
const day = 24 * 3600 * second

/** Milliseconds by which the phone's clock is ahead. */
let ahead = 0
/** The true time, which the back end uses. */
const time = () => Date.now() - ahead

type Declared = Pick<PaymentAdapter<never, unknown, unknown>, 'idOf' | 'isOnce' | 'seconds' | 'every'> & {ask: unknown}

const sources = join(import.meta.dirname, '../..')
const files = (readdirSync(sources, {recursive: true}) as string[]).filter(file => /(?<!\.test)\.tsx?$/.test(file))
const modules = await Promise.all(
  files.filter(file => file.endsWith('Adapter.ts')).map(file => import(join(sources, file)) as Promise<object>),
)
const isAdapter = (entry: [string, unknown]): entry is [string, Declared] =>
  typeof entry[1] === 'object' && !!entry[1] && 'idOf' in entry[1]
/** All of the app's adapters, by name. */
const adapters = modules.flatMap(module => Object.entries(module)).filter(isAdapter)

type Timing = {
  /** Milliseconds until the call reaches the back end. Left out if it never does. */
  arrives?: number
  /** Milliseconds until the response, or until the connection breaks. With neither the call hangs. */
  responds?: number
  breaks?: number
}
const connections = {
  good: {arrives: 50, responds: 100},
  offline: {breaks: 50},
  cut: {arrives: 50, breaks: 100},
  swallows: {arrives: 50},
  dead: {},
  /** A gateway refuses each call. */
  busy: {breaks: 100},
  slow: {arrives: 50, responds: 15_000},
  /** The order is carried out, and its response comes after the engine has stopped waiting for it. */
  'very slow': {arrives: 50, responds: 22_000},
  /** Until then the back end does not know the order. */
  'slow to accept': {arrives: 17_000, responds: 17_100},
  /** The connection breaks, but a gateway still delivers the call. */
  late: {arrives: 3000, breaks: 100},
  'very late': {arrives: 60_000, breaks: 5000},
  /** Arrives after the user may have read that nothing was paid. */
  'much later': {arrives: 240_000, breaks: 5000},
} satisfies Record<string, Timing>
type Connection = keyof typeof connections

type Step =
  /** `insists`: the user presses "Hacer otra" when asked. */
  | {do: 'tap'; choice: string; twice?: boolean; insists?: boolean}
  /** `lock`: the clock continues, timers don't. */
  | {do: 'wait' | 'lock'; for: number}
  /** The page is left through a notification. After `sign out` the same user signs in again. */
  | {do: 'close' | 'leave the page' | 'sign out'}
  /** The user presses "Consultar de nuevo", or opens the page of the payment again. */
  | {do: 'look'}
  /** `all`: payments of the last day. `others`: those of another account. `nothing`: the list fails to load. */
  | {do: 'see the list'; shows: 'all' | 'others' | 'nothing'; tellsIds?: boolean}
  /** The user reaches home, which shows the end of a payment that was running when the app was closed. */
  | {do: 'reach home'}
  | {do: 'orders' | 'requests'; go: Connection}
  | {do: 'bank'; says: Bank; after: number}
  /** 1 is the price that the user has seen. */
  | {do: 'price'; is: 1 | 2}
  /** The phone's clock is changed. */
  | {do: 'clock'; by: number}
/** `never`: the back end refuses the order at once. */
type Bank = 'yes' | 'no' | 'never'

type Chosen = {choice: string; want: number}
/** `isSent`: its order belongs to the wish for which it was sent, whatever the user wants later. */
type Tap = {want: number; isSent?: boolean}
type Order = Chosen & {
  id: string
  sentAt: number
  arrivesAt: number
  endsAt: number
  says: Bank
  /** `known`: the back end has already taken an order with this id, and treats this one as a repetition. */
  state: 'sent' | 'taken' | 'known' | 'refused'
}
type State = PaymentEvidence<Order, string>
const silent: State = {kind: 'nothing', noResponse: true}
const busy: OrderEvidence<never, string> = {kind: 'refused', refusal: 'Vuelve a intentarlo', isOfGateway: true}
const notFound: State = {kind: 'nothing', notFound: true}
/** Also the response of a till that has received no order. */
const unpaid: State = {kind: 'nothing', isUnpaid: true}

/** Milliseconds after the user's last tap, with the wait for an earlier payment and that for this one. */
const maxOrderAge = 600 * second

/** Plays a story and returns the first promise that it breaks. */
async function play(adapter: Declared, steps: Step[]): Promise<string | undefined> {
  ahead = 0
  vi.setSystemTime(1_800_000_000_000)
  vi.clearAllMocks()
  const {idOf, isOnce} = adapter
  const faults: string[] = []
  const orders: Order[] = []
  const refusals: {want: number; at: number}[] = []
  const connection: Record<'orders' | 'requests', Connection> = {orders: 'good', requests: 'good'}
  let bank: {says: Bank; after: number} = {says: 'yes', after: 1000}
  /** The state can only be requested with the handle that the response to the order contains. */
  const needsHandle = steps.length % 2 === 0
  /** A till that waits for a payment says that the sale is open, even if it has received no order. */
  const staysOpen = steps.length % 3 === 0 && idOf === 'item' && isOnce
  /** The back end refuses an order that it has received before, unless it refused that one. */
  const refusesRepeats = steps.length % 5 < 2
  let ids = 0
  let price = 1
  /** Number of the user's wish. It grows when the user has seen an end: the next payment is a new wish. */
  let want = 0
  let isOver = false
  let asleep = 0
  /** When the phone last woke up during a payment. Until then the app could not notice a lost response. */
  let wokeAt = 0
  let stuckSince = 0
  /** State of the running app, which is lost when the app is closed. */
  let app = {waiting: 0, paying: 0, taps: new Set<Tap>(), isUnclear: false}

  /** Some promises leave out orders that arrive so late: the app can't wait that long for them. */
  const isTooLate = ({sentAt, arrivesAt}: Order) => arrivesAt - sentAt > 60 * second
  const isRefused = ({says, endsAt}: Order, at = time()) => says === 'no' && endsAt <= at
  /** An order that was refused at once is refused again when it is repeated. */
  const isTurnedDown = ({says, id}: Order) =>
    says === 'never' ||
    (idOf === 'attempt' && orders.some(other => other.id === id && other.says === 'never' && other.state === 'refused'))
  const receive = () => {
    const arrived = orders.filter(({state, arrivesAt}) => state === 'sent' && arrivesAt <= time())
    for (const order of arrived.sort((one, other) => one.arrivesAt - other.arrivesAt)) {
      const taken = orders.filter(({state}) => state === 'taken')
      const alive = taken.filter(other => !isRefused(other, order.arrivesAt))
      // The bank decides in the same way about the same order, if it arrives long after its repetition.
      const isOvertaken = order.arrivesAt - order.sentAt > 15 * second
      const isAlike = ({id, choice}: Order) => id === order.id && choice === order.choice
      if (isOvertaken && taken.some(other => isAlike(other) && !alive.includes(other))) order.says = 'no'
      // Only an item, such as a till's sale, can be tried again under its id after a refusal.
      const counted = idOf === 'item' ? alive : taken
      if (idOf !== 'none' && counted.some(({id}) => id === order.id)) order.state = 'known'
      else order.state = isTurnedDown(order) || (isOnce && alive.length) ? 'refused' : 'taken'
    }
  }
  const stateOf = (order: Order): State => {
    if (order.endsAt > time()) return idOf === 'item' ? unpaid : {kind: 'nothing', isInProcess: true}
    return order.says === 'yes' ? {kind: 'paid', receipt: order} : {kind: 'refused', refusal: 'Sin saldo'}
  }
  const call = <Said = State>(timing: Timing, look: () => Said | State) =>
    new Promise<Said | State>(resolve => {
      let said: Said | State = silent
      if (timing.arrives !== undefined) setTimeout(() => (said = look()), timing.arrives)
      if (timing.breaks !== undefined) setTimeout(() => resolve(silent), timing.breaks)
      if (timing.responds !== undefined) setTimeout(() => resolve(said), timing.responds)
    })
  const tell = ({id, handle, order}: Sent<Chosen>): State => {
    receive()
    const taken = orders.filter(({state}) => state === 'taken')
    if (idOf === 'none') {
      const alike = isOnce
        ? taken
        : taken.filter(({choice, want: wanted}) => choice === order.choice && wanted === order.want)
      return alike.map(stateOf).find(({kind}) => kind === 'paid') ?? notFound
    }
    const [known] = taken.filter(one => one.id === id).sort((one, other) => other.arrivesAt - one.arrivesAt)
    if (idOf === 'item' && needsHandle && !handle) {
      // Without the handle only the history shows whether the sale is paid.
      const state = known && stateOf(known)
      return state?.kind === 'paid' ? state : unpaid
    }
    return known ? stateOf(known) : staysOpen ? unpaid : notFound
  }

  const begin = () => {
    const own: Tap = {want}
    const here = app
    here.waiting++
    here.taps.add(own)
    const begun = time() - asleep
    const watch = () => {
      if (!here.taps.has(own) || here !== app) return
      // After a change of the clock, the app does not know how long it has waited for an earlier payment.
      const limit = (adapter.seconds * (ahead ? 2 : 1) + 110) * second
      if (time() - asleep - begun > limit) faults.push(`e: no end after ${limit / second} s`)
      else setTimeout(watch, 5 * second)
    }
    watch()
    const hear = (isPaid: boolean, isNo: boolean) => {
      here.waiting--
      here.isUnclear = !isPaid && !isNo
      here.taps.delete(own)
      if (isNo) refusals.push({want: own.want, at: time()})
      if (isPaid || isNo) want = Math.max(want, own.want + 1)
      if (isPaid && isOnce) isOver = true
    }
    return {own, here, begun, hear}
  }
  const declared = (send: PaymentAdapter<Chosen, Order, string>['post']): PaymentAdapter<Chosen, Order, string> => ({
    ...adapter,
    post: send,
    ask: adapter.ask ? attempt => call(connections[connection.requests], () => tell(attempt)) : undefined,
  })

  const asking = declared(async () => {
    faults.push('a: a request for the state has sent an order')
    return silent
  })

  const look = () => {
    const {isUnclear} = app
    const {hear} = begin()
    const own = {want}
    void (isUnclear ? askAgain : recall)(asking, 'item').then(({kind}) => {
      // The user has read that nothing was paid. If they pay again, it is still the same wish.
      if (kind === 'notPaid') refusals.push({want: own.want, at: time()})
      hear(kind === 'paid', kind === 'refused')
    })
  }

  const see = async ({shows, tellsIds}: Extract<Step, {do: 'see the list'}>) => {
    const here = app
    const fetchList = async () => {
      const said = await call(connections[connection.requests], () => {
        receive()
        const isListed = (order: Order) => order.state === 'taken' && stateOf(order).kind === 'paid' && isOfToday(order)
        return {kind: 'paid', receipt: shows === 'all' ? orders.filter(isListed) : []} as never
      })
      return said.kind === 'paid' && shows !== 'nothing' ? (said.receipt as unknown as Order[]) : undefined
    }
    const isOfToday = ({sentAt}: Pick<Order, 'sentAt'>) => time() - sentAt < day
    const list =
      tellsIds && idOf !== 'none'
        ? await fetchList()
        : await fetchShownPayments(asking, 'item', fetchList, (_, order) => shows === 'all' && isOfToday(order))
    if (!list || here !== app) return
    if (tellsIds && idOf !== 'none') void endSeenPayments(list.map(({id}) => id))
    for (const {want: seen} of list) want = Math.max(want, seen + 1)
    if (list.length && isOnce) isOver = true
  }

  const reachHome = () => {
    const here = app
    const own = {want}
    void recall(asking, 'item', {seconds: 30}).then(state => {
      if (here !== app || (state.kind !== 'paid' && state.kind !== 'refused')) return
      if (here.paying) faults.push('c: home shows the end of a payment that is being repeated')
      if (state.kind === 'refused') refusals.push({want: own.want, at: time()})
      else if (state.words !== state.receipt.choice) faults.push(`c: home names ${state.words}`)
      want = Math.max(want, own.want + 1)
      if (state.kind === 'paid' && isOnce) isOver = true
    })
  }

  const tap = ({choice, insists}: Extract<Step, {do: 'tap'}>) => {
    const {own, here, begun, hear} = begin()
    const sentBefore = orders.length
    const last = orders.findLast(order => order.want === want)
    const told = vi.mocked(tellEarlierIsPaid).mock.calls.length
    const asked = vi.mocked(wantsAnother).mock.calls.length
    const denied = vi.mocked(tellNothingPaid).mock.calls.length
    let tappedAt = time()
    vi.mocked(wantsAnother).mockImplementation(async () => {
      tappedAt = time()
      // A user who insists accepts a second payment: it is a new wish.
      if (insists) {
        want++
        for (const one of here.taps) if (!one.isSent) one.want = want
      }
      return !!insists
    })
    const send = async ({choice}: Chosen, id: string) => {
      // After a change of the clock, the app does not know how long the phone has slept.
      if (!ahead && time() - tappedAt > maxOrderAge) faults.push('h: an order is sent long after the tap')
      // An order that was sent before may be repeated without asking for the price.
      if (price > 1 && !orders.some(order => order.want === own.want))
        faults.push('f: sent at a higher price than agreed')
      const timing: Timing = connections[connection.orders]
      const arrivesAt = time() + (timing.arrives ?? Infinity)
      const times = {sentAt: time(), arrivesAt, endsAt: arrivesAt + bank.after}
      const order: Order = {id, choice, want: own.want, ...times, says: bank.says, state: 'sent'}
      orders.push(order)
      own.isSent = true
      const isBusy = connection.orders === 'busy'
      return call<OrderEvidence<Order, string>>(timing, () => {
        receive()
        const first = orders.findLast(one => one.id === id && one.state === 'taken')
        const isOther = order.state === 'known' && first?.choice !== choice
        const isRepeated = refusesRepeats && order.state === 'known'
        if (order.state === 'refused' || isOther || isRepeated) return {kind: 'refused', refusal: 'Ya se está pagando'}
        return {kind: 'taken', handle: needsHandle ? 'process' : undefined}
      }).then((state): OrderEvidence<Order, string> => {
        const heard = isBusy ? busy : state
        heardNo ||= heard.kind === 'refused'
        return heard
      })
    }
    let heardNo = false
    const id = {attempt: `id-${++ids}`, item: 'own', none: ''}[idOf]
    const order = {
      choice,
      get want() {
        return own.want
      },
    }
    const payment = {what: 'item', id, order, total: 1, words: choice, price: async () => price}
    here.paying++
    void pay(declared(send), payment).then(outcome => {
      here.paying--
      const hasReadNo = outcome.kind === 'notPaid' && vi.mocked(tellNothingPaid).mock.calls.length > denied
      const isNo = outcome.kind === 'refused' || hasReadNo
      const paid = outcome.kind === 'paid' ? outcome.receipt : outcome.kind === 'earlier' && outcome.paid?.receipt
      if (paid && paid.choice !== choice && !isTooLate(paid)) {
        const choices = vi.mocked(tellEarlierIsPaid).mock.calls.slice(told)
        const isTold =
          choices.some(([earlier]) => earlier === paid.choice) || vi.mocked(tellPaidOtherwise).mock.calls.length > 0
        if (!isTold) faults.push(`c: ${choice} reads "paid", but ${paid.choice} was`)
      }
      if (heardNo && orders.length === 1 && !isNo) faults.push('g: a refused order is not shown as refused')
      const isNew = price > 1 || orders.length > sentBefore || vi.mocked(wantsAnother).mock.calls.length > asked
      const isKept =
        !paid && !isNo && !isNew && !!last && time() - Math.max(last.sentAt, wokeAt) > day + 600 * second - ahead
      // The first attempt without an order may have met a payment that was still in progress, so only the second
      // counts.
      if (isKept && stuckSince && stuckSince < begun)
        faults.push('d: a day later nothing is sent, and the user is not asked')
      stuckSince = isKept ? stuckSince || begun : 0
      hear(!!paid, isNo)
    })
  }

  for (const step of steps) {
    if (step.do === 'tap') {
      if (app.waiting || isOver) continue
      tap(step)
      if (step.twice) tap(step)
    } else if (step.do === 'look') {
      if (!app.waiting && !isOver) look()
    } else if (step.do === 'see the list') void see(step)
    else if (step.do === 'reach home') {
      if (!isOver) reachHome()
    } else if (step.do === 'wait') await vi.advanceTimersByTimeAsync(step.for)
    else if (step.do === 'lock') {
      vi.setSystemTime(Date.now() + step.for)
      asleep += step.for
      if (app.waiting) wokeAt = time()
    } else if (step.do === 'orders' || step.do === 'requests') connection[step.do] = step.go
    else if (step.do === 'bank') bank = step
    else if (step.do === 'price') price = step.is
    else if (step.do === 'clock') {
      ahead += step.by
      vi.setSystemTime(Date.now() + step.by)
    } else if (step.do === 'leave the page') app.waiting = 0
    else {
      app = {waiting: 0, paying: 0, taps: new Set(), isUnclear: false}
      dropUser()
    }
  }
  await vi.advanceTimersByTimeAsync(900 * second)
  vi.setSystemTime(Date.now() + 40 * day)
  receive()
  const moved = orders.filter(({state, says}) => state === 'taken' && says === 'yes')
  // The back end recognises an order that arrives too late by its id.
  const isRecognised = (one: Order, other: Order) => idOf !== 'none' && one.choice === other.choice
  const isDouble = (one: Order) => (other: Order) =>
    one !== other && one.want === other.want && (isRecognised(one, other) || !(isTooLate(one) || isTooLate(other)))
  if (moved.some(one => moved.some(isDouble(one)))) faults.push('a: paid twice')
  // An order that was sent after the refusal belongs to a later wish.
  const isDenied = ({want: wanted, sentAt}: Order) => refusals.some(({want, at}) => want === wanted && sentAt < at)
  if (moved.some(order => !isTooLate(order) && isDenied(order))) faults.push('b: shown as refused, and the money moves')
  dropUser()
  await openPayments().end(() => true)
  vi.clearAllTimers()
  return faults[0]
}

/** Returns a function that chooses at random, always in the same way for one seed. */
function randomOf(seed: number) {
  let state = seed >>> 0
  return <T>(from: readonly T[]) => {
    state = (state + 0x6d2b79f5) >>> 0
    let mixed = Math.imul(state ^ (state >>> 15), 1 | state)
    mixed = (mixed + Math.imul(mixed ^ (mixed >>> 7), 61 | mixed)) ^ mixed
    return from[Math.floor((((mixed ^ (mixed >>> 14)) >>> 0) / 2 ** 32) * from.length)]!
  }
}

function storyOf(seed: number): Step[] {
  const any = randomOf(seed)
  const connection = () => any(Object.keys(connections) as Connection[])
  const trouble: (() => Step)[] = [
    () => ({do: 'orders', go: connection()}),
    () => ({do: 'requests', go: connection()}),
    () => ({do: 'bank', says: any(['yes', 'yes', 'no', 'never']), after: any([0, 5, 180]) * second}),
    () => ({do: 'price', is: any([1, 1, 2])}),
    () => ({do: 'clock', by: any([-1, -3, -8]) * 3600 * second}),
  ]
  const tap = (): Step => ({
    do: 'tap',
    choice: any(['$5.000', '$5.000', '$9.000']),
    twice: any([true, false, false, false]),
    insists: any([true, false]),
  })
  const wait = (): Step => ({do: 'wait', for: any([0.05, 2, 12, 60, 300]) * second})
  const rest: (() => Step)[] = [
    () => ({do: 'lock', for: any([60, 300, 25 * 3600]) * second}),
    () => ({do: any(['close', 'close', 'leave the page', 'sign out'])}),
    () => ({do: 'look'}),
    () => ({do: 'look'}),
    () => ({do: 'see the list', shows: any(['all', 'others', 'nothing']), tellsIds: any([true, false])}),
    () => ({do: 'reach home'}),
  ]
  /** Most stories begin with a payment in trouble, because random steps rarely lead to one. */
  const beginnings: (() => Step[])[] = [
    () => [],
    () => [],
    // The connection changes between an order and its repetition.
    () => [
      {do: 'orders', go: connection()},
      tap(),
      {do: 'wait', for: any([0.05, 1.2]) * second},
      {do: 'orders', go: connection()},
    ],
    () => [
      {do: 'bank', says: 'no', after: any([0, 5, 180]) * second},
      tap(),
      wait(),
      {do: 'bank', says: 'yes', after: second},
    ],
    () => [
      {do: 'orders', go: connection()},
      {do: 'requests', go: connection()},
      tap(),
      wait(),
      wait(),
      {do: 'orders', go: 'good'},
      {do: 'requests', go: 'good'},
      any(rest)(),
      wait(),
      tap(),
    ],
  ]
  const makers = [tap, tap, tap, wait, wait, ...trouble, ...rest]
  return [
    ...any(beginnings)(),
    ...trouble.slice(any([0, 1, 2, 3])).map(make => make()),
    ...Array.from({length: any([3, 5, 8, 12])}, () => any(makers)()),
  ]
}

/** Removes the steps that the fault does not need. */
async function shorten(adapter: Declared, steps: Step[], fault: string): Promise<Step[]> {
  let story = steps
  const keep = async (shorter: Step[]) => {
    const isAsBad = (await play(adapter, shorter))?.[0] === fault[0]
    if (isAsBad) story = shorter
    return isAsBad
  }
  for (let index = 0; index < story.length;) {
    index = (await keep(story.filter((_, at) => at !== index))) ? 0 : index + 1
  }
  for (const [index, step] of story.entries()) {
    if (step.do === 'tap') await keep(story.with(index, {do: 'tap', choice: step.choice}))
  }
  return story
}

const inWords = ({do: what, ...rest}: Step) =>
  [
    what,
    ...Object.entries(rest)
      .filter(([, value]) => value)
      .map(([key, value]) => (typeof value === 'number' ? `${value / second} s` : value === true ? key : value)),
  ].join(' ')

const {STORIES = '500', SEED = '1', ADAPTER = ''} = process.env

beforeAll(() => {
  vi.useFakeTimers()
  DeviceBloc.deviceData = {idEquipo: 'D1'} as typeof DeviceBloc.deviceData
})
afterAll(() => {
  DeviceBloc.deviceData = undefined
  vi.useRealTimers()
})

test('adapters are only declared in files whose names end in "Adapter"', () => {
  const declared = files.filter(file => /^ +idOf: '\w+',/m.test(readFileSync(join(sources, file), 'utf8')))
  expect(declared.filter(file => !file.endsWith('Adapter.ts'))).toEqual([])
})

test.each(adapters.filter(([name]) => name.includes(ADAPTER)))(
  '%s keeps its promises',
  {timeout: 900_000},
  async (name, adapter) => {
    /** The shortest story for each promise, and how many broke it. */
    const broken = new Map<string, {times: number; fault: string; story: Step[]}>()
    for (let story = 0; story < Number(STORIES); story++) {
      const steps = storyOf(Number(SEED) * 1_000_003 + story)
      const fault = await play(adapter, steps)
      if (!fault) continue
      const known = broken.get(fault[0]!)
      if (known) known.times++
      // A few stories for each promise are enough to find a short one.
      if (known && known.times > 8) continue
      const short = await shorten(adapter, steps, fault)
      if (known && known.story.length <= short.length) continue
      broken.set(fault[0]!, {times: known?.times ?? 1, fault: (await play(adapter, short)) ?? fault, story: short})
    }
    const report = [...broken.values()].map(
      ({times, fault, story}) => `${times} × ${fault}: ${story.map(inWords).join(' | ')}`,
    )
    expect(report).toEqual([])
  },
)
