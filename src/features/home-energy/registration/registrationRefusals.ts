import {AppConfig} from '@/network/endpoints'
import {unknownText} from '@/network/change'
import {perUser} from '@/session/perUser'

/** Content of the error page after a failed registration. */
export type RegistrationRefusal = {
  title: string
  message: string
  icon: string
  /** Label of the main button. `next` is its action, `buttonName` its name in analytics. */
  button: string
  next: 'scan' | 'retry' | 'call' | 'home'
  buttonName?: string
  event?: string
  /** The user has no attempts left. Analytics reports that as soon as the page opens. */
  endsTries?: boolean
  hasHomeButton: boolean
  phone?: string
}

/** Keys are the service's codes. */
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

/** Returns the page for a lost response: the home may be registered, which another attempt will show. */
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

/** Called when the user has entered another code. */
export const resetTries = () => void (tries().left = 3)

/** Returns the page for a refusal. For an unknown reason every third attempt is the last one. */
export function refusalFor(reason = ''): RegistrationRefusal {
  const known = refusals[reason]
  if (known) return known
  const message = 'No fue posible vincular esta ubicación con tu cuenta. Por favor inténtalo '
  if (--tries().left > 0) {
    const button = 'Reintentar'
    return {...unknown, message: `${message}de nuevo.`, button, next: 'retry', buttonName: button, hasHomeButton: true}
  }
  resetTries()
  const button = 'Entendido'
  return {...unknown, message: `${message}más tarde.`, button, next: 'home', endsTries: true, hasHomeButton: false}
}
