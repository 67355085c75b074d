import {AppConfig, paths} from '../../network/endpoints'
import {sendSignedPost} from '../../network/signedPost'

const errorMessage = 'Lo sentimos ha ocurrido un error al compensar su huella de carbono.'

/** Joins (1) or leaves (0) the programme. False when the back end has not said so; the person has been told. */
export async function setCarbonCompensation(state: 0 | 1): Promise<boolean> {
  const {hasError, statusCode, jsonResponse} = await sendSignedPost(
    paths.carbonState,
    {compensaHuellaCarbono: state},
    {baseUrl: AppConfig.endpoints.peopleBase, errorMessage},
  )
  const {compensaHuellaCarbono} = (jsonResponse.data ?? {}) as {compensaHuellaCarbono?: number}
  return !hasError && statusCode === 200 && compensaHuellaCarbono != null
}
