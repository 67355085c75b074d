import type {Page, TestInfo} from '@playwright/test'
import type {Backend} from '../backend'
import type {PhonePage} from '../phone/PhonePage'

/** What a journey has changed in the back end's books, and what the person has read when. */
export type Heard = {
  loses?: string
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
  const read = new Map<string, number>()
  const look = () => {
    for (const {node, isReachable} of hand.items()) {
      const text = node.type === 'RCTRawText' && isReachable && node.props.text?.trim()
      if (text && !read.has(text)) read.set(text, Date.now())
    }
  }
  const looking = setInterval(look, 100)
  return async () => {
    clearInterval(looking)
    const changes = await backend.local<Heard['changes']>('changes', {})
    const heard: Heard = {loses, changes, read: [...read], last: hand.seen()}
    await info.attach('heard', {body: JSON.stringify(heard), contentType: 'application/json'})
  }
}
