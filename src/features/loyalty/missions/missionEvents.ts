/*
 * Reports the views of the two mission pages, each as a screen view and as a tag with the loyalty
 * programme and the device id, both read at the moment of the call.
 */
import {firebaseGenericTag, FirebaseTagEvents} from '@/platform/analytics'
import {getDeviceId} from '@/platform/device'
import {userDataState} from '@/session/appState'
import type {Mission} from '@/session/userData'
import {rendered} from '@/values/records'

export function trackMissionsView(): void {
  firebaseGenericTag('visualizacion_misiones', {tipo_fidelidad: userDataState.loyaltyName, id_equipo: getDeviceId()})
  FirebaseTagEvents.logScreenView(81, '/brioMis_resumen', 'Brio Misiones - Resumen', 'brioMis')
}

/**
 * The title is part of the path and the screen name. The types of all goals are joined in their
 * order, with repetitions: "TIENDA,TIENDA,COMBUSTIBLE", or an empty text without goals.
 */
export function logMissionDetailView({tituloMision, codigoMision, metas}: Mission): void {
  FirebaseTagEvents.logScreenView(
    82,
    `/brioMis_detalleMisionVigente${rendered(tituloMision)}`,
    `Brio Misiones - Detalle Mision Vigente ${rendered(tituloMision)}`,
    'brioMis',
  )
  firebaseGenericTag('visualizacion_detalle_mision', {
    id_mision: codigoMision,
    tipo_fidelidad: userDataState.loyaltyName,
    id_tipo_canje: metas.map(({tipo}) => tipo).join(','),
    id_equipo: getDeviceId(),
  })
}
