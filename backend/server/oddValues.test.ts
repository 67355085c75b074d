/*
 * Calls the handlers in the open, phone, user and channel groups of each feature with unusual
 * texts and numbers, and expects that none of them fails in an uncontrolled way. The bodies aren't
 * written down here: `ask` starts with an empty one, and `complete` adds the field that each
 * `UnreadableRecord` asks for. An `HttpError` counts as a proper refusal. All handlers share one
 * world, and failures are gathered so that one run reports them all.
 */
import {afterEach, expect, test, vi} from 'vitest'
import {exactly, record, UnreadableRecord, type Fields} from '@/values/records'
import {HttpError} from './answers'
import {Connections} from './connections'
import type {Handler, UserCall} from './feature'
import {findFeatures} from './findFeatures'
import {createWorld} from './world'

type Json = Record<string, unknown>

afterEach(() => vi.restoreAllMocks())

/** Sets a value of the expected type at the path that the error names: "envios[0].orderId: text expected". */
function complete(body: Json, complaint: string, odd: Json) {
  // A message in another form makes this throw a TypeError, which ends up in `fallen`.
  const [, path = '', kind = ''] = /^(.*?): (.*) expected$/.exec(complaint)!
  // For "envios[0].orderId" the keys are envios, 0 and orderId, so `inner` becomes
  // `body.envios[0]`.
  const keys = path.match(/[^.[\]]+/g)!
  const inner = keys.slice(0, -1).reduce<Json>((object, key) => object[key] as Json, body)
  // A list gets one empty object, so that the next complaint can name a field inside it. Kinds
  // that are missing here, text and number, take the odd value.
  const value = {object: {}, list: [{}], date: '2026-01-01', 'true or false': true}[kind]
  Object.defineProperty(inner, keys.at(-1)!, {value: value ?? odd[kind], writable: true, enumerable: true})
}

/** Repeats the request until the operation has all the fields that it reads. */
async function ask(handler: Handler<never>, call: Partial<UserCall>, odd: Json) {
  const body: Json = {}
  // Each failed round fills in one field. The limit ends the loop if a handler keeps complaining.
  for (let missing = 0; missing < 60; missing++) {
    try {
      const read = <F extends Fields>(fields: F) => exactly(record(fields))(body)
      // Without `await` a rejected promise would leave the function before the `catch` could see
      // it.
      return await handler({...call, body, read} as never)
    } catch (error) {
      if (error instanceof HttpError) return undefined
      if (!(error instanceof UnreadableRecord)) throw error
      complete(body, error.message, odd)
    }
  }
  throw new Error('never satisfied')
}

test.each([
  ['names of every object', {text: '__proto__', number: -1}],
  ['empty texts and more than there is', {text: '', number: Infinity}],
  ['words of a program', {text: 'constructor', number: Number.MAX_SAFE_INTEGER}],
])(
  'no operation falls over %s',
  async (_, odd) => {
    // Also catches errors that the code logs instead of throwing.
    const failures = vi.spyOn(console, 'error').mockImplementation(() => {})
    const features = await findFeatures()
    const world = createWorld(features, {connections: new Connections(), restart() {}})
    const device = world.devices.save({id: 'phone', pushToken: '', sessionId: ''})
    const fallen: string[] = []
    for (const {open, phone, user: signedIn, channels = {}} of features) {
      const operations = Object.assign({}, open, phone, signedIn, ...Object.values(channels)) as Record<
        string,
        Handler<never>
      >
      for (const [name, handler] of Object.entries(operations)) {
        const session = {...world.sessions.begin(device.id, ''), provenPhone: world.people.ana.phone}
        // Answers to whatever name a handler looks up, so nobody has to list the parameters.
        // Listing its keys still yields none.
        const words = new Proxy({}, {get: () => odd.text}) as Record<string, string>
        const call = {
          world,
          device,
          session,
          user: world.people.ana,
          now: world.clock.now,
          origin: 'http://localhost',
          query: words,
          params: words,
          headers: words,
          newToken: () => '',
          form: async () => new Map(),
        }
        await ask(handler, call, odd).catch(error => fallen.push(`${name}: ${String(error)}`))
      }
    }
    // Moved before the assertions, so that an error logged meanwhile counts, too.
    world.clock.forward(600)
    world.clock.stop()
    expect(fallen).toEqual([])
    expect(failures).not.toHaveBeenCalled()
  },
  60_000,
)
