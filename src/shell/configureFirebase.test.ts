import {expect, test, vi} from 'vitest'
import {configureFirebase, type PlatformSteps} from './configureFirebase'

vi.mock('./appLinks', () => ({onAppLink: vi.fn()}))
vi.mock('./push', () => ({setUpPush: vi.fn()}))

const order: (keyof PlatformSteps)[] = [
  'createPlatformApp',
  'setUpPush',
  'configureCrashReporting',
  'onAppLink',
  'setUpRemoteConfig',
  'enableAnalyticsCollection',
]

async function run(failing?: keyof PlatformSteps) {
  const ran: string[] = []
  const step = (name: keyof PlatformSteps) => async () => {
    ran.push(name)
    if (name === failing) throw new Error(name)
  }
  await configureFirebase(
    Object.fromEntries(order.map(name => [name, step(name)])) as Partial<PlatformSteps> as PlatformSteps,
  )
  return ran
}

test('the services of Firebase start one after the other', async () => {
  expect(await run()).toEqual(order)
})

test.each([
  ['createPlatformApp', 1],
  ['setUpPush', 2],
  ['configureCrashReporting', 6],
  ['onAppLink', 6],
  ['setUpRemoteConfig', 5],
  ['enableAnalyticsCollection', 6],
] as const)('when %s fails, %i of them have run', async (failing, count) => {
  expect(await run(failing)).toEqual(order.slice(0, count))
})
