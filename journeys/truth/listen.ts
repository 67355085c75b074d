import type {Page, TestInfo} from '@playwright/test'
import type {Backend} from '../backend'
import type {PhonePage} from '../phone/PhonePage'

/** What a journey has changed in the back end's books, and what the person has read when. */
export type Heard = {
  loses?: string
  /** What it disturbs itself. */
  disturbed: string[]
  changes: {operation: string; at: number}[]
  read: [text: string, at: number][]
  last: string
}

/** Takes part in a journey; loses the answer to one change where the project says so. */
export async function listen(page: Page, backend: Backend, info: TestInfo) {
  const {hand} = page as unknown as PhonePage
  const {loses} = info.project.metadata as {loses?: string}
  await backend.local('changes', {})
  if (loses) await backend.fail({operation: loses, kind: 'hide'})
  const disturbed: string[] = []
  const {fail} = backend
  backend.fail = fault => {
    disturbed.push(fault.operation)
    return fail(fault)
  }
  const read = new Map<string, number>()
  // Also what is there for a moment only, as long as the journey waits for it.
  const {items} = hand
  hand.items = () => {
    const seen = items.call(hand)
    for (const {node, isReachable} of seen) {
      const text = node.type === 'RCTRawText' && isReachable && node.props.text?.trim()
      if (text && !read.has(text)) read.set(text, Date.now())
    }
    return seen
  }
  const looking = setInterval(() => hand.items(), 100)
  return async () => {
    clearInterval(looking)
    backend.fail = fail
    const changes = await backend.local<Heard['changes']>('changes', {})
    const heard: Heard = {loses, disturbed, changes, read: [...read], last: hand.seen()}
    await info.attach('heard', {body: JSON.stringify(heard), contentType: 'application/json'})
  }
}
