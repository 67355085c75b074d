import {readdirSync, readFileSync} from 'node:fs'
import {join} from 'node:path'
import {afterAll, beforeAll, expect, test, vi} from 'vitest'
import {DeviceBloc} from '@/platform/device'
import {dropUser} from '../perUser'
import {tellEarlierIsPaid, tellNothingPaid, tellPaidOtherwise, wantsAnother} from './earlierPayment'
import {openPayments} from './openPayments'
import {pay} from './payment'
import {askAgain, endSeenPayments, fetchShownPayments, recall} from './recall'
import type {OrderEvidence, PaymentAdapter, PaymentEvidence, Sent} from './paymentAdapter'

/*
 * The real engine against a line, a back end, a bank and a person that are played, for each adapter as it is declared.
 * Random stories are made from a seed; what breaks a promise is cut down to the shortest story that still does:
 *
 *   STORIES=5000 SEED=7 ADAPTER=island npx vitest run --silent --project logic src/session/payments/payment.model.test.ts
 *
 * a  Money never moves twice for what the person wanted once.
 * b  "Refused" and "nothing was paid" are never told while that money moves, or still can.
 * c  "Paid" is never told for something else than what the person chose, unless they are told so.
 * d  After a day nobody is kept from paying: they are asked.
 * e  Every wait ends in its time, and that of two orders and their last questions.
 * f  Nobody pays more than they have agreed to.
 * g  An order that was turned down is told so, unless another one may still pay the same.
 */

const second = 1000
const day = 24 * 3600 * second

type Declared = Pick<PaymentAdapter<never, unknown, unknown>, 'idOf' | 'isOnce' | 'seconds' | 'every'> & {ask: unknown}

const sources = join(import.meta.dirname, '../..')
const files = (readdirSync(sources, {recursive: true}) as string[]).filter(file => /(?<!\.test)\.tsx?$/.test(file))
const modules = await Promise.all(
  files.filter(file => file.endsWith('Adapter.ts')).map(file => import(join(sources, file)) as Promise<object>),
)
const isAdapter = (entry: [string, unknown]): entry is [string, Declared] =>
  typeof entry[1] === 'object' && !!entry[1] && 'idOf' in entry[1]
/** All that the app has, by name. */
const adapters = modules.flatMap(module => Object.entries(module)).filter(isAdapter)

type Way = {
  /** Milliseconds until the call is there; never without it. */
  arrives?: number
  /** Until its answer is, or the phone knows that none will come; with neither it waits for ever. */
  answers?: number
  breaks?: number
}
const lines = {
  good: {arrives: 50, answers: 100},
  offline: {breaks: 50},
  cut: {arrives: 50, breaks: 100},
  swallows: {arrives: 50},
  dead: {},
  /** A gateway turns each call away. */
  busy: {breaks: 100},
  slow: {arrives: 50, answers: 15_000},
  /** The phone has lost it, and a gateway hands it on after all. */
  late: {arrives: 3000, breaks: 100},
  'very late': {arrives: 60_000, breaks: 5000},
  /** By then the person may have read that nothing was paid. */
  'much later': {arrives: 240_000, breaks: 5000},
} satisfies Record<string, Way>
type Line = keyof typeof lines

type Step =
  /** `insists`: "Hacer otra", where the person is asked. */
  | {do: 'tap'; choice: string; twice?: boolean; insists?: boolean}
  /** `lock`: the clock goes on, the timers don't. */
  | {do: 'wait' | 'lock'; for: number}
  /** A push leads away from the page that waits; whoever has signed out signs in again. */
  | {do: 'close' | 'leave the page' | 'sign out'}
  /** "Consultar de nuevo", or somebody comes back to what they were paying. */
  | {do: 'look'}
  /** Of the last day, of another account, or it doesn't come. */
  | {do: 'see the list'; shows: 'all' | 'others' | 'nothing'; tellsIds?: boolean}
  /** Whoever has closed the app while they paid is told there how it ended, whatever they do meanwhile. */
  | {do: 'reach home'}
  | {do: 'orders' | 'questions'; go: Line}
  | {do: 'bank'; says: Bank; after: number}
  /** Of what the person sees for 1. */
  | {do: 'price'; is: 1 | 2}
/** `never`: the order is turned down at once. */
type Bank = 'yes' | 'no' | 'never'

type Chosen = {choice: string}
type Order = Chosen & {
  id: string
  want: number
  sentAt: number
  arrivesAt: number
  endsAt: number
  says: Bank
  /** `known`: its id had been taken before, so it is that order. */
  state: 'sent' | 'taken' | 'known' | 'refused'
}
type State = PaymentEvidence<Order, string>
const silent: State = {kind: 'nothing', noResponse: true}
const busy: OrderEvidence<never, string> = {kind: 'refused', refusal: 'Vuelve a intentarlo', isOfGateway: true}
const notFound: State = {kind: 'nothing', notFound: true}

/** Plays one story; gives the first promise that it breaks. */
async function play(adapter: Declared, steps: Step[]): Promise<string | undefined> {
  vi.setSystemTime(1_800_000_000_000)
  vi.clearAllMocks()
  const {idOf, isOnce} = adapter
  const faults: string[] = []
  const orders: Order[] = []
  const refusals: {want: number; at: number}[] = []
  const line: Record<'orders' | 'questions', Line> = {orders: 'good', questions: 'good'}
  let bank: {says: Bank; after: number} = {says: 'yes', after: 1000}
  /** It can be asked with what came with the answer to the order only. */
  const needsHandle = steps.length % 2 === 0
  /** A till that waits says so to whoever asks, whatever became of their order. */
  const staysOpen = steps.length % 3 === 0 && idOf === 'item' && isOnce
  /** It turns down an order that it has received before, as long as it has not refused that one. */
  const refusesRepeats = steps.length % 5 < 2
  let ids = 0
  let price = 1
  /** Grows whenever the person has heard an end: whatever comes next they want anew. */
  let want = 0
  let isOver = false
  let asleep = 0
  /** Whoever slept over their payment notices only then that its answer was lost. */
  let wokeAt = 0
  let stuckSince = 0
  /** In the app's memory. */
  let app = {waiting: 0, paying: 0, taps: new Set<{want: number}>(), isUnclear: false}

  /** Nobody can wait so long for what no back end has heard of. */
  const isTooLate = ({sentAt, arrivesAt}: Order) => arrivesAt - sentAt > 60 * second
  const isRefused = ({says, endsAt}: Order, at = Date.now()) => says === 'no' && endsAt <= at
  /** What was wrong with an order still is when it comes once more. */
  const isTurnedDown = ({says, id}: Order) =>
    says === 'never' ||
    (idOf === 'attempt' && orders.some(other => other.id === id && other.says === 'never' && other.state === 'refused'))
  const receive = () => {
    const arrived = orders.filter(({state, arrivesAt}) => state === 'sent' && arrivesAt <= Date.now())
    for (const order of arrived.sort((one, other) => one.arrivesAt - other.arrivesAt)) {
      const taken = orders.filter(({state}) => state === 'taken')
      const alive = taken.filter(other => !isRefused(other, order.arrivesAt))
      // Only what a till has named is tried again after a refusal.
      const counted = idOf === 'item' ? alive : taken
      if (idOf !== 'none' && counted.some(({id}) => id === order.id)) order.state = 'known'
      else order.state = isTurnedDown(order) || (isOnce && alive.length) ? 'refused' : 'taken'
    }
  }
  const stateOf = (order: Order): State => {
    if (order.endsAt > Date.now()) return {kind: 'nothing'}
    return order.says === 'yes' ? {kind: 'paid', receipt: order} : {kind: 'refused', refusal: 'Sin saldo'}
  }
  const call = <Said = State>(way: Way, look: () => Said | State) =>
    new Promise<Said | State>(resolve => {
      let said: Said | State = silent
      if (way.arrives !== undefined) setTimeout(() => (said = look()), way.arrives)
      if (way.breaks !== undefined) setTimeout(() => resolve(silent), way.breaks)
      if (way.answers !== undefined) setTimeout(() => resolve(said), way.answers)
    })
  const tell = ({id, handle, order}: Sent<Chosen>): State => {
    receive()
    const taken = orders.filter(({state}) => state === 'taken')
    if (idOf === 'none') {
      const alike = isOnce
        ? taken
        : taken.filter(({choice, want: wanted}) => choice === order.choice && wanted === want)
      return alike.map(stateOf).find(({kind}) => kind === 'paid') ?? notFound
    }
    const [known] = taken.filter(one => one.id === id).sort((one, other) => other.arrivesAt - one.arrivesAt)
    if (idOf === 'item' && needsHandle && !handle) {
      // The history knows what is paid.
      const state = known && stateOf(known)
      return state?.kind === 'paid' ? state : {kind: 'nothing'}
    }
    return known ? stateOf(known) : staysOpen ? {kind: 'nothing'} : notFound
  }

  const begin = () => {
    const own = {want}
    const here = app
    here.waiting++
    here.taps.add(own)
    const begun = Date.now() - asleep
    const limit = (adapter.seconds + 110) * second
    const watch = () => {
      if (!here.taps.has(own) || here !== app) return
      if (Date.now() - asleep - begun > limit) faults.push(`e: nobody knows an end after ${limit / second} s`)
      else setTimeout(watch, 5 * second)
    }
    watch()
    const hear = (isPaid: boolean, isNo: boolean) => {
      here.waiting--
      here.isUnclear = !isPaid && !isNo
      here.taps.delete(own)
      if (isNo) refusals.push({want: own.want, at: Date.now()})
      if (isPaid || isNo) want = Math.max(want, own.want + 1)
      if (isPaid && isOnce) isOver = true
    }
    return {own, here, begun, hear}
  }
  const declared = (send: PaymentAdapter<Chosen, Order, string>['post']): PaymentAdapter<Chosen, Order, string> => ({
    ...adapter,
    post: send,
    ask: adapter.ask ? attempt => call(lines[line.questions], () => tell(attempt)) : undefined,
  })

  const asking = declared(async () => {
    faults.push('a: a question has paid')
    return silent
  })

  const look = () => {
    const {isUnclear} = app
    const {hear} = begin()
    const own = {want}
    void (isUnclear ? askAgain : recall)(asking, 'item').then(({kind}) => {
      // The same again is still what they wanted.
      if (kind === 'unsent') refusals.push({want: own.want, at: Date.now()})
      hear(kind === 'paid', kind === 'refused')
    })
  }

  const see = async ({shows, tellsIds}: Extract<Step, {do: 'see the list'}>) => {
    const here = app
    const fetchList = async () => {
      const said = await call(lines[line.questions], () => {
        receive()
        const isListed = (order: Order) => order.state === 'taken' && stateOf(order).kind === 'paid' && isOfToday(order)
        return {kind: 'paid', receipt: shows === 'all' ? orders.filter(isListed) : []} as never
      })
      return said.kind === 'paid' && shows !== 'nothing' ? (said.receipt as unknown as Order[]) : undefined
    }
    const isOfToday = ({sentAt}: Pick<Order, 'sentAt'>) => Date.now() - sentAt < day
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
      if (here.paying) faults.push('c: home speaks of what is being paid')
      if (state.kind === 'refused') refusals.push({want: own.want, at: Date.now()})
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
    vi.mocked(wantsAnother).mockImplementation(async () => {
      // Whoever insists takes it upon them.
      if (insists) {
        want++
        for (const one of here.taps) one.want = want
      }
      return !!insists
    })
    const send = async ({choice}: Chosen, id: string) => {
      // What has left before may leave again.
      if (price > 1 && !orders.some(order => order.want === own.want))
        faults.push('f: it costs more than was agreed to')
      const way: Way = lines[line.orders]
      const arrivesAt = Date.now() + (way.arrives ?? Infinity)
      const times = {sentAt: Date.now(), arrivesAt, endsAt: arrivesAt + bank.after}
      const order: Order = {id, choice, want: own.want, ...times, says: bank.says, state: 'sent'}
      orders.push(order)
      const isBusy = line.orders === 'busy'
      return call<OrderEvidence<Order, string>>(way, () => {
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
    const payment = {what: 'item', id, order: {choice}, total: 1, words: choice, price: async () => price}
    here.paying++
    void pay(declared(send), payment).then(outcome => {
      here.paying--
      const isNo = outcome.kind === 'refused' || vi.mocked(tellNothingPaid).mock.calls.length > denied
      const paid = outcome.kind === 'paid' ? outcome.receipt : outcome.kind === 'earlier' && outcome.paid?.receipt
      if (paid && paid.choice !== choice && !isTooLate(paid)) {
        const choices = vi.mocked(tellEarlierIsPaid).mock.calls.slice(told)
        const isTold =
          choices.some(([earlier]) => earlier === paid.choice) || vi.mocked(tellPaidOtherwise).mock.calls.length > 0
        if (!isTold) faults.push(`c: ${choice} reads "paid", but ${paid.choice} was`)
      }
      if (heardNo && orders.length === 1 && !isNo) faults.push('g: it was turned down, and nobody says so')
      const isNew = price > 1 || orders.length > sentBefore || vi.mocked(wantsAnother).mock.calls.length > asked
      const isKept =
        !paid && !isNo && !isNew && !!last && Date.now() - Math.max(last.sentAt, wokeAt) > day + 600 * second
      // The first try may have met a question that was still open.
      if (isKept && stuckSince && stuckSince < begun) faults.push('d: a day later nothing is sent, and nobody asked')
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
      if (app.waiting) wokeAt = Date.now()
    } else if (step.do === 'orders' || step.do === 'questions') line[step.do] = step.go
    else if (step.do === 'bank') bank = step
    else if (step.do === 'price') price = step.is
    else if (step.do === 'leave the page') app.waiting = 0
    else {
      app = {waiting: 0, paying: 0, taps: new Set(), isUnclear: false}
      dropUser()
    }
  }
  await vi.advanceTimersByTimeAsync(900 * second)
  vi.setSystemTime(Date.now() + 40 * day)
  receive()
  const moved = orders.filter(({state, says}) => state === 'taken' && says === 'yes')
  const isDouble = (one: Order) => (other: Order) =>
    one !== other && one.want === other.want && (one.choice === other.choice || !(isTooLate(one) || isTooLate(other)))
  if (moved.some(one => moved.some(isDouble(one)))) faults.push('a: paid twice')
  // What was sent later was wanted later.
  const isDenied = ({want: wanted, sentAt}: Order) => refusals.some(({want, at}) => want === wanted && sentAt < at)
  if (moved.some(order => !isTooLate(order) && isDenied(order)))
    faults.push('b: "refused" is told, and the money moves')
  dropUser()
  await openPayments().end(() => true)
  vi.clearAllTimers()
  return faults[0]
}

/** Each seed tells the same stories. */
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
  const way = () => any(Object.keys(lines) as Line[])
  const trouble: (() => Step)[] = [
    () => ({do: 'orders', go: way()}),
    () => ({do: 'questions', go: way()}),
    () => ({do: 'bank', says: any(['yes', 'yes', 'no', 'never']), after: any([0, 5, 180]) * second}),
    () => ({do: 'price', is: any([1, 1, 2])}),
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
  /** Whoever has no luck the first time looks how it stands, and tries again. */
  const beginnings: (() => Step[])[] = [
    () => [],
    () => [],
    // The connection changes between an order and its repetition.
    () => [{do: 'orders', go: way()}, tap(), {do: 'wait', for: any([0.05, 1.2]) * second}, {do: 'orders', go: way()}],
    () => [
      {do: 'bank', says: 'no', after: any([0, 5, 180]) * second},
      tap(),
      wait(),
      {do: 'bank', says: 'yes', after: second},
    ],
    () => [
      {do: 'orders', go: way()},
      {do: 'questions', go: way()},
      tap(),
      wait(),
      wait(),
      {do: 'orders', go: 'good'},
      {do: 'questions', go: 'good'},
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

/** Leaves out whatever the fault does not need. */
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

test('every adapter stands where it is found', () => {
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
      // A few of each are enough to find a short one.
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
