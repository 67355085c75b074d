/*
 * Runs the back end over HTTP and WebSocket and checks what a phone or a browser observes:
 * signatures, token replacement, injected faults, resets, live notifications, the browser build
 * and the development proxy. The phone tests share one back end but sign in or register phones of
 * their own, set a fault or a setting through `/local` calls, and then look at the answer and at
 * the stored state. Periods such as the grace of a token pass with `hurry` instead of real
 * waiting. The browser build and the proxy get servers of their own, which must be closed
 * afterwards.
 */
import {createServer} from 'node:http'
import {mkdirSync, mkdtempSync, writeFileSync} from 'node:fs'
import {networkInterfaces, tmpdir} from 'node:os'
import {join} from 'node:path'
import {afterAll, beforeAll, describe, expect, test} from 'vitest'
import {WebSocket, WebSocketServer} from 'ws'
import {startBackend} from '../main'
import {parseInboxResponse} from '@/session/inbox/inbox'
import {runBackend} from '../test/backend'
import {Phone} from '../test/client'

const backend = runBackend()
const record = 'telefono/personas/validaequipo'

describe('a signed call', () => {
  test('is refused when its signature covers another text, or its token is unknown', async () => {
    const phone = await backend.phone().signIn()
    // The signature covers '{}', which is also the default body of `send`. The first call
    // therefore passes, and each later one differs from it in a single thing.
    const headers = {access_token: phone.token, firma: phone.sign('{}')}
    const send = (changed: object, body = '{}') =>
      phone.fetch('POST', `/people/TE1/PR/${record}`, {...headers, ...changed}, body)

    expect((await send({})).status).toBe(200)
    // '{ }' is the same JSON value as '{}' but another text, so this passes only if the signature
    // is checked over the body as it was sent.
    expect((await send({}, '{ }')).status).toBe(401)
    expect((await send({firma: ''})).status).toBe(401)
    expect((await send({access_token: 'unknown'})).status).toBe(401)
  })

  test.each(['no json', '[]', 'null', '{"telefono":"many"}'])(
    'is answered with 400 when its body is %s',
    async body => {
      const phone = backend.phone()
      await phone.register()
      // The signature fits each of the bodies, so the 400 must come from reading the body and not
      // from a failed signature.
      const headers = {access_token: phone.token, firma: phone.sign(body)}
      const answer = await phone.fetch('POST', '/security/PER1/ingreso/telefono', headers, body)
      expect(answer).toMatchObject({status: 400, body: {statusCode: '400'}})
    },
  )

  test('may use a replaced token for a short time', async () => {
    const phone = await backend.phone().signIn()
    // The next call replaces `phone.token`, so the first pair is kept here. `statusWith` signs
    // with the first secret for both tokens, because a new token leaves the secret of its session
    // as it was.
    const [old, secret] = [phone.token, phone.secret]
    await phone.security('ingreso/equipo', {...phone.description, access_token: old})
    const newer = phone.token
    const statusWith = async (token: string) => {
      Object.assign(phone, {token, secret})
      return (await phone.people(record)).status
    }
    // The order matters: using the old token retires nothing newer. The first request signed with
    // the newer token gives the old one 60 more seconds, within which the third call still passes.
    expect([await statusWith(old), await statusWith(newer), await statusWith(old)]).toEqual([200, 200, 200])
    // One second more than the grace of 60, so the old token has reached its `retiresAt` and is
    // deleted when it is looked up.
    await phone.hurry(61)
    expect([await statusWith(old), await statusWith(newer)]).toEqual([401, 200])
  })
})

test('a token without its secret locks nobody out', async () => {
  const phone = await backend.phone().signIn()
  const thief = backend.phone()
  thief.token = phone.token
  // The token alone is enough to get a new one, but without the matching secret no request can be
  // signed with it.
  await thief.security('ingreso/equipo', {...phone.description, access_token: phone.token})
  expect(thief.token).not.toBe(phone.token)
  expect((await thief.people(record)).status).toBe(401)
  // If the refused request had retired the phone's token, its 60 seconds of grace would be over by
  // now.
  await phone.hurry(61)
  expect((await phone.people(record)).status).toBe(200)
})

describe('the next call', () => {
  // Each row holds a name, the fault, what the phone receives, and whether the message is marked
  // as read all the same. A lost answer is the one case where the change has been made although
  // the phone hears nothing.
  test.each([
    ['times out', {kind: 'timeout'}, {status: 408}, false],
    ['gets an HTTP status', {kind: 'status', status: 503}, {status: 503}, false],
    ['is refused', {kind: 'refuse'}, {status: 200, body: {statusCode: '400'}}, false],
    ['finds no connection', {kind: 'offline'}, 'no answer', false],
    ['loses its answer', {kind: 'lose'}, 'no answer', true],
  ])('%s', async (_, fault, expected, isCarriedOut) => {
    const phone = await backend.phone().signIn()
    // The fault is bound to ACTUALIZA, so the CONSULTA that `isRead` sends neither suffers from it
    // nor uses it up.
    await phone.local('faults', {operation: 'ACTUALIZA', ...fault})
    const answer = await markRead(phone).catch(() => 'no answer')
    if (typeof expected === 'string') expect(answer).toBe(expected)
    else expect(answer).toMatchObject(expected)
    expect(await isRead(phone)).toBe(isCarriedOut)

    // A fault hits one call: the repeated one goes through. After a lost answer it repeats a
    // change that was already made, which must do no harm.
    await markRead(phone)
    expect(await isRead(phone)).toBe(true)
  })
})

test('a late request has no response, and is carried out later', async () => {
  const phone = await backend.phone().signIn()
  await phone.local('faults', {operation: 'ACTUALIZA', kind: 'late', seconds: 30})
  await expect(markRead(phone)).rejects.toThrow()
  expect(await isRead(phone)).toBe(false)
  await phone.hurry(30)
  // Polled, because the delayed change may be completed only after `hurry` has returned.
  await expect.poll(() => isRead(phone)).toBe(true)
})

test('"hide" drops the response to a change', async () => {
  const phone = await backend.phone().signIn()
  const listChanges = () => phone.local('changes', {})
  await listChanges()
  // This fault names the endpoint rather than the action, so it also matches the CONSULTA of
  // `isRead`. That one must still be answered, as only changes lose their response.
  await phone.local('faults', {operation: 'telefono/personas/mensajeriainput', kind: 'hide'})
  expect(await isRead(phone)).toBe(false)
  await expect(markRead(phone)).rejects.toThrow()
  // The lengths must match too: the hidden change is listed, and the CONSULTA sent before it is
  // not.
  expect((await listChanges()).body).toMatchObject([{operation: 'ACTUALIZA'}])
  expect(await isRead(phone)).toBe(true)
})

const markRead = (phone: Phone) => phone.channel('mensajeriainput', 'ACTUALIZA', {idMensaje: 'aviso-1'})

/**
 * Reads the flag through `parseInboxResponse`, so an answer that this parser can't read fails the
 * test as well. The inbox must contain 'aviso-1', otherwise the last line throws.
 */
async function isRead(phone: Phone) {
  const {data} = await phone.channel('mensajeriainput', 'CONSULTA')
  const {buzon} = parseInboxResponse((data.data as {mensajes: unknown}).mensajes)
  return buzon.find(message => message.idMensaje === 'aviso-1')!.content.leido
}

test('a reset deletes all changes, and sessions unless they are to be kept', async () => {
  const phone = await backend.phone().signIn()
  await markRead(phone)
  // The phone can still ask for its inbox afterwards because its session was kept. The full reset
  // has to come last, since it makes the token unknown.
  await phone.local('reset', {keepSessions: true})
  expect(await isRead(phone)).toBe(false)
  await phone.local('reset')
  expect((await phone.people(record)).status).toBe(401)
})

test('phones are notified at once of changed settings and of pushes to their user', async () => {
  const phone = await backend.phone().signIn()
  const socket = new WebSocket(`${backend.url.replace('http', 'ws')}/platform/live?device=${phone.id}`)
  const heard: unknown[] = []
  socket.on('message', (message: Buffer) => heard.push(JSON.parse(message.toString())))
  // A push sent before the connection is open could be missed, so the test waits for it.
  await new Promise(resolve => socket.once('open', resolve))

  await phone.local('remote-config', {limite_max_propina: 5000})
  await phone.local('push', {phone: 56911111111, notification: {title: 'Hola', body: 'Ana'}, data: {url: '/cupones'}})
  // The device belongs to the user with the other number, so this push must not arrive: two
  // messages are expected after three calls.
  await phone.local('push', {phone: 56922222222, data: {}})
  await expect.poll(() => heard).toHaveLength(2)
  expect(heard).toEqual([
    {type: 'remote-config'},
    {type: 'push', notification: {title: 'Hola', body: 'Ana'}, data: {url: '/cupones'}},
  ])
  // The setting was given as the number 5000 and is read back as text.
  expect((await phone.fetch('GET', '/local/remote-config')).body.limite_max_propina).toBe('5000')

  // The app was deleted and installed again, for another user.
  await new Phone(backend.url, phone.id).signIn({phone: 56922222222})
  // The socket has stayed open for the same device, which now belongs to the second user. Pushes
  // to the first number must no longer reach it.
  await phone.local('push', {phone: 56911111111, data: {}})
  await phone.local('push', {phone: 56922222222, data: {url: '/misCompras'}})
  await expect.poll(() => heard).toHaveLength(3)
  // A push that had wrongly gone to this device would stand here instead, because the messages
  // keep their order.
  expect(heard[2]).toEqual({type: 'push', data: {url: '/misCompras'}})
  socket.close()
})

/**
 * The first IPv4 address that isn't loopback, or undefined on a machine without a network, where
 * the test is skipped.
 */
const otherAddress = Object.values(networkInterfaces())
  .flat()
  .find(address => address?.family === 'IPv4' && !address.internal)?.address

test.skipIf(!otherAddress)('the controls answer this machine only', async () => {
  const url = backend.url.replace('localhost', otherAddress!)
  // The request starts on this machine but goes through its network address, and that is enough to
  // be refused. The font shows that the server does answer there.
  expect((await fetch(`${url}/local/outbox`)).status).toBe(403)
  expect((await fetch(`${url}/platform/fonts/quicksand.css`)).status).toBe(200)
})

describe('the browser build', () => {
  const webRoot = mkdtempSync(join(tmpdir(), 'orvel-web-'))
  mkdirSync(join(webRoot, 'js'))
  writeFileSync(join(webRoot, 'index.html'), '<html>start</html>')
  const script = `js/entry-0a1b2c3d4e5f.js`
  writeFileSync(join(webRoot, script), 'run()'.repeat(100))
  let web: Awaited<ReturnType<typeof startBackend>>
  beforeAll(async () => void (web = await startBackend({port: 0, webRoot})))
  afterAll(() => web.close())

  // A path without a file, such as /hq/profile, gets the start page. A missing script or an
  // unknown call stays a 404, because a page in its place would be taken for code or for an
  // answer. The script may be cached for 31536000 seconds, which are 365 days, while the page is
  // checked each time.
  test.each([
    ['/', 200, 'no-cache', true],
    ['/index.html', 200, 'no-cache', true],
    ['/hq/profile?x=1', 200, 'no-cache', true],
    [`/${script}`, 200, 'public, max-age=31536000, immutable', false],
    ['/js/missing.js', 404, null, false],
    ['/people/TE1/PR/unknown', 404, null, false],
  ])('%s gives %i', async (path, status, caching, isPage) => {
    const answer = await fetch(web.url + path)
    expect(answer.status).toBe(status)
    expect(answer.headers.get('cache-control')).toBe(caching)
    // In a frame another page could steal taps.
    expect(answer.headers.has('content-security-policy')).toBe(isPage)
  })

  test('comes compressed', async () => {
    const answer = await fetch(`${web.url}/${script}`, {headers: {'Accept-Encoding': 'gzip'}})
    expect(answer.headers.get('content-encoding')).toBe('gzip')
    // `fetch` unpacks the body itself, so the text is compared in its original form.
    expect(await answer.text()).toContain('run()run()')
  })
})

test('in development the bundler handles all other requests, also WebSocket connections', async () => {
  // Stands in for the bundler and echoes the method and URL, which shows that the proxy passes on
  // both, including the query.
  const bundler = createServer((request, answer) => answer.end(`${request.method} ${request.url}`)).listen(0)
  new WebSocketServer({server: bundler}).on('connection', socket =>
    socket.on('message', (message: Buffer) => socket.send(`heard ${message.toString()}`)),
  )
  const dev = await startBackend({port: 0, bundlerPort: (bundler.address() as {port: number}).port})
  const page = await fetch(`${dev.url}/index.bundle?platform=web`, {method: 'POST', body: 'x'})
  expect(await page.text()).toBe('POST /index.bundle?platform=web')
  // The bundler above sets no such header, so the back end must have added it.
  expect(page.headers.get('cross-origin-opener-policy')).toBe('same-origin')

  const socket = new WebSocket(`${dev.url.replace('http', 'ws')}/hot`)
  socket.once('open', () => socket.send('me'))
  expect(await new Promise(resolve => socket.once('message', (message: Buffer) => resolve(message.toString())))).toBe(
    'heard me',
  )
  // Open connections can keep a server from closing, so the socket is cut without a closing
  // handshake before both servers are shut down.
  socket.terminate()
  await dev.close()
  bundler.closeAllConnections()
  bundler.close()
})
