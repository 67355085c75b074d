import type {PushMessage} from './pushMessage'

/** Push messages never start the app in a browser. */
export const takeLaunchingMessage = (): PushMessage | undefined => undefined
