/*
 * Sends malformed, misdirected and oversized requests to a running back end, and expects a fitting
 * status or a closed connection. Raw sockets carry what `fetch` would refuse to send or would set
 * itself, such as the Host header. An ordinary request after each test shows that the back end
 * still responds.
 */
import {connect} from 'node:net'
import {afterEach, expect, test} from 'vitest'
import {WebSocket} from 'ws'
import {runBackend} from '../test/backend'

const backend = runBackend()

/** Sends raw bytes. Returns the first line of the response, or nothing when the connection was closed. */
function send(...lines: string[]): Promise<string> {
  const {hostname, port} = new URL(backend.url)
  return new Promise(resolve => {
    let heard = ''
    // The two empty strings end the text with a blank line, which completes the headers of a
    // request without a body.
    const socket = connect(Number(port), hostname, () => socket.write([...lines, '', ''].join('\r\n')))
    socket.on('data', data => {
      heard += data.toString()
      // The first piece is enough for the status line. Waiting for the back end to close a
      // kept-alive connection would take longer.
      socket.destroy()
    })
    // An error without a listener would be thrown. "close" follows it and resolves the promise,
    // with an empty text if nothing was received.
    socket.on('error', () => {})
    socket.on('close', () => resolve(heard.split('\r\n')[0] ?? ''))
  })
}

const local = 'Host: localhost'
const upgrade = ['Connection: Upgrade', 'Upgrade: websocket', 'Sec-WebSocket-Version: 13']
const form = ['Content-Type: multipart/form-data; boundary=x', 'Content-Length: 4', '', 'none']

afterEach(async () => {
  expect((await fetch(`${backend.url}/platform/fonts/quicksand.css`)).status).toBe(200)
})

// "%E0%A4%A" breaks off inside an escape, so decoding it throws. "%2f" becomes a slash only when
// decoded, after the URL's own ".." parts were resolved. Ports don't count for "same-site", so a
// page on another port of localhost sends that value, too.
test.each([
  ['a live connection to an address that is none', ['GET // HTTP/1.1', local, ...upgrade], ''],
  ['a live connection without its key', ['GET /platform/live HTTP/1.1', local, ...upgrade], '400'],
  ['an address that is none', ['GET // HTTP/1.1', local], '400'],
  ['half a letter in an address', ['GET /%E0%A4%A HTTP/1.1', local], '400'],
  ['a way out of the folder', ['GET /..%2f..%2f..%2fpackage.json HTTP/1.1', local], '404'],
  ['a host that would end a text', ['GET /platform/fonts/quicksand.css HTTP/1.1', 'Host: a"b'], '400'],
  ['a key given twice', ['GET /platform/places/place/textsearch/json?query=a&query=b HTTP/1.1', local], '200'],
  ['a form that is none', ['POST /platform/banco/fin_flujo1 HTTP/1.1', local, ...form], '400'],
  ['a name of every object', ['GET /resources/terminos/__proto__.html HTTP/1.1', local], '404'],
  ['a control by another name', ['GET /local/outbox HTTP/1.1', 'Host: evil.example'], '403'],
  ['a control from a page of another port', ['POST /local/reset HTTP/1.1', local, 'Sec-Fetch-Site: same-site'], '403'],
  ['no request at all', ['\u0000\u0001 nonsense'], '400'],
])('responds to %s, and continues', async (_, lines, status) => {
  expect(await send(...lines)).toContain(status)
})

test('an address can not inject a script into a page', async () => {
  const page = await fetch(`${backend.url}/resources/sitio/${encodeURIComponent('<img src=x onerror=alert(1)>')}`)
  expect(await page.text()).not.toMatch(/<img/i)
})

test('the size of requests and WebSocket messages is limited, also when they are compressed', async () => {
  const post = async (path: string, bytes: number, type = 'application/json') =>
    (await fetch(backend.url + path, {method: 'POST', headers: {'Content-Type': type}, body: '['.repeat(bytes)})).status
  const form = 'multipart/form-data; boundary=x'
  // Requests without a user have a lower limit, because anybody can send them and some are stored.
  for (const path of ['/security/PER1/ingreso/equipo', '/security/PER1/ingreso/mail', '/platform/analytics/firebase']) {
    // 10,000 bytes are above the 8000 for requests without a user, but far below the general
    // 200,000.
    for (const type of ['application/json', form]) expect(await post(path, 10_000, type)).toBe(413)
  }
  expect(await post('/people/TE1/PR/telefono/personas/validaequipo', 1e6)).toBe(413)
  // The unknown key is refused with 403 instead of 413, because an upload's address is checked
  // before its size matters.
  expect(await post('/platform/declaraciones?key=unknown', 20e6, form)).toBe(403)
  const user = await backend.phone().signIn()
  // This body is small enough, but its text of 3000 characters exceeds the 2000 that an operation
  // reads.
  expect((await user.channel('mensajeriainput', 'ACTUALIZA', {idMensaje: 'x'.repeat(3000)})).status).toBe(413)

  const socket = new WebSocket(`${backend.url.replace('http', 'ws')}/platform/live?device=x`)
  // A million equal characters compress to a few kilobytes at most, so the limit has to count the
  // decompressed message. 1009 is the WebSocket code for a message that is too big.
  socket.once('open', () => socket.send('0'.repeat(1e6)))
  expect(await new Promise(resolve => socket.once('close', resolve))).toBe(1009)
})
