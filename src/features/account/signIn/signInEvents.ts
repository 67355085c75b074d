/*
 * Reports what happens during the sign-in to analytics: views of its screens, taps on fields and
 * buttons, and error dialogs. The views have two sets of names, and the caller says whether the
 * user comes from an account recovery. Nothing is stored here, so the order of the events is that
 * of the calls.
 */
import {FirebaseTagEvents, tagFunnel} from '@/platform/analytics'

/**
 * `as const` makes each pair a tuple with the tag first and the title second, the order in which
 * logSignInView takes them apart.
 */
const views = {
  phone: {
    id: 39,
    plain: ['/appLog_telefonoIngresar', 'App Login - Telefono Ingresar'],
    fromRecovery: ['/appValidacion_telefonoIngresar', 'App Validacion - Telefono Ingresar'],
  },
  code: {
    id: 40,
    plain: ['/appLog_telefonoValidar', 'App Login - Telefono Validar'],
    fromRecovery: ['/appValidacion_telefonoValidar', 'App Validacion - Telefono Validar'],
  },
  password: {
    id: 41,
    plain: ['/appLog_contrasenaIngresar', 'App Login -  Ingreso Contrasena'],
    fromRecovery: ['/appLogin_contrasenaIngresar', 'App Login - Contrasena Ingresar'],
  },
} as const

export function logSignInView(screen: keyof typeof views, fromRecovery: boolean) {
  // The pair is renamed to `recovery` because the parameter already uses its name. For 'code' and
  // true, the view is sent with id 40 and the tag '/appValidacion_telefonoValidar'.
  const {id, plain, fromRecovery: recovery} = views[screen]
  const [tag, title] = fromRecovery ? recovery : plain
  FirebaseTagEvents.logScreenView(id, tag, title)
}

const funnel = 'appLog'

export const logFieldTap = (component: string) =>
  tagFunnel('solicitudInformacion_clic', funnel, {id: 70, componenteUi_nombre: component})

export const logSignInClick = (component: string) =>
  tagFunnel('boton_clic', funnel, {id: 28, componenteUi_nombre: component})

/** Returns functions that report an error dialog: when it appears, and when its button closes it. */
export function errorDialogEvents(component: string, reason: string) {
  // Both functions share one component and reason, so the two events of a dialog match. Closing
  // 'appLog_modal_sms' is reported as 'appLog_modal_sms_boton_aceptar'.
  return {
    shown: () => tagFunnel('modal_error_ver', funnel, {id: 21, componenteUi_nombre: component, error_razon: reason}),
    closed: () =>
      tagFunnel('modal_error_clic', funnel, {
        id: 24,
        componenteUi_nombre: `${component}_boton_aceptar`,
        error_razon: reason,
      }),
  }
}
