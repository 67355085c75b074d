import {AppConfig} from '@/network/endpoints'
import {unknownText} from '@/network/change'
import {perUser} from '@/session/perUser'

/** Why a home could not be registered, and what can be done about it. */
export type RegistrationRefusal = {
  title: string
  message: string
  icon: string
  /** The main button: what stands on it, what it leads to, and how it is reported. */
  button: string
  next: 'scan' | 'retry' | 'call' | 'home'
  buttonName?: string
  event?: string
  /** Reported as soon as the page is there: no other try follows. */
  endsTries?: boolean
  hasHomeButton: boolean
  phone?: string
}

/** By the reason that the service gives. */
const refusals: Partial<Record<string, RegistrationRefusal>> = {
  INVALID_CODE: {
    title: 'Código no valido',
    message: 'No pudimos validar el código ingresado. Por favor, inténtalo de nuevo.',
    icon: 'error_circle.svg',
    button: 'Reintentar',
    next: 'scan',
    buttonName: 'Ir al home',
    event: 'seleccionCodigoNoValidoHelvo',
    hasHomeButton: true,
  },
  ALREADY_REGISTERED: {
    title: 'Ubicación ya registrada',
    message: 'Si necesitas ayuda contáctanos al',
    icon: 'alert_triangle.svg',
    button: 'Llamar ahora',
    next: 'call',
    buttonName: 'Llamar ahora',
    event: 'seleccionUbicacionYaRegistradaHelvo',
    hasHomeButton: true,
    phone: AppConfig.supportPhone.shown,
  },
  NOT_READY: {
    title: 'Ubicación en proceso de registro',
    message: 'Por favor, escanea el código nuevamente 24 horas después de la instalación del servicio.',
    icon: 'info_circle.svg',
    button: 'Entendido',
    next: 'home',
    hasHomeButton: false,
  },
}

const unknown = {
  title: 'Tuvimos un problema',
  icon: 'error_circle.svg',
  event: 'seleccionErrorConexionHelvo',
}

/** Shown when nobody knows whether the home was registered: another attempt finds out. */
export const unclear = (said?: string): RegistrationRefusal => ({
  title: 'Aún no lo sabemos',
  message: unknownText(
    {whether: 'esta ubicación quedó registrada', next: 'Revisa tu conexión e inténtalo de nuevo.'},
    said,
  ),
  icon: 'alert_triangle.svg',
  event: unknown.event,
  button: 'Reintentar',
  buttonName: 'Reintentar',
  next: 'retry',
  hasHomeButton: true,
})

const tries = perUser(() => ({left: 3}))

/** Another code has been read. */
export const allowTriesAnew = () => void (tries().left = 3)

/** Where nobody knows what is wrong, every third time is the last one. */
export function refusalFor(reason = ''): RegistrationRefusal {
  const known = refusals[reason]
  if (known) return known
  const message = 'No fue posible vincular esta ubicación con tu cuenta. Por favor inténtalo '
  if (--tries().left > 0) {
    const button = 'Reintentar'
    return {...unknown, message: `${message}de nuevo.`, button, next: 'retry', buttonName: button, hasHomeButton: true}
  }
  allowTriesAnew()
  const button = 'Entendido'
  return {...unknown, message: `${message}más tarde.`, button, next: 'home', endsTries: true, hasHomeButton: false}
}
