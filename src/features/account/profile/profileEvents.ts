/*
 * Reports what the user does in the profile to analytics, with the loyalty name added to each
 * event.
 */
import {firebaseGenericTag} from '@/platform/analytics'
import {getDeviceId} from '@/platform/device'
import {userDataState} from '@/session/appState'

/**
 * A function, so that each event reads the current name.
 */
const loyalty = () => ({tipo_fidelidad: userDataState.loyaltyName})

export const logProfileEvent = (name: 'perfil_guardar' | 'perfil_editar_correo') =>
  firebaseGenericTag(name, {...loyalty(), id_equipo: getDeviceId()})

export const logCodeEvent = (outcome: 'reenviar' | 'ok' | 'nok') =>
  firebaseGenericTag(`mas_perfil_validarcorreo_${outcome}`, loyalty())
