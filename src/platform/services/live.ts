/*
 * Hands each message from one shared WebSocket to the listeners of its type. The first
 * onLiveMessage opens the connection, and after a close it is opened again following a growing
 * delay.
 */
import {address} from '../address'
import {getDeviceId} from '../device'
import {spread} from '@/values/pause'
import {log} from '../log'

/*
 * One WebSocket connection to the local stand-in of Firebase, for push messages and changes of the remote
 * configuration.
 */

type Message = {type: string; [key: string]: unknown}
type Listener = (message: Message) => void

const listeners = new Map<string, Set<Listener>>()
let socket: WebSocket | undefined
let wasBroken = false
let retryIn = 1000

/** Sent to listeners after reconnecting: messages sent meanwhile are lost. */
export const lineRestored = 'line-restored'

export function onLiveMessage(type: string, listener: Listener): () => void {
  const known = listeners.get(type) ?? new Set()
  listeners.set(type, known.add(listener))
  connect()
  // Removes only the listener; the connection stays open even without any.
  return () => void known.delete(listener)
}

function tell(message: Message) {
  for (const listener of listeners.get(message.type) ?? []) listener(message)
}

function connect() {
  const messages = address('MESSAGES_URL')
  // A new listener may have connected during the wait for a retry, which then ends here instead of
  // opening a second socket.
  if (socket || !messages) return
  const connection = new WebSocket(`${messages.replace(/^http/, 'ws')}?device=${encodeURIComponent(getDeviceId())}`)
  socket = connection
  connection.onopen = () => {
    retryIn = 1000
    if (wasBroken) tell({type: lineRestored})
  }
  connection.onmessage = event => {
    try {
      tell(JSON.parse(String(event.data)) as Message)
    } catch (error) {
      log.error('[live] error: ', error)
    }
  }
  connection.onclose = () => {
    socket = undefined
    wasBroken = true
    setTimeout(connect, spread(retryIn))
    // The base delay grows from 1000 to 2000, 4000 and so on; after 32000 it stays at 60000 until
    // a connection opens.
    retryIn = Math.min(retryIn * 2, 60_000)
  }
}
