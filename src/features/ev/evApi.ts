import {withComma} from '@/values/thousands'
import {showAlert} from '@/design/dialogs'
import {paths} from '@/network/endpoints'
import type {Json} from '@/network/http'
import {askOperation, done} from '@/network/operation'
import {DeviceBloc} from '@/platform/device'
import {userDataState} from '@/session/appState'
import {wireMethodOf, type PaymentMethod} from '@/session/paymentMethods/paymentMethods'
import {
  PaymentType,
  type CloseStatusType,
  type PaymentStatusType,
  type PlanType,
  type StatusCharge,
  type SubscriptionStatus,
} from '@/values/enumerations'
import {
  amount,
  anything,
  displayText,
  flag,
  list,
  nonEmptyText,
  optional,
  or,
  record,
  text,
  textOrEmpty,
  whole,
  type DisplayText,
  type Reader,
} from '@/values/records'

const callCharging = <Result>(operation: string, body: Json, read: Reader<Result>, options?: {showLoader: boolean}) =>
  askOperation(paths.ev, operation, {...body, version: appVersion()}, result => read(result), options)

/** Requests about the monthly plan have no `version`. */
const callPlan = <Result>(operation: string, body: Json, read: Reader<Result>, options?: {showLoader: boolean}) =>
  askOperation(paths.ev, operation, body, result => read(result), options)

/** "5.12.0-prod" is sent as "5.12.0". */
const appVersion = () => DeviceBloc.deviceData?.versionAplicacion.split('-')[0] ?? ''

/** Text for failures without a reason from the back end. */
export const problem = {title: '', message: 'Lo sentimos, tuvimos un problema', button: 'Aceptar'}

export async function tellProblem(reason = '') {
  await showAlert({kind: 'error', message: reason || problem.message, primaryLabel: problem.button})
}

/* A charger and its connectors */

const connectorStates: Record<string, StatusCharge> = {
  DISPONIBLE: 'available',
  CONECTADO: 'conected',
  USO: 'inUse',
  MANTENCION: 'maintenance',
  INFORMACION: 'information',
}
const connectorPictures: Record<string, string> = {
  'Socket Tipo 2': 'ambrel_socket_type2.svg',
  CHAdeMO: 'ambrel_adapter_chademo.svg',
  'CCS 2': 'ambrel_adapter_ccs.svg',
  'Socket CHAdeMO': 'ambrel_socket_chademo.svg',
}

const connector = record({
  estandar: textOrEmpty,
  energiaMax: optional(whole),
  estadoCarga: optional(text),
  precio: optional(nonEmptyText),
  conectorId: text,
  evseId: text,
  presenciaCable: optional(text),
  tipoConector: optional(text),
  identificador: optional(text),
  nombre: textOrEmpty,
  limiteCarga: or(whole, 0),
  cargaSimultanea: or(flag, false),
  clasificacion: or(text, ''),
})

export type ConnectorView = {
  id: string
  evseId: string
  name: DisplayText
  picture: string
  kilowatts: number | undefined
  price: string | undefined
  state: StatusCharge
  hasCable: boolean | undefined
  /** The connector's number on the charger. */
  number: string | undefined
  speed: string
}
export type QrCharger = {name: DisplayText; limit: number; isShared: boolean; connectors: ConnectorView[]}

/** Requests a charger by its QR code. */
export const getChargers = (codigo: string) =>
  callCharging('telefono_consultaqr_get', {codigoQr: [codigo]}, (data): QrCharger => {
    const connectors = list(connector)(list(anything)(data)[0])
    const [first] = connectors
    return {
      name: first?.nombre ?? displayText(''),
      limit: first?.limiteCarga ?? 0,
      isShared: first?.cargaSimultanea ?? false,
      connectors: connectors.map(row => ({
        id: row.conectorId,
        evseId: row.evseId,
        name: row.estandar,
        picture: connectorPictures[row.tipoConector ?? ''] ?? 'ambrel_adapter_type2.svg',
        kilowatts: row.energiaMax,
        price: row.precio,
        state: connectorStates[row.estadoCarga ?? ''] ?? 'unknown',
        hasCable: row.presenciaCable === undefined ? undefined : row.presenciaCable === 'SI',
        number: row.identificador,
        speed: row.clasificacion,
      })),
    }
  })

/* A charge */

/** The states that decide what comes next. */
export type ChargeState = 'starting' | 'validating' | 'charging' | 'ending' | 'closing' | 'closed' | 'ended' | 'unknown'
const chargeStates: Record<string, ChargeState> = {
  INICIO: 'starting',
  INICIANDO: 'starting',
  PENDIENTE: 'starting',
  CONSULTA_INICIO: 'validating',
  CARGANDO: 'charging',
  CONSULTA_TERMINO: 'ending',
  CERRAR: 'closing',
  CERRADO: 'closed',
  CARGA_FINALIZADA: 'ended',
}
const paymentSteps: Record<string, PaymentStatusType> = {
  INICIO: 'init',
  PAGANDO: 'paying',
  PAGADO: 'payed',
  PAGAR: 'pay',
  NO_COBRADO: 'notCharged',
  PENDIENTE: 'pending',
  CREADO: 'created',
  RECHAZADO: 'rejected',
}
const planTypes: Record<string, PlanType> = {
  BASICO: 'basic',
  PROMOCION: 'promotion',
  EMPRESA: 'business',
  SUSCRIPCION: 'subscription',
}

const session = record({
  estado: text,
  estadoPago: optional(text),
  estadoCierre: optional(text),
  tipoPlan: optional(text),
  tipoPlanTrx: optional(text),
  tipoAlimentacion: optional(text),
  kwh: optional(text),
  deltaTiempo: optional(whole),
  tiempoTotalCarga: optional(whole),
  periodosCarga_porcentaje: optional(whole),
  energiaMax: optional(whole),
  estandar: optional(text),
  direccion: textOrEmpty,
  fechaCreacion: optional(text),
  precio: optional(nonEmptyText),
  ventaTotal: optional(amount),
  descuento: optional(amount),
  descuentoTotal: optional(amount),
  costoTotal: optional(amount),
  tipoOrigen: optional(text),
  codigoEmpresa: optional(text),
  mensaje: textOrEmpty,
})

/** Values that the back end has left out are `undefined`. */
export type ChargeSession = {
  state: ChargeState
  payment: PaymentStatusType
  closing: CloseStatusType
  planType: PlanType
  /** The plan under which this charge is paid. */
  paidUnder: PlanType
  energy: string | undefined
  seconds: number | undefined
  /** Duration of the whole charge, once it has ended. */
  totalSeconds: number | undefined
  /** Battery level, if the charger knows it. */
  percent: number | undefined
  connector: string | undefined
  kilowatts: number | undefined
  price: string | undefined
  address: DisplayText
  createdAt: string | undefined
  /** Pesos before the discount. */
  subtotal: number | undefined
  discountRate: number | undefined
  discount: number | undefined
  total: number | undefined
  message: DisplayText
  origin: string | undefined
  company: string | undefined
}

/** Only "OK" means that the charge was closed without problems. Before that there is no value. */
function closingOf(word: string | undefined): CloseStatusType {
  if (!word) return 'unknown'
  return word === 'OK' ? 'ok' : 'nok'
}

/** Requests the state of a charge, which is also its receipt. */
export const getChargeStatus = (transaccionId: string) =>
  callCharging('telefono_consulta_get', {transaccionId}, (data): ChargeSession => {
    const row = session(data)
    const percent = row.periodosCarga_porcentaje
    // Slow chargers never know the battery level; others say -1 when they don't.
    const hasPercent = row.tipoAlimentacion !== undefined && row.tipoAlimentacion !== 'LENTO' && (percent ?? -1) >= 0
    return {
      state: chargeStates[row.estado] ?? 'unknown',
      payment: paymentSteps[row.estadoPago ?? ''] ?? 'unknown',
      closing: closingOf(row.estadoCierre),
      planType: planTypes[row.tipoPlan ?? ''] ?? 'unknown',
      paidUnder: planTypes[row.tipoPlanTrx ?? ''] ?? 'unknown',
      energy: row.kwh && withComma(row.kwh),
      seconds: row.estado === 'CERRADO' ? row.tiempoTotalCarga : row.deltaTiempo,
      totalSeconds: row.tiempoTotalCarga,
      percent: hasPercent ? percent : undefined,
      connector: row.estandar,
      kilowatts: row.energiaMax,
      price: row.precio,
      address: row.direccion,
      createdAt: row.fechaCreacion,
      subtotal: row.ventaTotal,
      discountRate: row.descuento,
      discount: row.descuentoTotal,
      total: row.costoTotal,
      message: row.mensaje,
      origin: row.tipoOrigen,
      company: row.codigoEmpresa,
    }
  })

const nombreUsuario = () => userDataState.current.usuario.nombre

const startCodes = {...PaymentType, wallet: 'WALLET', unknown: 'UNKNOWN'}

type Start = {id: string; method: PaymentMethod; connector: ConnectorView}

/** Code 5 means that the charger was asked to begin. */
export const startCharge = ({id, method, connector: {id: conectorId, evseId}}: Start) =>
  callCharging(
    'telefono_inicio_post',
    {
      nombreUsuario: nombreUsuario(),
      idFormapago: method.code,
      tipoFormaPago: startCodes[method.kind],
      evseId,
      conectorId,
      transaccionId: id,
    },
    data => record({codigoRespuesta: whole})(data).codigoRespuesta,
  )

export const endCharge = (transaccionId: string) => callCharging('telefono_detener_post', {transaccionId}, done)

/** Pays the user's debt for a charge. */
export const retryPayment = ({code, kind}: PaymentMethod) =>
  callCharging('telefono_postpago_post', {idFormapago: code, tipoFormaPago: PaymentType[kind]}, done)

/* The user and their plan */

const subscriptionStates: Record<string, SubscriptionStatus> = {
  PAGAR: 'pay',
  PAGADO: 'payed',
  PAGANDO: 'paying',
  RECHAZADO: 'rejected',
  ELIMINADO: 'deleted',
  NO_APLICA: 'noapply',
}

const user = record({
  estadoTransaccion: optional(text),
  estadoPago: optional(text),
  suscripcionEstado: optional(text),
  transaccionId: optional(text),
  tipoPlan: optional(nonEmptyText),
  idPagoSuscripcion: optional(text),
  expiracionPlan: or(text, ''),
  url_TC: optional(text),
})

export type EvUserStatus = {
  /** State of the last charge. */
  state: ChargeState
  payment: PaymentStatusType
  /** Empty for a user who has never charged; `undefined` when the back end did not say. */
  chargeId: string | undefined
  /** `undefined` when the back end did not say: the user may have one. */
  plan: PlanType | undefined
  planPayment: SubscriptionStatus
  /** The payment method that pays the plan; `undefined` when the back end did not say. */
  planMethodId: string | undefined
  /** Empty for a plan without an end. */
  planEnd: string
  termsUrl: string | undefined
}

function readUser(data: unknown): EvUserStatus {
  const row = user(data)
  return {
    state: chargeStates[row.estadoTransaccion ?? ''] ?? 'unknown',
    payment: paymentSteps[row.estadoPago ?? ''] ?? 'unknown',
    chargeId: row.transaccionId,
    plan: row.tipoPlan === undefined ? undefined : (planTypes[row.tipoPlan] ?? 'unknown'),
    planPayment: subscriptionStates[row.suscripcionEstado ?? ''] ?? 'unknown',
    planMethodId: row.idPagoSuscripcion,
    planEnd: row.expiracionPlan,
    termsUrl: row.url_TC,
  }
}

const userStatus = 'telefono_usuarioconsulta_get'

export const userRequest = () => callCharging(userStatus, {}, readUser)

/** Sends the request of `userRequest` in the form of the plan's operations. */
export const userRequestForPlan = () => callPlan(userStatus, {}, readUser)

/** Returns whether the user owes money for a charge; `false` when unknown. */
export async function owesForCharge(): Promise<boolean> {
  const answer = await userRequest()
  return answer.kind === 'answer' && answer.data.payment === 'pending'
}

const plan = record({fijo: record({valor: whole}), id: text})

export type PlanSummary = {id: string; price: number}

export const getPlans = () =>
  callPlan('telefono_planes_get', {}, (data): PlanSummary => {
    const {id, fijo} = plan(list(anything)(data)[0])
    return {id, price: fijo.valor}
  })

export const subscribePlan = (planId: string, {code, kind}: PaymentMethod) =>
  callPlan(
    'telefono_usuarioplan_post',
    {
      planId,
      nombreUsuario: nombreUsuario(),
      idFormaPago: code,
      tipoFormaPago: startCodes[kind],
    },
    done,
  )

export const unsubscribePlan = () =>
  callPlan('telefono_usuarioplaneliminar_post', {nombreUsuario: nombreUsuario()}, done)

export const changePlanPaymentMethod = (method: PaymentMethod) =>
  callPlan('telefono_formapagoplan_post', {...wireMethodOf(method), tipoAutorizador: 'PERSONAS'}, done)
