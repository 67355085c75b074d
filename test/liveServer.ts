/*
 * Plays the server's side of a WebSocket inside the test. The app's sockets are collected in
 * `sockets`, and the test sends events or drops the connection through the newest one.
 */
import {vi} from 'vitest'

vi.mock('@/platform/phone/keepAwake', () => ({keepScreenOn: vi.fn(() => vi.fn())}))

/**
 * Replaces the WebSocket server of pumps and tills. `respond` returns the response to an enrolment, or `undefined` to
 * stay silent.
 */
export function liveServer(respond: () => object | '' | undefined) {
  const sockets: LiveSocket[] = []
  class LiveSocket {
    static OPEN = 1
    readyState = 1
    onopen?: () => void
    onclose?: () => void
    onmessage?: (event: {data: string}) => void
    constructor() {
      sockets.push(this)
      // Waits a microtask, because the app can set `onopen` only after the constructor has
      // returned.
      queueMicrotask(() => this.onopen?.())
    }
    send(text: string) {
      const {tipoMensaje, idMensaje} = JSON.parse(text)
      const isEnrolment = tipoMensaje === 'inscribeSurtidor'
      // Any message other than an enrolment is answered as a keep-alive.
      const reply = isEnrolment ? respond() : {tipoMensaje: 'keepAliveResponse'}
      // The fields of `reply` come last, so its own `tipoMensaje` replaces "respuestaInscripcion".
      // The returned `idMensaje` lets the app match the response to its request.
      if (reply) queueMicrotask(() => this.tell({tipoMensaje: 'respuestaInscripcion', idMensaje, ...reply}))
    }
    tell(frame: object) {
      this.onmessage?.({data: JSON.stringify(frame)})
    }
    close() {
      // 3 is CLOSED. `onclose` is not called here, only when the test drops the connection.
      this.readyState = 3
    }
  }
  vi.stubGlobal('WebSocket', LiveSocket)
  return {
    get connections() {
      // Counts closed sockets too, so a reconnection raises it.
      return sockets.length
    },
    send: (tipoMensaje: 'eventoSurtidor' | 'eventoCaja', data: object) => sockets.at(-1)?.tell({tipoMensaje, data}),
    closeConnection() {
      sockets.at(-1)?.close()
      sockets.at(-1)?.onclose?.()
    },
  }
}
