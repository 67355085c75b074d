import {afterEach, expect, test, vi} from 'vitest'
import {LiveSession} from './LiveSession'

afterEach(() => {
  vi.useRealTimers()
  vi.unstubAllGlobals()
})

test('the pauses grow for a pump that responds to each enrolment and closes the connection', async () => {
  vi.useFakeTimers()
  let connections = 0
  class HangsUp {
    static OPEN = 1
    readyState = 1
    onopen?: () => void
    onclose?: () => void
    onmessage?: (event: {data: string}) => void
    constructor() {
      connections++
      queueMicrotask(() => this.onopen?.())
    }
    send(frame: string) {
      const {idMensaje} = JSON.parse(frame)
      setTimeout(() => {
        this.onmessage?.({data: JSON.stringify({tipoMensaje: 'respuestaInscripcion', idMensaje, statusCode: '200'})})
        setTimeout(() => this.onclose?.())
      }, 20)
    }
    close() {}
  }
  vi.stubGlobal('WebSocket', HangsUp)
  const session = new LiveSession('16000101')
  const enrolled = session.enrol()
  await vi.advanceTimersByTimeAsync(20)
  await enrolled
  session.follow('eventoSurtidor', () => {})
  await vi.advanceTimersByTimeAsync(5000)
  expect(connections).toBeLessThan(8)
  session.stop()
})
