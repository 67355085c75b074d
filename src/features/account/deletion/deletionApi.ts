import {AppConfig, paths} from '../../../network/endpoints'
import type {Json} from '../../../network/http'
import {accountCall, refused, textOf} from '../accountCall'

const call = (path: string, body: Json) =>
  accountCall(
    path,
    body,
    ({code, data}) =>
      code === 4 ? {} : refused({code, title: '¡Ups! Hay un problema', message: textOf(data.descripcionRespuesta)}),
    {baseUrl: AppConfig.endpoints.peopleBase},
  )

export type CodeChannel = 'sms' | 'llamada'

export const requestDeletionOtp = (tipoMensaje: CodeChannel) => call(paths.deleteUser, {tipoMensaje})

export const confirmDeletionOtp = (otp: string, motivoEliminacion: string, comentarioEliminacion: string) =>
  call(paths.confirmDeleteUser, {otp, motivoEliminacion, comentarioEliminacion})
