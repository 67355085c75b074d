import {withComma} from '@/values/thousands'
import {showAlert} from '@/design/dialogs'
import {paths} from '@/network/endpoints'
import type {Json} from '@/network/http'
import {askOperation, done} from '@/network/operation'
import {DeviceBloc} from '@/platform/device'
import {userDataState} from '@/session/appState'
import {wireMethodOf, type PaymentMethod} from '@/session/payments/paymentMethods'
import {
  PaymentType,
  type CloseStatusType,
  type PaymentStatusType,
  type PlanType,
  type StatusCharge,
  type SubscriptionStatus,
} from '@/values/enumerations'
import {
  anything,
  flag,
  looseList as list,
  looseMap as map,
  or,
  real,
  looseRecord as record,
  text,
  whole,
  words,
  type Reader,
} from '@/values/records'

const callCharging = <Result>(operation: string, body: Json, read: Reader<Result>, options?: {showLoader: boolean}) =>
  askOperation(paths.ev, operation, {...body, version: appVersion()}, result => read(result), options)

/** What belongs to the monthly plan knows no versions of the app. */
const callPlan = <Result>(operation: string, body: Json, read: Reader<Result>, options?: {showLoader: boolean}) =>
  askOperation(paths.ev, operation, body, result => read(result), options)

/** "5.12.0-prod" is sent as "5.12.0". */
const appVersion = () => DeviceBloc.deviceData?.versionAplicacion.split('-')[0] ?? ''

/** Where nobody says why. */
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
  estandar: words,
  energiaMax: or(whole, 0),
  estadoCarga: words,
  precio: words,
  conectorId: text,
  evseId: text,
  presenciaCable: words,
  tipoConector: words,
  identificador: words,
  nombre: words,
  limiteCarga: or(whole, 0),
  cargaSimultanea: or(flag, false),
  clasificacion: words,
})

export type ConnectorView = {
  id: string
  evseId: string
  name: string
  picture: string
  kilowatts: number
  price: string
  state: StatusCharge
  hasCable: boolean
  /** Its number on the charger. */
  number: string
  speed: string
}
export type QrCharger = {name: string; limit: number; isShared: boolean; connectors: ConnectorView[]}

/** What stands behind the code on a charger. */
export const getChargers = (codigo: string) =>
  callCharging('telefono_consultaqr_get', {codigoQr: [codigo]}, (data): QrCharger => {
    const connectors = list(connector)(list(anything)(data)[0])
    const [first] = connectors
    return {
      name: first?.nombre ?? '',
      limit: first?.limiteCarga ?? 0,
      isShared: first?.cargaSimultanea ?? false,
      connectors: connectors.map(row => ({
        id: row.conectorId,
        evseId: row.evseId,
        name: row.estandar,
        picture: connectorPictures[row.tipoConector] ?? 'ambrel_adapter_type2.svg',
        kilowatts: row.energiaMax,
        price: row.precio,
        state: connectorStates[row.estadoCarga] ?? 'unknown',
        hasCable: row.presenciaCable === 'SI',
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
  estadoPago: words,
  estadoCierre: words,
  tipoPlan: words,
  tipoPlanTrx: words,
  tipoAlimentacion: words,
  kwh: words,
  deltaTiempo: or(whole, 0),
  tiempoTotalCarga: or(whole, 0),
  periodosCarga_porcentaje: or(whole, -1),
  energiaMax: or(whole, 0),
  estandar: words,
  direccion: words,
  fechaCreacion: words,
  precio: words,
  ventaTotal: or(whole, 0),
  descuento: or(whole, 0),
  descuentoTotal: or(whole, 0),
  costoTotal: or(real, undefined),
  tipoOrigen: words,
  codigoEmpresa: words,
  mensaje: words,
})

export type ChargeSession = {
  state: ChargeState
  payment: PaymentStatusType
  closing: CloseStatusType
  planType: PlanType
  /** Under which plan this charge is paid. */
  paidUnder: PlanType
  energy: string
  seconds: number
  /** From its beginning to its end, once it has ended. */
  totalSeconds: number
  /** Of the battery, where the charger knows it. */
  percent: number | undefined
  connector: string
  kilowatts: number
  price: string
  address: string
  createdAt: string
  /** Before the discount. */
  subtotal: number
  discountRate: number
  discount: number
  total: number
  message: string
  origin: string
  company: string
}

/** How a charge goes; also its receipt. */
export const getChargeStatus = (transaccionId: string) =>
  callCharging('telefono_consulta_get', {transaccionId}, (data): ChargeSession => {
    const row = session(data)
    const isFast = row.tipoAlimentacion !== 'LENTO'
    return {
      state: chargeStates[row.estado] ?? 'unknown',
      payment: paymentSteps[row.estadoPago] ?? 'unknown',
      closing: row.estadoCierre === 'OK' ? 'ok' : 'nok',
      planType: planTypes[row.tipoPlan] ?? 'unknown',
      paidUnder: planTypes[row.tipoPlanTrx] ?? 'unknown',
      energy: withComma(row.kwh),
      seconds: row.estado === 'CERRADO' ? row.tiempoTotalCarga : row.deltaTiempo,
      totalSeconds: row.tiempoTotalCarga,
      percent: isFast && row.periodosCarga_porcentaje >= 0 ? row.periodosCarga_porcentaje : undefined,
      connector: row.estandar,
      kilowatts: row.energiaMax,
      price: row.precio,
      address: row.direccion,
      createdAt: row.fechaCreacion,
      subtotal: row.ventaTotal,
      discountRate: row.descuento,
      discount: row.descuentoTotal,
      total: row.costoTotal ?? row.ventaTotal - row.descuentoTotal,
      message: row.mensaje,
      origin: row.tipoOrigen,
      company: row.codigoEmpresa,
    }
  })

const nombreUsuario = () => userDataState.current.usuario.nombre

const startCodes = {...PaymentType, wallet: 'WALLET', unknown: 'UNKNOWN'}

type Start = {id: string; method: PaymentMethod; connector: ConnectorView}

/** 5 tells that the charger has been asked to begin. */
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

/** Pays a charge that is still to be paid. */
export const retryPayment = ({code, kind}: PaymentMethod) =>
  callCharging('telefono_postpago_post', {idFormapago: code, tipoFormaPago: PaymentType[kind]}, done)

/* The person and their plan */

const subscriptionStates: Record<string, SubscriptionStatus> = {
  PAGAR: 'pay',
  PAGADO: 'payed',
  PAGANDO: 'paying',
  RECHAZADO: 'rejected',
  ELIMINADO: 'deleted',
  NO_APLICA: 'noapply',
}

const user = record({
  estadoTransaccion: words,
  estadoPago: words,
  suscripcionEstado: words,
  transaccionId: words,
  tipoPlan: words,
  idPagoSuscripcion: words,
  expiracionPlan: words,
  url_TC: words,
})

export type EvUserStatus = {
  /** Of the last charge. */
  state: ChargeState
  payment: PaymentStatusType
  chargeId: string
  plan: PlanType
  planPayment: SubscriptionStatus
  /** What pays the plan. */
  planMethodId: string
  planEnd: string
  termsUrl: string
}

function readUser(data: unknown): EvUserStatus {
  const row = user(data)
  return {
    state: chargeStates[row.estadoTransaccion] ?? 'unknown',
    payment: paymentSteps[row.estadoPago] ?? 'unknown',
    chargeId: row.transaccionId,
    plan: planTypes[row.tipoPlan] ?? 'unknown',
    planPayment: subscriptionStates[row.suscripcionEstado] ?? 'unknown',
    planMethodId: row.idPagoSuscripcion,
    planEnd: row.expiracionPlan,
    termsUrl: row.url_TC,
  }
}

const userStatus = 'telefono_usuarioconsulta_get'

export const userRequest = () => callCharging(userStatus, {}, readUser)

/** The same for the plan. */
export const planRequest = () => callPlan(userStatus, {}, readUser)

/** Whether a charge is still to be paid; not as long as nobody knows. */
export async function owesForCharge(): Promise<boolean> {
  const answer = await userRequest()
  return answer.kind === 'answer' && answer.data.payment === 'pending'
}

const plan = record({fijo: record({valor: whole}), id: text})

export type PlanSummary = {id: string; price: number}

export const getPlans = () =>
  callPlan('telefono_planes_get', {}, (data): PlanSummary => {
    const {id, fijo} = plan(list(map)(data)[0])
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
