import {paths} from '@/network/endpoints'
import {codeIn, type Json} from '@/network/http'
import {askOperation, done, isAcceptedOrNoCode, type Refused} from '@/network/operation'
import {
  list,
  map,
  notEmpty,
  optional,
  or,
  orUnreadable,
  record,
  text,
  textOrEmpty,
  whole,
  type Reader,
} from '@/values/records'
import {
  readDebtQueryAnswer,
  readHistoryPage,
  readPaymentOutcomes,
  readServiceFeeTable,
  savedAccount,
  toServiceCompanies,
  type DebtQueryResult,
  type SavedAccount,
} from './billRecords'

type Options = {showLoader?: boolean; accepts?: (code: string) => boolean}

const ask = <Result>(operation: string, body: Json, read: Reader<Result>, options?: Options) =>
  askOperation(paths.services, operation, body, content => read(content), options)

/** Accepts responses without a code of their own, and "206", which means that there is no debt. */
const unlessFailed = {accepts: isAcceptedOrNoCode}

/** Accepts a response without a code, too: the change was made. */
const orNoCode = {accepts: (code: string) => !code}

const catalogue = record({
  convenios: toServiceCompanies,
  terminos_condiciones: or(text, ''),
  // Queries send version 0 until the back end has named another one.
  version_tyc: or(whole, 0),
})

export const getAllCompanyAgreements = () => ask('convenios_empresas_get', {}, catalogue, unlessFailed)

/** Reads a list of accounts. The four values that are set to 0 are only needed in the response to a debt query. */
const listedAccounts = list((row, at): SavedAccount => ({
  ...savedAccount(row, at),
  version_tyc: 0,
  fecha_consulta: 0,
  cantidad_consulta: 0,
  fecha_inscripcion: 0,
}))

/** `cuentas` may be missing for a user without accounts, but every response contains the fees. */
const accounts = notEmpty(record({cuentas: or(listedAccounts, []), comisiones: optional(readServiceFeeTable)}))

export const getUserAccounts = () => ask('cuentas_cuentasusuario_get', {estado: 'ACTIVA'}, accounts, unlessFailed)

/** The reason for a debt query: a new account, all accounts at highways, or a saved account. */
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

const complaint = record({user_message_sub: textOrEmpty})
const technical = record({technical_message: optional(text)})

/** Returns the second line of a refusal's message, and its technical reason. */
export const complaintOf = ({details}: Refused) => ({
  text: complaint(orUnreadable(map, {})(details.data)).user_message_sub,
  reason: technical(orUnreadable(map, {})(details.error)).technical_message,
})

/** Requests the debt of one account from its company. */
export const fetchCurrentDebt = (request: DebtQueryRequest) =>
  askOperation(
    paths.services,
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
    (content, answer): DebtQueryResult => {
      const result = readDebtQueryAnswer(codeIn(answer), content)
      const {alias, convenio_nombre, modality_id} = result.account
      // Values that the response leaves out are taken from the request. For an account that was saved before, the response
      // contains its former alias.
      const account = {
        ...result.account,
        alias: request.alias || alias,
        convenio_nombre: convenio_nombre || request.agreementName,
        modality_id: modality_id || request.modalityId,
      }
      return {...result, account}
    },
    // "500" means that the company can't be reached.
    {...unlessFailed, refuses: code => code === '500'},
  )

/** Requests all accounts of a RUT that have a debt. */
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
    listedAccounts,
  )

export const saveAccounts = (cuentas: SavedAccount[]) =>
  ask(
    'cuentas_inscribir_post',
    {
      tipo_consulta: 'RUT',
      cuentas: cuentas.map(account => ({
        ...account,
        deudas: account.deudas?.map(({debtId, ...debt}) => ({debtId, currency: 'CLE', ...debt})),
      })),
    },
    done,
    orNoCode,
  )

export const editUserAccountAlias = (convenio_id_usuario_id_identifier_value: string, alias: string) =>
  ask('cuentas_editar_post', {convenio_id_usuario_id_identifier_value, alias}, done, orNoCode)

export const deleteUserAccountsById = (convenio_id_usuario_id_identifier_value: string) =>
  ask('cuentas_eliminar_post', {convenio_id_usuario_id_identifier_value, estado: 'ELIMINADA'}, done, orNoCode)

/** Requests one page of payments up to a time in seconds, newest first. */
export const getUserTransactionHistory = (fecha_transaccion: number) =>
  ask('motorpagocuentas_transaccionesusuario_get', {fecha_transaccion}, readHistoryPage)

export type PaymentOrder = {pagos: object[]; forma_pago_id: string; tipo_forma_pago: string}

/** Orders payments. `getTrxMotorPagoCuentas` tells how each ended. */
export const motorPagoCuentasInicio = (order: PaymentOrder) =>
  ask('motorpagocuentas_inicio_post', {...order, version_api: 'V2'}, done)

/** Requests how payments ended. Unknown ids are missing in the response. */
export const getTrxMotorPagoCuentas = (ids: string[]) =>
  ask('motorpagocuentas_transaccion_get', {pagos: ids.map(transaccion_id => ({transaccion_id}))}, readPaymentOutcomes)
