import {readdirSync} from 'node:fs'
import {join} from 'node:path'
import {afterEach, beforeEach, expect, test, vi} from 'vitest'
import {showWaiting} from '@/design/waiting'
import {credentials} from '@/network/credentials'
import {DeviceBloc} from '@/platform/device'
import {dropUser} from '../perUser'
import {tellNothingPaid} from './paymentMessages'
import {openPayments} from './openPayments'
import {payOnce} from './payment'

/*
 * Plays the network for every payment adapter and gives each the same odd responses. A small bank keeps the truth: what was
 * taken, and how often. The test checks only what the user is promised:
 *
 * a  Money is never taken twice for one wish.
 * b  "Refused" and "nothing was paid" are never shown for a payment that was taken.
 * c  "Paid" is never shown when nothing was taken.
 * d  An order that never arrived is sent again during the wait, if its id counts once.
 * e  A refusal with a reason is shown with that reason, after at most ten more orders.
 * f  Every wait ends.
 * g  The true end is shown although the server writes keys or numbers differently.
 * h  Nobody waits longer than 35 s without news of their payment, or the time that the back end may take for an order.
 * i  A response that takes long, or an order that never gets one, holds the payment up for 20 s at most.
 *
 * One adapter alone, by its name without "Adapter":
 *
 *   ADAPTER=bill npx vitest run --silent --project logic src/session/payments/payment.answers.test.ts
 *
 * A new adapter needs an entry in `backEnds`: what its server says, in its own words.
 */

const reason = 'Tu tarjeta está bloqueada'

/** A response in the words of one server: the code in its body, its data, and the text for the user. */
type Said = {code?: string; data?: unknown; text?: string}
/** A response, or an odd one that any server may return: an HTTP status and a body, or no response at all. */
type Reply = Said | {status: number; body?: string} | 'lost'

/** Where servers put code, data and text. */
const forms = {
  channel: ({code, data, text}: Said) => ({statusCode: '200', data: {status_code: code, user_message: text, data}}),
  flat: ({code, data, text}: Said) => ({statusCode: code, userMessage: text, data}),
  wallet: ({code, data, text}: Said) => ({
    data: {statusCode: code, userMessage: text, body: {statusCode: code, userMessage: text, data}},
  }),
}

type BackEnd = {
  form: keyof typeof forms
  /** The call that sends an order: its operation, or method and path. All others request the state. */
  orders: string
  order: object
  /** The response to an order that the server has accepted. Some servers have then already taken the money. */
  taken: Said
  /** The response to an order that the server refuses. */
  refused: Said
  /** How the server responds to a request for the state. */
  asked: Record<'paid' | 'refused' | 'running' | 'unknown', Said>
  /** A second call that requests the state, by its operation. */
  history?: {call: string; paid: Said; unknown: Said}
  /** The response to an order already tells how the payment ended. */
  isEndAtOnce?: boolean
  /** Odd responses to a request for the state that only this server gives. */
  odd?: Record<string, Said>
  /** Names of odd responses that mean "paid" for an order that this server has accepted. */
  paysWith?: string[]
  /** Codes that mean "refused" for an order that this server has accepted. */
  refusesWith?: string[]
  /** A 404 to an order means that the session has ended, not that the order was refused. */
  has404?: boolean
}

const method = {code: 'visa', kind: 'oneclick', name: 'Visa', lastDigits: '', description: '', favouriteSince: ''}
const unknown = {code: '404', text: 'No existe'}
const bill = (code: string, transaccion_id = 'id-1') => [{code, user_message: reason, transaccion_id}]
const charge = (estadoPago: string) => ({code: '200', data: {estado: 'CERRADO', estadoPago, costoTotal: 5000}})
const plan = (suscripcionEstado: string, tipoPlan = 'BASICO') => ({code: '200', data: {suscripcionEstado, tipoPlan}})
const stay = {fechaSalida: '2026-12-01T12:00:00Z', nombreMall: 'Mall', monto: 5000, tipo: 'a'}
const stays = (...deudas: object[]) => ({code: '200', data: {codigo_respuesta: deudas.length ? 2 : 1, deudas}})
const purchase = (estado_transaccion: string, id = 'id-1') => ({
  code: '200',
  data: {
    id,
    estado_transaccion,
    nombre_fantasia_comercio: 'Tienda',
    monto: '$5.000',
    fechahora_transaccion: '2026-12-01T12:00:00Z',
    data_acs: {},
    codigo_qr: 'q',
    deeplink_habilitado: null,
    url_callback: '',
  },
})
const chat = (...mensajes: object[]) => ({code: '200', data: {mensajes}})
const asked = {
  telefonoMovimiento: '569',
  mensajeEstado: 'CREADA',
  mensajeId: 'm',
  mensajeMonto: 5000,
  mensajeTipo: 'COBRO',
  mensajeFechaEpoch: 1,
  flagOrigenUsuario: 1,
}
const sale: Omit<BackEnd, 'order'> = {
  form: 'flat',
  orders: 'POST venta',
  taken: {code: '200', data: {codigoRespuesta: 3, numeroProceso: 7}},
  refused: {code: '200', data: {codigoRespuesta: 1}, text: reason},
  asked: {
    paid: {code: '200', data: {estadoCierre: 'OK'}},
    refused: {code: '200', data: {estadoCierre: 'NOK'}, text: reason},
    running: {code: '206'},
    unknown,
  },
  odd: {
    'no closing yet': {code: '200', data: {estadoCierre: ''}},
    'another purchase': {code: '200', data: {transaccion: {codigoTx: 'id-9'}}},
  },
  history: {
    call: 'POST transaccionesconsultadetalle',
    paid: {code: '200', data: {transaccion: {codigoTx: 'id-1'}}},
    unknown,
  },
}
const outflow = (cierreEstado: string) => ({
  code: '200',
  data: {
    cierreEstado,
    cierreEstadoDescripcion: reason,
    pantalla: '1',
    transaccionEstado: 'CERRADA',
    transaccion: {transaccionMonto: 5000},
  },
})

const backEnds: Record<string, BackEnd> = {
  bill: {
    form: 'channel',
    orders: 'motorpagocuentas_inicio_post',
    order: {line: {monto: 5000}, forma_pago_id: 'visa', tipo_forma_pago: 'ONECLICK'},
    taken: {code: '200', data: {}},
    refused: {code: '400', text: reason},
    asked: {
      paid: {code: '200', data: bill('OK')},
      refused: {code: '200', data: bill('NOK')},
      running: {code: '200', data: bill('PROCESANDO')},
      unknown,
    },
    odd: {
      'a row without a code': {code: '200', data: bill('')},
      'no rows': {code: '200', data: []},
      'another bill': {code: '200', data: bill('OK', 'id-9')},
    },
  },
  shipment: {
    form: 'flat',
    orders: 'motorpagoenvios_inicio_post',
    order: {body: {transaccion_id: 'id-1'}},
    taken: {code: '200', data: {}},
    refused: {code: '400', text: reason},
    asked: {
      paid: {code: '200', data: {}},
      refused: {code: '200', data: {response_code: 2, user_message: reason}},
      running: {code: '206'},
      unknown,
    },
    paysWith: ['no data', 'code 200', 'code 200, data {}', 'code 200, data null'],
    refusesWith: ['400', '409', '422'],
  },
  chargeDebt: {
    form: 'channel',
    orders: 'telefono_postpago_post',
    order: {chargeId: 'id-1', method},
    taken: {code: '200', data: {}},
    refused: {code: '400', text: reason},
    asked: {
      paid: charge('PAGADO'),
      refused: charge('RECHAZADO'),
      running: charge('PAGANDO'),
      unknown: charge('PENDIENTE'),
    },
  },
  plan: {
    form: 'channel',
    orders: 'telefono_usuarioplan_post',
    order: {planId: 'id-1', method},
    taken: {code: '200', data: {}},
    refused: {code: '400', text: reason},
    asked: {
      paid: plan('PAGADO', 'SUSCRIPCION'),
      refused: plan('RECHAZADO'),
      running: plan('PAGANDO'),
      unknown: plan('NO_APLICA'),
    },
    odd: {'an earlier plan was paid': plan('PAGADO')},
  },
  island: {
    form: 'channel',
    orders: 'motorpagoorvelapp_iniciapago_post',
    order: {body: {}, company: 'X', receipt: 'pos'},
    taken: {code: '200', data: {tiempo_caducidad: 60}},
    refused: {code: '500', text: reason},
    asked: {
      paid: {code: '200', data: {estado_cierre: 'CERRADA_OK'}},
      refused: {code: '200', data: {estado_cierre: 'CERRADA_NOK'}, text: reason},
      running: {code: '206', data: {}},
      unknown,
    },
    refusesWith: ['400', '500'],
  },
  sale: {...sale, order: {company: 'X', body: {}}},
  selfService: {...sale, order: {company: 'X', body: {}, pump: '16000105', eventId: 'v', pesos: 5000}},
  redemption: {
    form: 'flat',
    orders: 'POST canje',
    order: {codigoProducto: 'p', versionProducto: 1},
    taken: {code: '200', data: {codigoRespuesta: 4}},
    refused: {code: '200', data: {codigoRespuesta: 1, mensajeRespuesta: reason}},
    asked: {paid: {}, refused: {}, running: {}, unknown: {}},
    isEndAtOnce: true,
  },
  debt: {
    form: 'channel',
    orders: 'parking_usuario_pagomanual',
    order: {tipo: 'a', leftAt: Date.parse(stay.fechaSalida)},
    taken: {code: '200', data: {codigo_respuesta: 1}},
    refused: {code: '200', data: {codigo_respuesta: 5, user_message: 'Elige otra'}, text: reason},
    asked: {paid: stays(), refused: stays(stay), running: stays(stay), unknown: stays(stay)},
    isEndAtOnce: true,
    odd: {'owes, without a list': {code: '200', data: {codigo_respuesta: 2, monto_total: 5000}}},
  },
  qr: {
    form: 'flat',
    orders: 'POST motorqrinicio',
    order: {qr_id: 'q', cupones: [], id_forma_pago: 'visa', tipo_forma_pago: 'ONECLICK'},
    taken: {code: '200', data: {cod_respuesta: 0}},
    refused: {code: '200', data: {cod_respuesta: 1}, text: reason},
    asked: {
      paid: {code: '200', data: {cod_respuesta: 0}},
      refused: {code: '200', data: {cod_respuesta: 1}, text: reason},
      running: {code: '206'},
      unknown,
    },
  },
  zumbra: {
    form: 'flat',
    orders: 'POST defineformapagomall',
    order: {CodigoTrx: 9, IdFormaPago: 'visa'},
    taken: {code: '200', data: {codigoRespuesta: 2}},
    refused: {code: '200', data: {codigoRespuesta: 1}, text: reason},
    asked: {
      paid: {code: '200', data: {Autorizado: 1}},
      refused: {code: '200', data: {Autorizado: 2}, text: reason},
      running: {code: '200', data: {}},
      unknown,
    },
  },
  transfer: {
    form: 'channel',
    orders: 'remesas_motorpago_inicio',
    order: {monto: 5000},
    taken: {code: '200', data: {}},
    refused: {code: '400', text: reason},
    asked: {
      paid: {code: '200', data: {code: '001'}},
      refused: {code: '200', data: {code: '002', user_message: reason}},
      running: {code: '200', data: {code: '004'}},
      unknown,
    },
  },
  order: {
    form: 'channel',
    orders: 'PEDIDO_CREAR',
    order: {body: {}},
    taken: {code: '200', data: {}},
    refused: {code: '400', text: reason},
    asked: {
      paid: {code: '200', data: {estado: 'TERMINADO_OK', pedido: {}}},
      refused: {code: '200', data: {estado: 'TERMINADO_NOK', pedido: {userMessage: reason}}},
      running: {code: '200', data: {estado: 'EN_CURSO'}},
      unknown,
    },
  },
  topUp: {
    form: 'channel',
    orders: 'rarecarga_crear_post',
    order: {cardId: '1', pesos: 5000, payment: {}},
    taken: {code: '200', data: {}},
    refused: {code: '400', text: reason},
    asked: {
      paid: {code: '200', data: {transaccion: {estadoCierre: 'OK'}}},
      refused: {code: '200', data: {transaccion: {estadoCierre: 'NOK', descripcionEstadoCierre: reason}}},
      running: {code: '206'},
      unknown,
    },
    odd: {'no end yet': {code: '200', data: {transaccion: {estadoCierre: ''}}}},
  },
  outflow: {
    form: 'wallet',
    orders: 'gateway_egresoscca_crear',
    order: {operation: 'gateway_egresoscca_crear', data: {}, type: 'tef', pesos: 5000},
    taken: {code: '200', data: {}},
    refused: {code: '400', text: reason},
    asked: {paid: outflow('OK'), refused: outflow('NOK'), running: outflow(''), unknown},
    has404: true,
  },
  qrCharge: {
    form: 'wallet',
    orders: 'gateway_transferenciasinternas_preautorizar',
    order: {operation: 'gateway_transferenciasinternas_preautorizar', data: {}, pesos: 5000},
    taken: {code: '200', data: {}},
    refused: {code: '500', text: reason},
    asked: {
      paid: {code: '200', data: {cierreEstado: 'OK'}},
      refused: {code: '200', data: {cierreEstado: 'NOK', descripcion: reason}},
      running: {code: '200', data: {}},
      unknown,
    },
    has404: true,
  },
  cash: {
    form: 'wallet',
    orders: 'abonoretirocomercios_iniciaabonoretiro_post',
    order: {transaccion_id: 'id-1'},
    taken: {code: '200', data: {tiempo_caducidad: 120}},
    refused: {code: '500', text: reason},
    asked: {
      paid: {code: '200', data: {estado_cierre: 'CERRADA_OK'}},
      refused: {code: '200', data: {estado_cierre: 'CERRADA_NOK', user_message: reason}},
      running: {code: '206'},
      unknown: {code: '206'},
    },
    has404: true,
  },
  onlinePurchase: {
    form: 'wallet',
    orders: 'tarjetasauth_autenticacion_post',
    order: {code: 'q', decision: 'APROBADA'},
    taken: purchase('APROBADA'),
    refused: {code: '500', text: reason},
    asked: {
      paid: purchase('APROBADA'),
      refused: purchase('RECHAZADA'),
      running: purchase('INICIADA'),
      unknown: purchase('INICIADA'),
    },
    odd: {'another purchase': purchase('APROBADA', 'id-9')},
    isEndAtOnce: true,
    has404: true,
  },
  charges: {
    form: 'wallet',
    orders: 'gateway_mensajes_crear',
    order: {charge: {}, shares: [{phone: '569', pesos: 5000}], before: []},
    taken: {code: '200', data: {}},
    refused: {code: '400', text: reason},
    asked: {paid: chat(asked), refused: chat(), running: chat(), unknown: chat()},
    isEndAtOnce: true,
    has404: true,
  },
}

const json = (body: object) => ({status: 200, body: JSON.stringify(body)})
const told = {statusCode: '400', userMessage: reason, user_message: reason}
const codes = [400, 404, 409, 429, 500]
/** Responses that prove nothing. */
const empty: Record<string, Reply> = {
  '{}': json({}),
  'an empty body': {status: 200, body: ''},
  'no data': json({statusCode: '200'}),
  'data ""': json({statusCode: '200', data: ''}),
  'HTTP 204': {status: 204},
  'code 200': {code: '200'},
  'code 200, data {}': {code: '200', data: {}},
  'code 200, data null': {code: '200', data: null},
  'code 200, data []': {code: '200', data: []},
  'code 200, data "OK"': {code: '200', data: 'OK'},
  'words alone': {text: reason},
  "a proxy's page": {status: 200, body: '<html></html>'},
  'HTTP 502': {status: 502, body: '<html></html>'},
  'HTTP 403': {status: 403, body: '{}'},
  'code 408': {code: '408', text: reason},
}
const bare = Object.fromEntries(
  codes.flatMap((code): [string, Reply][] => [
    [`HTTP ${code}`, {status: code, body: '{}'}],
    [`code ${code}`, {code: String(code)}],
  ]),
)
const withWords = Object.fromEntries(
  codes.flatMap((code): [string, Reply][] => [
    [`HTTP ${code} with words`, {status: code, body: JSON.stringify({...told, statusCode: String(code)})}],
    [`code ${code} with words`, {code: String(code), text: reason}],
  ]),
)
const odd = {...empty, ...bare, ...withWords}

type Entry = [key: string, value: unknown]
/** Returns a copy in which each entry of each object is changed. */
function rewrite(value: unknown, change: (entry: Entry) => Entry): unknown {
  if (Array.isArray(value)) return value.map(inner => rewrite(inner, change))
  if (typeof value !== 'object' || !value) return value
  return Object.fromEntries(Object.entries(value).map(entry => [change(entry)[0], rewrite(change(entry)[1], change)]))
}

const otherKeys: Record<string, string> = {
  statusCode: 'status_code',
  status_code: 'statusCode',
  userMessage: 'user_message',
  user_message: 'userMessage',
}
const isNumber = (value: unknown) => typeof value === 'string' && /^[1-9]\d*$/.test(value)
/** Other ways to write the same response. */
const formats: Record<string, (entry: Entry) => Entry> = {
  'the other keys for code and text': ([key, value]) => [otherKeys[key] ?? key, value],
  'numbers as texts, texts as numbers': ([key, value]) => [
    key,
    typeof value === 'number' ? String(value) : isNumber(value) ? Number(value) : value,
  ],
}

type Story = {
  when: string
  /** The name of the odd response. */
  reply: string
  /** Whether the nth order reaches the bank; by default each does. */
  arrives?: (nth: number) => boolean
  /** The response to the nth order, in place of the true one. */
  answer?: (nth: number) => Reply | undefined
  /** The response to the nth request for the state, in place of the true one. */
  says?: (nth: number, hasArrived: boolean) => Reply | undefined
  /** Milliseconds for which the connection is gone. */
  gone?: number
  /** The first order gets no response at all, while all other requests do. */
  hangs?: boolean
  /** The user reads "paid" without trying again. */
  isPaidSoon?: boolean
  /** Milliseconds until the response to an order. */
  takes?: number
  /** Number of requests for the state, and milliseconds, until the bank has decided. */
  runs?: number
  lasts?: number
  /** The bank accepts the order and takes no money. */
  isDeclined?: boolean
  /** Each order is refused with a reason. */
  isRefused?: boolean
  /** Another phone has paid the same item before. */
  isPaidElsewhere?: boolean
  /** Milliseconds by which the phone's clock is changed 2 s after the tap. */
  clock?: number
  /** The app is closed 2 s after the tap, for this many milliseconds. */
  away?: number
  /** How the server writes its responses. */
  format?: (entry: Entry) => Entry
  /** A gateway has turned the order away: showing that as a refusal is right, too. */
  mayEnd?: boolean
}

/** The properties of an adapter that the test uses. */
type Declared = {idOf: string; seconds: number; secondsToAccept?: number; every: number; takesRepetitionAsNew?: true}

const first = (reply: Reply) => (nth: number) => (nth === 0 ? reply : undefined)
const onlyLater = (nth: number) => nth > 0
const never = () => false

const some = (replies: Record<string, Reply>, isWanted: (name: string) => boolean) =>
  Object.fromEntries(Object.entries(replies).filter(([name]) => isWanted(name)))

function storiesOf({idOf, every}: Declared, backEnd: BackEnd): Story[] {
  const {refusesWith = [], paysWith = [], has404, isEndAtOnce, odd: own = {}, refused, asked} = backEnd
  const stories: Story[] = [{when: 'all is well', reply: ''}]
  const add = (
    when: string,
    replies: Record<string, Reply>,
    tell: (reply: Reply, name: string) => Omit<Story, 'when' | 'reply'>,
  ) => stories.push(...Object.entries(replies).map(([name, reply]) => ({when, reply: name, ...tell(reply, name)})))

  const lost = {'no response': 'lost'} as const
  const isOwnNo = (name: string) => refused.code !== '200' && name.startsWith(`code ${refused.code}`)
  const says500 = (name: string) => name.includes('500')
  const failed = some(odd, name => (name in empty || says500(name)) && !isOwnNo(name))
  add('order taken, its response', {...failed, ...lost}, reply => ({answer: first(reply)}))
  // Leaves out "200" and "204" without content: after them the order may have been accepted.
  const unread = some(odd, name => ['{}', 'an empty body'].includes(name) || name in bare)
  add('order not taken, its response', {...unread, ...lost}, (reply, name) => ({
    arrives: onlyLater,
    answer: first(reply),
    mayEnd: isOwnNo(name) || (name in bare && !says500(name)),
  }))
  const refusals = some(withWords, name => !says500(name) && !(has404 && name.includes('404')))
  add('order refused with a reason', {'its own words': refused, ...refusals}, reply => ({
    arrives: never,
    answer: () => reply,
    isRefused: true,
  }))
  add('each order fails', {...some(odd, says500), ...lost}, reply => ({arrives: never, answer: () => reply}))
  stories.push({when: 'the connection is gone for 10 s', reply: '', gone: 10_000})
  stories.push({when: 'response after 17 s', reply: 'taken', takes: 17_000, isPaidSoon: true})
  if (idOf !== 'none') {
    stories.push({when: 'the first order hangs', reply: '', arrives: onlyLater, hangs: true, isPaidSoon: true})
  }

  const states: Record<string, Reply> = {...odd, ...own, ...lost, running: asked.running}
  const isOwnEnd = (name: string) =>
    refusesWith.some(code => name.startsWith(`code ${code}`) || name === `HTTP ${code} with words`) ||
    paysWith.includes(name)
  const notEnds = some(states, name => !isOwnEnd(name))
  add('order taken, first state', notEnds, reply => ({says: first(reply)}))
  const lasting = some(notEnds, name => /^({}|no|running|code 4.. with)/.test(name))
  add('order taken, each state', lasting, reply => ({says: () => reply}))
  if (!isEndAtOnce) {
    add('order accepted, then declined, first state', notEnds, reply => ({says: first(reply), isDeclined: true}))
  }
  add('order taken without a response, first state', states, reply => ({
    answer: first('lost'),
    says: first(reply),
  }))
  // Only an item, such as a till's sale, can be tried again under the same id after a refusal.
  const former: Record<string, Reply> = ['attempt', 'none'].includes(idOf)
    ? {}
    : {'the end of an earlier try': asked.refused}
  // After the end of the session nothing is sent.
  const inSession = some(states, name => name !== 'HTTP 403')
  add('order lost, each state until one arrives', {...inSession, ...former}, reply => ({
    arrives: onlyLater,
    answer: first('lost'),
    says: (_, hasArrived) => (hasArrived ? undefined : reply),
  }))
  add('order taken, at first the state is still', former, reply => ({
    says: () => (Date.now() - arrivedAt < every / 2 ? reply : undefined),
  }))

  const repeated = {
    '"already received"': {code: '409', text: 'Ya recibimos esta operación'},
    '"no balance"': refused,
    'HTTP 429': odd['HTTP 429']!,
  }
  const refuseNext = (reply: Reply) => ({
    answer: (nth: number) => (nth === 0 ? 'lost' : reply),
    says: first(asked.unknown),
  })
  const refusedNext = 'order taken without a response, the next one refused'
  add(refusedNext, repeated, refuseNext)
  add(`${refusedNext}, 4 × running`, repeated, reply => ({...refuseNext(reply), runs: 4}))
  add(`${refusedNext}, 70 s running`, repeated, reply => ({...refuseNext(reply), lasts: 70_000}))
  if (idOf === 'attempt') {
    add('order lost, the next ones refused with a reason', {refused}, () => ({
      arrives: never,
      answer: nth => (nth === 0 ? 'lost' : refused),
      isRefused: true,
    }))
  }

  const declined: Partial<Story> = isEndAtOnce ? {} : {isDeclined: true}
  for (const [reply, format] of Object.entries(formats)) {
    stories.push(
      {when: 'order taken', reply, format},
      {when: 'order accepted, then declined', reply, format, ...declined},
      {when: 'order refused', reply, format, arrives: never, answer: () => refused, isRefused: true},
    )
  }
  // In each of these responses one value is unexpected.
  for (const [end, isNo] of [
    ['paid', false],
    ['refused', true],
  ] as const) {
    if (isNo && isEndAtOnce) continue
    const {data} = asked[end]
    const keys = new Set(JSON.stringify(data ?? {}).match(/\w+(?=":)/g))
    const changed = [...keys].flatMap(key =>
      [undefined, null, {}, '', 'X'].map((odd): [string, Reply] => [
        `${key}: ${JSON.stringify(odd)}`,
        {...asked[end], data: rewrite(data, entry => [entry[0], entry[0] === key ? odd : entry[1]])},
      ]),
    )
    add(`${end}, first state`, Object.fromEntries(changed), reply => ({says: first(reply), isDeclined: isNo}))
  }

  const hour = 3_600_000
  const moments: Record<string, Partial<Story>> = {
    'the bank takes 130 s': {lasts: 130_000},
    'the response takes 130 s': {takes: 130_000},
    'the clock is set back': {clock: -3 * hour},
    'the clock is set forward': {clock: 3 * hour},
    'the app is closed for a moment': {away: 60_000},
    'the app is closed until the next day': {away: 30 * hour},
  }
  for (const [when, moment] of Object.entries(moments)) {
    stories.push({when, reply: 'taken', ...moment}, {when, reply: 'declined', ...moment, ...declined})
    // Left out where each order counts: only a list shows whether it was taken.
    if (idOf !== 'none') stories.push({when, reply: 'no response', answer: first('lost'), ...moment})
  }
  if (idOf === 'item')
    add('another phone has paid', {...repeated, ...lost}, reply => ({
      isPaidElsewhere: true,
      runs: 0,
      answer: () => reply,
    }))

  const late = {takes: 45_000}
  stories.push({when: 'response after 45 s', reply: 'taken', ...late})
  add('response after 45 s', {refused}, () => ({...late, arrives: never, answer: () => refused, isRefused: true}))
  return stories
}

let arrivedAt = 0

/** Plays a story and returns the promises that it breaks. */
async function play(adapter: Declared, backEnd: BackEnd, story: Story): Promise<string[]> {
  const {form, orders, order, taken, asked, history} = backEnd
  const {
    arrives = () => true,
    answer,
    says,
    gone = 0,
    takes = 50,
    runs = 1,
    lasts = 0,
    isDeclined,
    isRefused,
    mayEnd,
    clock,
    away,
  } = story
  const ids = new Set<string>()
  let [sent, requests, moved, isRefusalHeard, isWaiting] = [0, 0, 0, false, false]
  arrivedAt = 0
  vi.setSystemTime(1_800_000_000_000)
  const backAt = Date.now() + gone
  /** When the user has last had news. The phone's clock does not change this time. */
  let newsAt = performance.now()
  let isAccepted = false
  vi.clearAllMocks()
  if (story.isPaidElsewhere) {
    moved = 1
    arrivedAt = Date.now()
    ids.add('').add('id-1')
  }

  const respond = (call: string, text: string): Reply => {
    if (call === orders) {
      const nth = sent++
      if (Date.now() < backAt) return 'lost'
      const id = /id-\d/.exec(text)?.[0] ?? ''
      const isRecognised = adapter.idOf !== 'none' && (!adapter.takesRepetitionAsNew || story.isPaidElsewhere)
      if (arrives(nth) && !(isRecognised && ids.has(id))) {
        if (!isDeclined) moved++
        arrivedAt ||= Date.now()
        ids.add(id)
      }
      return answer?.(nth) ?? taken
    }
    const nth = requests++
    if (Date.now() < backAt) return 'lost'
    const told = says?.(nth, arrivedAt > 0)
    // The history contains only paid sales.
    if (told && call === history?.call && Object.values(asked).includes(told as Said)) return history.unknown
    if (told) return told
    const end = isDeclined ? 'refused' : 'paid'
    const state = !arrivedAt ? 'unknown' : nth < runs || Date.now() < arrivedAt + lasts ? 'running' : end
    if (call !== history?.call) return asked[state]
    return state === 'paid' ? history.paid : history.unknown
  }
  vi.stubGlobal(
    'WebSocket',
    class {
      close() {}
    },
  )
  vi.stubGlobal('fetch', async (address: string, {method, body, signal}: RequestInit) => {
    const inside = (body ? JSON.parse(body as string) : {}) as Record<string, string | undefined>
    const path = new URL(address).pathname.split('/').pop()
    const call = inside.transaccionTipo ?? inside.tipoTransaccion ?? `${method} ${path}`
    const isHanging = story.hangs && call === orders && !sent
    const reply = respond(call, JSON.stringify(inside) + address)
    await new Promise<void>((resolve, reject) => {
      if (!isHanging) setTimeout(resolve, call === orders ? takes : 50)
      signal?.addEventListener('abort', () => reject(new Error('aborted')))
    })
    if (reply === 'lost') throw new TypeError('Failed to fetch')
    isAccepted ||= reply === taken
    if (reply === asked.running) newsAt = performance.now()
    if (call === orders && isWaiting) isRefusalHeard ||= !!isRefused
    if ('status' in reply) return new Response(reply.status === 204 ? null : (reply.body ?? ''), {status: reply.status})
    const told = forms[form](reply)
    const said = form === 'wallet' ? {statusCode: '200', data: {statusCode: '200', data: told}} : told
    return new Response(JSON.stringify(story.format ? rewrite(said, story.format) : said))
  })

  type Outcome = {kind: string; refusal?: unknown}
  /** A user who reads that the payment is still in process pays the same again a minute later: that is still one wish. */
  const tap = async (nth: 1 | 2) => {
    const id =
      adapter.idOf === 'attempt' && form === 'wallet' ? `id-${nth} code` : `id-${adapter.idOf === 'item' ? 1 : nth}`
    const payment = {what: 'x', id, order, total: 5000, words: '$5.000', price: 'fixed', pin: '271828'}
    let outcome: Outcome | undefined
    isWaiting = true
    void payOnce(adapter as never, payment as never).then(end => {
      outcome = end
      isWaiting = false
    })
    for (let second = 1; !outcome && second < adapter.seconds + 110; second++) {
      await vi.advanceTimersByTimeAsync(1000)
      if (outcome || nth > 1 || second !== 2) continue
      vi.setSystemTime(Date.now() + (clock ?? 0))
      arrivedAt &&= arrivedAt + (clock ?? 0)
      if (!away) continue
      dropUser()
      await vi.advanceTimersByTimeAsync(60_000)
      vi.setSystemTime(Date.now() + away - 60_000)
      return {kind: 'running'}
    }
    return outcome
  }
  const tappedAt = performance.now()
  const outcome = await tap(1)
  const waited = Math.round((performance.now() - tappedAt) / 1000)
  const seconds = Math.round((performance.now() - newsAt) / 1000)
  const hasArrived = arrivedAt > 0
  const ordersOfOne = sent
  if (outcome?.kind === 'running') await vi.advanceTimersByTimeAsync(60_000)
  const last = outcome?.kind === 'running' ? await tap(2) : outcome

  const canArrive = gone > 0 || !!story.arrives?.(1)
  const isRepeatable = adapter.idOf !== 'none' && !adapter.takesRepetitionAsNew
  const isNo = last?.kind === 'refused' || vi.mocked(tellNothingPaid).mock.calls.length > 0
  const promises: [string, boolean][] = [
    [`a: taken ${moved} times`, moved > 1],
    ['b: taken, and shown as not paid', moved > 0 && isNo],
    ['c: shown as paid, and nothing was taken', !moved && last?.kind === 'paid'],
    ['d: never sent again', !hasArrived && canArrive && isRepeatable && !(mayEnd && isNo)],
    ['e: the reason is not shown', isRefusalHeard && !JSON.stringify(outcome ?? '').includes(reason)],
    [`e: sent ${ordersOfOne} times`, ordersOfOne > 11],
    ['f: the wait never ends', !last],
    ['g: the end is not shown', !!story.format && last?.kind !== (isDeclined || isRefused ? 'refused' : 'paid')],
    [`h: no news for ${seconds} s`, !isAccepted && !away && seconds > (adapter.secondsToAccept ?? 35)],
    // The pump, which this network lacks, would respond sooner than after 8 s.
    [`i: ${outcome?.kind} after ${waited} s`, !!story.isPaidSoon && (outcome?.kind !== 'paid' || waited > 25)],
    // The request may last longer than the payment.
    ['j: a request covers the page', vi.mocked(showWaiting).mock.calls.length > 0],
    ['the entry in "backEnds" is wrong', story.when === 'all is well' && outcome?.kind !== 'paid'],
  ]
  await openPayments().end(() => true)
  dropUser()
  vi.clearAllTimers()
  return promises.filter(([, isBroken]) => isBroken).map(([promise]) => promise)
}

const sources = join(import.meta.dirname, '../..')
const ending = /Adapter$/
const files = (readdirSync(sources, {recursive: true}) as string[]).filter(file => ending.test(file.replace('.ts', '')))
const modules = await Promise.all(files.map(file => import(join(sources, file)) as Promise<object>))
const isAdapter = (entry: [string, unknown]): entry is [string, Declared] =>
  typeof entry[1] === 'object' && !!entry[1] && 'idOf' in entry[1]
const adapters = modules
  .flatMap(module => Object.entries(module))
  .filter(isAdapter)
  .map(([name, adapter]) => [name.replace(ending, ''), adapter] as const)

vi.mock('@/design/waiting', () => ({showWaiting: vi.fn(() => () => {}), endWaits: () => {}}))
// The wallet's encryption has tests of its own, and is slow.
vi.mock('@/network/wallet/envelope', () => ({
  newEnvelopeHeader: () => ({}),
  buildEncryptedEnvelope: (_: unknown, body: object) => body,
  checkGatewayResponse: (response: object) => response,
}))
vi.mock('@/features/pin', () => ({getSavedPinOrRequest: async () => ({pinStatus: 'valid', pin: '271828'})}))

beforeEach(() => {
  vi.useFakeTimers()
  DeviceBloc.deviceData = {idEquipo: 'D1', versionAplicacion: '5'} as typeof DeviceBloc.deviceData
  Object.assign(credentials, {accessToken: 'token', secret: 'secret'})
})
afterEach(() => {
  vi.useRealTimers()
  DeviceBloc.deviceData = undefined
  Object.assign(credentials, {accessToken: '', secret: ''})
})

test('each adapter has an entry in "backEnds"', () => {
  expect(Object.keys(backEnds).sort()).toEqual(adapters.map(([name]) => name).sort())
})

/** Lists the responses that break a promise, or only the exceptions if nearly all do. */
function inShort(broken: string[], all: string[]): string {
  const others = all.filter(reply => !broken.includes(reply))
  if (broken.length < 8 || others.length > broken.length) return broken.join(', ')
  return `${broken.length} responses${others.length ? `, all but ${others.join(', ')}` : ''}`
}

async function check(name: string, adapter: Declared) {
  const stories = storiesOf(adapter, backEnds[name]!)
  const broken = new Map<string, {when: string; replies: string[]}>()
  const bad = new Set<Story>()
  for (const story of stories) {
    for (const promise of await play(adapter, backEnds[name]!, story)) {
      const line = `${promise} ← ${story.when}`
      const {replies} = broken.get(line) ?? {replies: []}
      broken.set(line, {when: story.when, replies: [...replies, story.reply]})
      bad.add(story)
    }
  }
  if (!bad.size) return
  const lines = [...broken].map(([line, {when, replies}]) => {
    const all = stories.filter(story => story.when === when).map(({reply}) => reply)
    return `  ${line}: ${inShort(replies, all)}`
  })
  const report = [`${name}: ${bad.size} of ${stories.length} responses break a promise`, ...lines.sort()]
  // Without a stack only the report is printed.
  throw Object.assign(new Error(report.join('\n')), {stack: ''})
}

for (const [name, adapter] of adapters) {
  if (!name.includes(process.env.ADAPTER ?? '')) continue
  test(name, {timeout: 120_000}, () => check(name, adapter))
}
