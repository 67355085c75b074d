import {randomUUID} from 'node:crypto'
import {or, record, text, whole} from '../../src/values/records'
import {refused, result} from '../server/answers'
import {day} from '../server/dates'
import type {Feature, UserCall} from '../server/feature'
import {appLink} from '../server/links'
import type {User} from '../server/users'
import type {World} from '../server/world'

/** Money that one person asks of another, or has sent them. */
export interface Message {
  id: string
  at: number
  from: User
  /** Nobody before a QR charge is paid. */
  to?: User
  kind: 'COBRO' | 'COBROQR' | 'PAGO'
  state: 'CREADA' | 'CERRADA_OK' | 'RECHAZADA' | 'ELIMINADA'
  pesos: number
  comment: string
  reaction?: string
}

declare module '../server/world' {
  interface World {
    /** Newest first. */
    walletMessages: Message[]
  }
}

export const messages: Feature = {seed: seedMessages}

export const messageOperations = {
  gateway_mensajes_consultar: listMessages,
  gateway_mensajes_modificar: changeState,
  gateway_mensajes_crearqr: createQrCharge,
  gateway_mensajes_leeqr: readQrCharge,
}

export function tellMessage(message: Message, user: User) {
  const isOwn = message.from === user
  const other = (isOwn ? message.to : message.from) ?? message.from
  const seconds = Math.floor(message.at / 1000)
  return {
    nombreContactoMovimiento: `${other.name} ${other.surname}`,
    telefonoMovimiento: String(other.phone),
    moneda: 'CLP',
    mensajeEstado: message.state,
    mensajeOrigen: 'DRAVI',
    mensajeId: message.id,
    mensajeSubEstado: '',
    comentario: message.comment,
    mensajeMonto: message.pesos,
    mensajeTipo: message.kind,
    mensajeFechaEpoch: seconds,
    mensajeFechaInicioUtc: seconds,
    flagOrigenUsuario: isOwn ? 1 : 0,
    reaccion: message.reaction ?? '',
  }
}

const isOf = (user: User) => (message: Message) => message.from === user || message.to === user

function listMessages({world, user, read}: UserCall) {
  const {aliasTelefono} = read({tipoConsulta: text, aliasTelefono: or(text, undefined)})
  const own = world.walletMessages.filter(isOf(user))
  const tell = (list: Message[]) => list.map(message => tellMessage(message, user))
  if (aliasTelefono) {
    return result({
      mensajes: tell(own.filter(({from, to}) => [from, to].some(who => String(who?.phone) === aliasTelefono))),
    })
  }
  const open = own.filter(({kind, state}) => kind === 'COBRO' && state === 'CREADA')
  return result({
    mensajes: tell(own.filter(({kind, state}) => kind !== 'COBROQR' || state === 'CERRADA_OK')),
    pagosPendientes: tell(open.filter(({to}) => to === user)),
    cobrosPendientes: tell(open.filter(({from}) => from === user)),
  })
}

const validity = 300

/** Whoever scans the code and has a wallet may pay. */
function createQrCharge({world, user, read}: UserCall) {
  const {monto, comentario} = read({monto: whole, comentario: text, mensajeTipo: text})
  if (monto < 1 || monto > 500_000) return refused('El máximo a cobrar es $500.000', '400')
  const id = randomUUID()
  const charge = {
    id,
    at: world.clock.now(),
    from: user,
    kind: 'COBROQR',
    state: 'CREADA',
    pesos: monto,
    comment: comentario,
  }
  world.walletMessages.unshift(charge as Message)
  return result({mensajeId: id, tiempo_caducidad: validity, deeplink: appLink(`/billeteracobroqr?mensajeId=${id}`)})
}

function readQrCharge({world, read}: UserCall) {
  const {mensajeId} = read({mensajeId: text})
  const charge = world.walletMessages.find(({id, kind}) => id === mensajeId && kind === 'COBROQR')
  const isOver = charge?.state === 'CREADA' && world.clock.now() > charge.at + validity * 1000
  if (!charge || isOver) return refused('Este código ya no es válido.', '404')
  return result({
    mensajeId,
    monto: charge.pesos,
    moneda: 'CLP',
    mensajeOrigen: 'DRAVI',
    mensajeTipo: charge.kind,
    mensajeEstado: charge.state,
    cuentaIdCredito: charge.from.accountNumber,
    nombreLegalCredito: `${charge.from.name} ${charge.from.surname}`,
    comentario: charge.comment,
  })
}

/** Who asked for money may take that back, and who was asked may refuse. */
function changeState({world, user, read}: UserCall) {
  const {mensajeId, data} = read({
    accion: text,
    mensajeId: text,
    data: record({estado: text, reaccion: or(text, '')}),
  })
  const message = world.walletMessages.find(({id}) => id === mensajeId)
  const allowed = message?.from === user ? 'ELIMINADA' : message?.to === user ? 'RECHAZADA' : undefined
  if (!message || message.state !== 'CREADA' || data.estado !== allowed)
    return refused('Este cobro ya no está pendiente.', '400')
  message.state = allowed
  message.reaction = data.reaccion
  return result({})
}

function seedMessages(world: World) {
  const {ana, carla} = world.people
  const now = world.clock.now()
  const message = (
    id: string,
    days: number,
    from: User,
    to: User,
    rest: Omit<Message, 'id' | 'at' | 'from' | 'to'>,
  ) => ({
    id,
    at: now - days * day,
    from,
    to,
    ...rest,
  })
  world.walletMessages = [
    message('cobro-carla-1', 0.2, carla, ana, {
      kind: 'COBRO',
      state: 'CREADA',
      pesos: 6500,
      comment: 'Pizza del viernes',
    }),
    message('cobro-ana-1', 1, ana, carla, {kind: 'COBRO', state: 'CREADA', pesos: 4200, comment: 'Café'}),
    message('cobro-ana-2', 3, ana, carla, {
      kind: 'COBRO',
      state: 'CERRADA_OK',
      pesos: 8000,
      comment: 'Entradas del cine',
    }),
    message('pago-ana-1', 4, ana, carla, {
      kind: 'PAGO',
      state: 'CERRADA_OK',
      pesos: 12_500,
      comment: 'Almuerzo del jueves',
    }),
    message('cobro-carla-2', 20, carla, ana, {
      kind: 'COBRO',
      state: 'RECHAZADA',
      pesos: 3000,
      comment: '',
      reaction: '😒  Esto lo pagué antes',
    }),
  ]
}
