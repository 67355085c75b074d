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
    const socket = connect(Number(port), hostname, () => socket.write([...lines, '', ''].join('\r\n')))
    socket.on('data', data => {
      heard += data.toString()
      socket.destroy()
    })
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

test.each([
  ['a live connection to an address that is none', ['GET // HTTP/1.1', local, ...upgrade], ''],
  ['a live connection without its key', ['GET /platform/live HTTP/1.1', local, ...upgrade], '400'],
  ['an address that is none', ['GET // HTTP/1.1', local], '400'],
  ['half a letter in an address', ['GET /%E0%A4%A HTTP/1.1', local], '400'],
  ['a way out of the folder', ['GET /..%2f..%2f..%2fpackage.json HTTP/1.1', local], '404'],
  ['a host that would end a text', ['GET /platform/fonts/quicksand.css HTTP/1.1', 'Host: a"b'], '400'],
  ['a key given twice', ['GET /platform/places/place/textsearch/json?query=a&query=b HTTP/1.1', local], '200'],
  ['a form that is none', ['POST /platform/declaraciones HTTP/1.1', local, ...form], '400'],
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

test('events of unlimited size are refused, because they would fill the memory', async () => {
  const send = (text: string) =>
    fetch(`${backend.url}/platform/analytics/firebase`, {method: 'POST', body: JSON.stringify({name: text})})
  expect([(await send('tap')).status, (await send('x'.repeat(1e6))).status]).toEqual([200, 413])
})

test('the size of requests and WebSocket messages is limited, also when they are compressed', async () => {
  const post = (path: string, bytes: number, type = 'application/json') =>
    fetch(backend.url + path, {method: 'POST', headers: {'Content-Type': type}, body: '['.repeat(bytes)})
  const form = 'multipart/form-data; boundary=x'
  for (const type of ['application/json', form]) {
    expect((await post('/security/PER1/ingreso/equipo', 1e6, type)).status).toBe(413)
  }
  // Only photos for the bank may be larger.
  expect((await post('/platform/declaraciones', 1e6, form)).status).toBe(400)

  const socket = new WebSocket(`${backend.url.replace('http', 'ws')}/platform/live?device=x`)
  socket.once('open', () => socket.send('0'.repeat(1e6)))
  expect(await new Promise(resolve => socket.once('close', resolve))).toBe(1009)
})
