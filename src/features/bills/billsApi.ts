import {signedJsonPost} from '../../network/apiClient'
import type {Json} from '../../network/http'
import {moduleEndpoints} from '../../network/moduleEndpoints'
import {log} from '../../platform/log'
import {failed, type ApiOutcome} from '../../values/outcome'
import {list, map, or, record, text, whole} from '../../values/records'
import {
  readDebtQueryAnswer,
  readPaymentOutcomes,
  readServiceFeeTable,
  savedAccount,
  toHistoryItems,
  toServiceCompanies,
  type DebtQueryResult,
  type SavedAccount,
} from './billRecords'

/** What an operation's answer holds beside its outer code. */
type Answer = {status: string; content: unknown; data: Record<string, unknown>}

/** One operation of the services channel; every failure comes back as a value. */
async function ask<T>(
  operation: string,
  body: Json,
  read: (answer: Answer) => ApiOutcome<T>,
  {showLoader = false} = {},
): Promise<ApiOutcome<T>> {
  const {peopleBase: baseUrl, channel} = moduleEndpoints().billPayment
  const request = {baseUrl, showLoader, acceptsAnyCode: true}
  const response = await signedJsonPost(request, channel, {tipoTransaccion: operation, body})
  const {statusCode, jsonResponse, userErrorMessage: errorMessage} = response
  if (statusCode !== 200) {
    log.debug(`[${operation}] statusCode => ${statusCode}`)
    return failed({statusCode: String(statusCode), errorMessage})
  }
  try {
    const data = map(jsonResponse.data)
    return read({status: text(data.status_code), content: data.data, data})
  } catch (exception) {
    log.debug(`Exception on => [${operation}] `, exception)
    return failed({exception})
  }
}

const whenAccepted =
  <T>(read: (content: unknown) => T) =>
  ({status, content}: Answer): ApiOutcome<T> =>
    status === '200' ? {data: read(content)} : failed({statusCode: status})

/** The operation has been carried out; that is all there is to know. */
const done = whenAccepted(() => true as const)

const catalogue = record({convenios: toServiceCompanies, terminos_condiciones: text, version_tyc: whole})

export const getAllCompanyAgreements = () => ask('convenios_empresas_get', {}, whenAccepted(catalogue))

const accounts = record({cuentas: or(list(savedAccount), []), comisiones: readServiceFeeTable})

export const getUserAccounts = () => ask('cuentas_cuentasusuario_get', {estado: 'ACTIVA'}, whenAccepted(accounts))

/** Why somebody asks: for a new account, for one of a highway, or for one that is kept already. */
const queryTypes = {debt: 'DEUDA', tagtotal: 'TAG_TOTAL', homeDebt: 'DEUDA_HOME'} as const

export type DebtQueryRequest = {
  type: keyof typeof queryTypes
  alias: string
  agreementId: string
  agreementName: string
  modalityId: string
  identifierName: string
  identifierValue: string
  termsVersion: number
}

const complaint = record({user_message: or(text, ''), user_message_sub: or(text, '')})
const technical = record({technical_message: or(text, '')})

/** What is owed at one company. */
export const fetchCurrentDebt = (request: DebtQueryRequest) =>
  ask<DebtQueryResult>(
    'cuentas_consultadeuda_post',
    {
      estado: 'ACTIVA',
      alias: request.alias,
      version_tyc: request.termsVersion,
      companyCode: request.agreementId,
      convenioNombre: request.agreementName,
      modalityId: request.modalityId,
      queryData: [{identifierName: request.identifierName, identifierValue: request.identifierValue}],
      tipo_consulta: queryTypes[request.type],
      version_api: 'V3',
    },
    ({status, content, data}) => {
      if (status !== '400' && status !== '500') return {data: readDebtQueryAnswer(status, content)}
      const {user_message: userMessage, user_message_sub: userMessageSub} = complaint(content ?? {})
      const {technical_message: errorMessage} = technical(data.error ?? {})
      return failed({statusCode: status, userMessage, userMessageSub, errorMessage})
    },
  )

/** Everything with a debt in a person's name. */
export const consultDebtByRut = (rut: string, version_tyc: number) =>
  ask(
    'cuentas_consultadeudarut_post',
    {
      estado: 'ACTIVA',
      alias: '',
      version_tyc,
      identifiers: [{identifierName: 'DOCUMENT', identifierValue: rut}],
      tipo_consulta: 'RUT',
      version_api: 'V2',
    },
    whenAccepted(list(savedAccount)),
  )

export const saveAccounts = (cuentas: SavedAccount[]) =>
  ask(
    'cuentas_inscribir_post',
    {
      tipo_consulta: 'RUT',
      cuentas: cuentas.map(account => ({
        ...account,
        deudas: account.deudas.map(({debtId, ...debt}) => ({debtId, currency: 'CLE', ...debt})),
      })),
    },
    done,
  )

const withLoader = {showLoader: true}

export const editUserAccountAlias = (convenio_id_usuario_id_identifier_value: string, alias: string) =>
  ask('cuentas_editar_post', {convenio_id_usuario_id_identifier_value, alias}, done, withLoader)

export const deleteUserAccountsById = (convenio_id_usuario_id_identifier_value: string, options = withLoader) =>
  ask('cuentas_eliminar_post', {convenio_id_usuario_id_identifier_value, estado: 'ELIMINADA'}, done, options)

const history = record({item: toHistoryItems})

/** The payments up to a moment, in seconds; newest first. */
export const getUserTransactionHistory = (fecha_transaccion: number, options = {showLoader: false}) =>
  ask('motorpagocuentas_transaccionesusuario_get', {fecha_transaccion}, whenAccepted(history), options)

export type PaymentOrder = {pagos: object[]; forma_pago_id: string; tipo_forma_pago: string}

/** Hands bills to the engine, which tells later what came of each. */
export const motorPagoCuentasInicio = (order: PaymentOrder) =>
  ask('motorpagocuentas_inicio_post', {...order, version_api: 'V2'}, done)

/** What came of some payments, as far as the engine knows them. */
export const getTrxMotorPagoCuentas = (ids: string[]) =>
  ask(
    'motorpagocuentas_transaccion_get',
    {pagos: ids.map(transaccion_id => ({transaccion_id}))},
    whenAccepted(readPaymentOutcomes),
  )
