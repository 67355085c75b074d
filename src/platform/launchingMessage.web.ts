import type {PushMessage} from './pushMessage'

/** A browser is never started by a push. */
export const launchingMessage = (): PushMessage | undefined => undefined
