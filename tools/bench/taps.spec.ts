/*
 * Measures in Chromium how long the app takes to start and to answer a tap, and prints the results
 * without asserting limits. Scripts inside the page observe it and note times on the page's own
 * clock; the tests later collect what these left on window. Init scripts only reach documents
 * opened afterwards, so followLongTasks and follow must be called before the first start. Each
 * start loads the app anew, which also begins new observers and an empty list of tasks.
 */
import {test, type Customer} from '../../journeys/journey'
import {enterWallet} from '../../journeys/wallet'

/** Factor by which Chromium slows down the processor. RATE=1 measures this machine. */
const rate = Number(process.env.RATE ?? 4)
/**
 * At least two: the first round is printed separately, and the minimum of no later rounds would be
 * Infinity.
 */
const rounds = 3

/**
 * Takes the upper middle value: index 4 of 9 times, index 1 of 3. It sorts the caller's array in
 * place, so the order of the rounds is lost afterwards.
 */
const median = (times: number[]) => times.sort((one, other) => one - other)[times.length >> 1]!

type Task = {startTime: number; duration: number}

/** Records the long tasks of a page. Each call of the result returns those since the last one. */
async function followLongTasks({page}: Customer) {
  await page.addInitScript(() => {
    const tasks: Task[] = []
    const follow = (list: PerformanceObserverEntryList) =>
      tasks.push(...list.getEntries().map(({startTime, duration}) => ({startTime, duration})))
    // With buffered, tasks that ran before the observer existed are reported too.
    new PerformanceObserver(follow).observe({type: 'longtask', buffered: true})
    // splice(0) returns the tasks and empties the list, so none is counted twice.
    Object.assign(window, {takeLongTasks: () => tasks.splice(0)})
  })
  return async (since = 0, until = Infinity) => {
    const tasks = await page.evaluate(() => (window as unknown as {takeLongTasks(): Task[]}).takeLongTasks())
    // Keeps tasks that overlap the period, even partly: one from 900 to 1100 ms counts for since =
    // 1000. Both limits are milliseconds since the document's start, like performance.now().
    const counted = tasks.filter(({startTime, duration}) => startTime + duration > since && startTime < until)
    return {count: counted.length, longest: Math.round(Math.max(0, ...counted.map(({duration}) => duration)))}
  }
}

async function slowDown({page}: Customer) {
  // The throttling goes through a DevTools session, which Playwright offers for Chromium only.
  const devtools = await page.context().newCDPSession(page)
  await devtools.send('Emulation.setCPUThrottlingRate', {rate})
}

const home = '¿Qué quieres hacer hoy?'

/**
 * Returns a function that opens the app and returns the milliseconds until `sight` is visible. The page itself measures: on a
 * slow processor, Playwright's queries take longer than some pages.
 */
async function follow({page, backend}: Customer, sight = home) {
  await page.addInitScript(sight => {
    const watcher = new MutationObserver(() => {
      // The body can still be missing while the head is being parsed.
      if (!document.body?.textContent.includes(sight)) return
      watcher.disconnect()
      // The text is in the document before it is on the screen. The frame callback runs just
      // before painting and the timer after it, so the noted time includes the frame's rendering.
      requestAnimationFrame(() => setTimeout(() => Object.assign(window, {seenAt: performance.now()})))
    })
    watcher.observe(document, {childList: true, characterData: true, subtree: true})
  }, sight)
  return async () => {
    // Returns once the navigation is committed, so the polling below can't read seenAt from the
    // previous document.
    await page.goto(backend.url, {waitUntil: 'commit'})
    // Has no limit of its own: if the text never appears, the test's timeout ends it. The long
    // pauses keep queries from disturbing the start, and don't affect the result, which the page
    // has noted itself.
    for (;;) {
      await page.waitForTimeout(2000)
      const seenAt = await page.evaluate(() => (window as {seenAt?: number}).seenAt)
      if (seenAt) return Math.round(seenAt)
    }
  }
}

async function startOften(start: () => Promise<number>, takeLongTasks: Awaited<ReturnType<typeof followLongTasks>>) {
  // The first starts don't count: they compress and compile the files.
  for (let round = 0; round < 3; round++) await start()
  await takeLongTasks()
  const times: number[] = []
  let longest = 0
  for (let round = 0; round < 9; round++) {
    const time = await start()
    times.push(time)
    // Only tasks that began before the text was visible count, not those in the rest of the
    // two-second pause.
    longest = Math.max(longest, (await takeLongTasks(0, time)).longest)
  }
  return `${median(times)} ms, longest task ${longest} ms`
}

test.beforeAll(() => console.log(`\nOn a processor ${rate} times slower:`))

test('first screen', async ({customer}) => {
  await slowDown(customer)
  const takeLongTasks = await followLongTasks(customer)
  const start = await follow(customer, '¡Hola! Necesitamos tu número')
  console.log(`first usable screen, signed out: ${await startOften(start, takeLongTasks)}`)
  // Reads the paint of the last start only, because each document has its own performance entries.
  const paint = await customer.page.evaluate(() => performance.getEntriesByName('first-contentful-paint')[0]?.startTime)
  console.log(`painted after ${paint?.toFixed(0)} ms`)
})

test('home', async ({customer, backend}) => {
  // Signing in comes before the throttling and the observers, so it runs at full speed and isn't
  // measured.
  await customer.signIn()
  await slowDown(customer)
  const takeLongTasks = await followLongTasks(customer)
  const start = await follow(customer)
  console.log(`home, for a returning user: ${await startOften(start, takeLongTasks)}`)
  await backend.local('years', {phone: 56911111111})
  console.log(`the same after many years: ${await startOften(start, takeLongTasks)}`)
})

/** Measures the time from a tap on `button` until a page is visible, and until `sight` is visible on it. */
async function timeTap(customer: Customer, button: RegExp, sight: RegExp) {
  const {page} = customer
  // Installs the observers in the current document, so the app must already be open, and another
  // start would remove them.
  await page.evaluate(sight => {
    const seen: {tap?: number; page?: number; sight?: number} = {}
    // An event's timeStamp is on the same clock as performance.now(), so the two can be
    // subtracted. Capturing on window notes the tap before handlers further down run.
    addEventListener('click', ({timeStamp}) => (seen.tap ??= timeStamp), {capture: true, once: true})
    // Comes right after the frame is painted, before the timers that are due.
    const afterPaint = (task: () => void) => void scheduler.postTask(task, {priority: 'user-blocking'})
    // Several changes can ask for the same note before a frame is painted; ??= keeps the earliest
    // time.
    const note = (what: 'page' | 'sight') =>
      requestAnimationFrame(() => afterPaint(() => (seen[what] ??= performance.now())))
    const watcher = new MutationObserver(changes => {
      if (!seen.tap) return
      // Added nodes count by themselves, because their parent's text could include words that were
      // there before the tap. Changed text has no added nodes, so its target counts.
      const fresh = changes.flatMap(({target, addedNodes}) => (addedNodes.length ? [...addedNodes] : [target]))
      if (!seen.page && fresh.some(node => node instanceof Element && node.role === 'main')) note('page')
      if (!fresh.some(({textContent}) => sight.test(textContent ?? ''))) return
      watcher.disconnect()
      note('sight')
    })
    watcher.observe(document.body, {childList: true, characterData: true, subtree: true})
    Object.assign(window, {seen})
  }, sight)
  await customer.tap(button)
  // Playwright's queries would delay the page.
  await page.waitForTimeout(2000)
  // Fails by timeout if the sight never appears, so the times below exist.
  await page.waitForFunction(() => (window as unknown as {seen: {sight?: number}}).seen.sight, undefined, {
    polling: 100,
  })
  return page.evaluate(() => {
    const {tap, page, sight} = (window as unknown as {seen: Record<string, number>}).seen
    // A tap at 5000 ms, a page at 5080 and its content at 5400 give a bar of 80 and a sight of
    // 400.
    return {tap: tap!, bar: Math.round(page! - tap!), sight: Math.round(sight! - tap!)}
  })
}

/**
 * Each sight is tested against the text of single changed nodes, so it must fit within one of
 * them. Leave out the g flag, with which test() would remember its position between nodes.
 */
const destinations: [name: string, button: RegExp, sight: RegExp][] = [
  ['map, list of stations', /^Mapa/, /\d+([.,]\d+)? ?(m|km)\b/i],
  ['history', /^Historial/, /Resumen/],
  ['Brio', /^Brio/, /Beneficios/],
  ['cards', /^Tarjetas/, /Tus tarjetas/],
  ['bills', /Pagar cuentas/, /Cuentas con deuda/],
  ['coupons', /Cupones Brio/, /Revisa tus cupones/],
  ['store', /Compra aquí/, /Adelanta tu pedido|Elige/],
]

test('from a tap to the content of a page', async ({customer, backend}) => {
  const {page} = customer
  // Granted beforehand, so that no permission prompt holds up the map.
  await page.context().grantPermissions(['geolocation'], {origin: backend.url})
  await page.context().setGeolocation({latitude: -33.4372, longitude: -70.6506})
  await customer.signIn()
  await enterWallet(customer)
  await slowDown(customer)
  const takeLongTasks = await followLongTasks(customer)
  const start = await follow(customer)
  for (const [name, button, sight] of destinations) {
    const times: number[] = []
    const bars: number[] = []
    let longest = 0
    for (let round = 0; round < rounds; round++) {
      await start()
      // Users look at home for a moment before they tap.
      await page.waitForTimeout(1500)
      const seen = await timeTap(customer, button, sight)
      times.push(seen.sight)
      bars.push(seen.bar)
      // Leaves out the tasks that ended before the tap, such as those of the start.
      longest = Math.max(longest, (await takeLongTasks(seen.tap)).longest)
    }
    // Times of 900, 450 and 400 ms print as first 900 and again 400.
    const again = Math.min(...times.slice(1))
    console.log(`${name}: bar ${median(bars)} ms, first ${times[0]} ms, again ${again} ms, longest task ${longest} ms`)
  }

  await start()
  await customer.tap(/^Mapa/)
  await page.waitForTimeout(6000)
  // Discards the tasks of opening the map, so that the next call returns only those of dragging.
  await takeLongTasks()
  for (let stroke = 0; stroke < 10; stroke++) {
    await page.mouse.move(190, 250)
    await page.mouse.down()
    await page.mouse.move(60, 120, {steps: 12})
    await page.mouse.up()
    await page.waitForTimeout(150)
  }
  const dragging = await takeLongTasks()
  for (let turn = 0; turn < 8; turn++) {
    await page.mouse.move(190, 200)
    // Four turns scroll one way and four back, so zooming is measured in both directions.
    await page.mouse.wheel(0, turn < 4 ? 300 : -300)
    await page.waitForTimeout(400)
  }
  const zooming = await takeLongTasks()
  const tell = ({count, longest}: typeof dragging) => `${count} (longest ${longest} ms)`
  console.log(`map: long tasks while dragging ${tell(dragging)}, while zooming ${tell(zooming)}`)
})
