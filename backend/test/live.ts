/*
 * Lets a test follow a pump or till over a WebSocket. It enrols with the phone's token, then hands
 * out the incoming messages one at a time in order of arrival.
 */
import {randomUUID} from 'node:crypto'
import {WebSocket} from 'ws'
import {setting} from '@/platform/settings'
import type {Phone} from './client'

export interface Frame<Data> {
  tipoMensaje: string
  idMensaje?: string
  statusCode?: string
  data: Data
}

/** Scans the code of a pump or a till. Each call of `next` returns the next message from there. */
export async function enrol<Data>(backendUrl: string, phone: Phone, code: string, visit: string = randomUUID()) {
  // Replacing just "http" also turns "https" into "wss".
  const url = `${backendUrl.replace('http', 'ws')}/live/te1/PR?token=${setting('LIVE_SOCKET_TOKEN')}&idCliente=phone`
  const socket = new WebSocket(url, {headers: {access_token: phone.token}})
  const frames: Frame<Data>[] = []
  // Calls of `next` that came before their message. A message goes to the oldest of them, and into
  // `frames` only if none waits.
  const waiting: ((frame: Frame<Data>) => void)[] = []
  socket.on('message', data => {
    const frame = JSON.parse(String(data as Buffer)) as Frame<Data>
    const take = waiting.shift()
    if (take) take(frame)
    else frames.push(frame)
  })
  // A socket that is still connecting cannot send, so the enrolment waits for "open".
  await new Promise(open => socket.once('open', open))
  const enrolment = {
    valorQr: code,
    evento_id: visit,
    tipoMensaje: 'inscribeSurtidor',
    idMensaje: 'm1',
    idCliente: '',
  }
  socket.send(JSON.stringify(enrolment))
  return {
    socket,
    next: () => Promise.resolve(frames.shift() ?? new Promise<Frame<Data>>(take => waiting.push(take))),
  }
}
