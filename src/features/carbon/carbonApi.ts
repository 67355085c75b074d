import {AppConfig, paths} from '../../network/endpoints'
import {sendSignedPost} from '../../network/signedPost'
import {log} from '../../platform/log'
import {failed, type ApiOutcome} from '../../values/outcome'

const errorMessage = 'Lo sentimos ha ocurrido un error al compensar su huella de carbono.'

/** Joins (1) or leaves (0) the programme. The person is told of a failure here. */
export async function setCarbonCompensation(state: 0 | 1): Promise<ApiOutcome<number | null>> {
  const {hasError, exception, statusCode, jsonResponse} = await sendSignedPost(
    paths.carbonState,
    {compensaHuellaCarbono: state},
    {baseUrl: AppConfig.endpoints.peopleBase, errorMessage},
  )
  if (!hasError && statusCode === 200) {
    const {compensaHuellaCarbono} = (jsonResponse.data ?? {}) as {compensaHuellaCarbono?: number}
    return {data: compensaHuellaCarbono ?? null}
  }
  log.error('Error al compensar huella de carbono: ', exception?.message ?? statusCode)
  return failed({errorMessage})
}
