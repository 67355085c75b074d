import {or, record, text} from '../../src/values/records'
import {refused, result} from '../server/answers'
import {day} from '../server/dates'
import type {Feature, UserCall} from '../server/feature'
import type {User} from '../server/users'
import type {World} from '../server/world'

/** Money that one person asks of another, or has sent them. */
export interface Message {
  id: string
  at: number
  from: User
  to: User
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

export const messageOperations = {gateway_mensajes_consultar: listMessages, gateway_mensajes_modificar: changeState}

export function tellMessage(message: Message, user: User) {
  const isOwn = message.from === user
  const other = isOwn ? message.to : message.from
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
      mensajes: tell(own.filter(({from, to}) => [from, to].some(({phone}) => String(phone) === aliasTelefono))),
    })
  }
  const open = own.filter(({kind, state}) => kind === 'COBRO' && state === 'CREADA')
  return result({
    mensajes: tell(own),
    pagosPendientes: tell(open.filter(({to}) => to === user)),
    cobrosPendientes: tell(open.filter(({from}) => from === user)),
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
  const {ana, bruno, carla} = world.people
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
    message('cobro-bruno-1', 20, bruno, ana, {
      kind: 'COBRO',
      state: 'RECHAZADA',
      pesos: 3000,
      comment: '',
      reaction: '😒  Esto lo pagué antes',
    }),
  ]
}
