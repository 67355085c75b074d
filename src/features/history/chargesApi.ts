import {AppConfig, paths} from '../../network/endpoints'
import {sendSignedPost} from '../../network/signedPost'
import {log} from '../../platform/log'
import {failed, type ApiOutcome} from '../../values/outcome'
import {date, list, record, text, whole, type Read} from '../../values/records'

const charge = record({transaccionId: text, costoTotal: whole, fechaCreacion: date, direccion: text})
const answer = record({status_code: text, data: record({historialTransacciones: list(charge)})})

export type Charge = Read<typeof charge>

export async function fetchCharges(): Promise<ApiOutcome<Charge[]>> {
  const body = {tipoTransaccion: 'telefono_transacciones_get', body: {}}
  const options = {baseUrl: AppConfig.endpoints.peopleBase, showLoader: false, checkStatus: false}
  const {hasError, jsonResponse} = await sendSignedPost(paths.ev, body, options)
  if (hasError || jsonResponse.statusCode !== '200') return failed({errorMessage: '[fetchCharges] refused'})
  try {
    return {data: answer(jsonResponse.data).data.historialTransacciones}
  } catch (exception) {
    log.debug('[fetchCharges] an error occurred fetching data: ', exception)
    return failed({exception})
  }
}
