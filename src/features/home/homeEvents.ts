/*
 * Sends the analytics events of home. Small helpers add the loyalty level, the device id or both
 * to a Firebase event, while selections in the header, bottom bar and side menu go to Amplitud
 * under one event name each. A visit to home sends two events, a screen view and one with the
 * screen's resolution.
 */
import {Dimensions, PixelRatio} from 'react-native'
import {AmplitudService, firebaseGenericTag, FirebaseTagEvents} from '@/platform/analytics'
import {getDeviceId} from '@/platform/device'
import {userDataState} from '@/session/appState'
import type {UserData} from '@/session/userData'

/**
 * A function, so that each event reads the loyalty level at the time it is sent.
 */
const loyalty = () => ({tipo_fidelidad: userDataState.loyaltyName})
const device = () => ({id_equipo: getDeviceId()})

export const logWithLoyalty = (name: string) => firebaseGenericTag(name, {...loyalty(), ...device()})
export const logLoyaltyOnly = (name: string) => firebaseGenericTag(name, loyalty())
export const logWithDevice = (name: string) => firebaseGenericTag(name, device())

const logSelection = (event: string) => (name: string) => AmplitudService.logEvent(event, {nombre_cta: name})
export const logHeaderSelection = logSelection('seleccionNavbarHome')
export const logBottomBarSelection = logSelection('seleccionBottomBar')
export const logSideMenuSelection = logSelection('seleccionSidebarHome')

/** Reports a visit to home, with the user's coupons and points and the size of the screen. */
export function logHomeView({cupones, saldoPuntosOrvel}: UserData): void {
  FirebaseTagEvents.logScreenView(34, '/gen_home', 'Generico - Home', 'gen', {
    cantidadCupones: cupones.length,
    cantidadPuntos: saldoPuntosOrvel,
  })
  const {width, height} = windowPixels()
  firebaseGenericTag('home_dravi', {
    ...loyalty(),
    ...device(),
    resolucion_ancho: String(width),
    resolucion_largo: String(height),
    resolucion: `${width} x ${height}`,
  })
}

/**
 * Converts layout points to physical pixels: with a pixel ratio of 3, a width of 360 is reported
 * as 1080.
 */
function windowPixels() {
  const {width, height} = Dimensions.get('window')
  return {width: PixelRatio.getPixelSizeForLayoutSize(width), height: PixelRatio.getPixelSizeForLayoutSize(height)}
}
