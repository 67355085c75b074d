import type {PushMessage} from './pushMessage'

/** A browser is never started by a push. */
export const takeLaunchingMessage = (): PushMessage | undefined => undefined
