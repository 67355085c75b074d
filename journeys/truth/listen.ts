import type {Page, TestInfo} from '@playwright/test'
import type {Backend} from '../backend'
import type {PhonePage} from '../phone/PhonePage'

/** Which operations of a journey have changed data, and which texts the user has read at what time. */
export type Heard = {
  /** The operation whose response was lost. */
  loses?: string
  /** Operations that the journey itself makes fail. */
  disturbed: string[]
  changes: {operation: string; at: number}[]
  read: [text: string, at: number][]
  last: string
}

/** Records a journey. If the project names an operation, the response to its first change is lost. */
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
  // Records texts that are only visible for a moment, too.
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
