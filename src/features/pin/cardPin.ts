/*
 * Runs the creation of a physical card's PIN, which is four long and typed twice. `createCardPin`
 * picks one of two tables of screen views, one for changing the PIN and one, the default, for
 * assigning the card, and `cardPin` builds the flow around it. The texts are the same in both
 * cases. While the flow runs, it reports its moments to `onMoment`, which logs the matching view.
 */
import {walletLogScreenView} from '@/platform/analytics'
import type {PinCreation} from './PinCreationFlow'
import {runPinCreation} from './PinCreationPage'

const icon = 'lib/assets/svg/physical_card_icon.svg'

const create = {
  title: 'Crea la clave de tu tarjeta física',
  subtitle: 'Elige una combinación única y segura para autorizar pagos presenciales.',
  icon,
}

/**
 * The keys are the flow's moments, and each tuple holds the arguments of `walletLogScreenView` in
 * their order.
 */
type Views = Partial<Record<string, [id: number, screenClass: string, screenName: string]>>

const changeViews: Views = {
  create: [222, '/oPayTarFisCla_creaClave', 'Orvel Pay Tarjeta Fisica Clave - Crea Clave'],
  repeat: [223, '/oPayTarFisCla_repiteClave', 'Orvel Pay Tarjeta Fisica Clave - Repite Clave'],
  mismatch: [224, '/oPayTarFisCla_errorClave', 'Orvel Pay Tarjeta Fisica Clave - error Clave'],
  equal: [225, '/oPayTarFisCla_cambiandoClave', 'Orvel Pay Tarjeta Fisica Clave - Cambiando Clave'],
}

/**
 * Has no `equal` entry: at that moment a change logs view 225, an assignment nothing.
 */
const assignmentViews: Views = {
  create: [214, '/oPayTarFisAsi_creaClave', 'Orvel Pay Tarjeta Física Asignacion - Crea Clave'],
  repeat: [215, '/oPayTarFisAsi_repiteClave', 'Orvel Pay Tarjeta Física Asignacion - Repite Clave'],
  mismatch: [216, '/oPayTarFisAsi_errorClave', 'Orvel Pay Tarjeta Física Asignacion - Error Clave'],
}

const cardPin = (views: Views): PinCreation => ({
  pinLength: 4,
  create,
  repeat: {
    title: 'Repite la clave de tu tarjeta física',
    subtitle: '¡Tu seguridad ante todo! Repite la combinación que creaste anteriormente.',
    icon,
  },
  mismatch: {...create, error: 'Las claves no coinciden. Por favor intenta nuevamente.'},
  hasIdleKeys: true,
  onMoment(moment) {
    const view = views[moment]
    if (view) walletLogScreenView(...view)
  },
})

/** Returns the new PIN of the physical card, typed twice, or `undefined` when the user has cancelled. */
export const createCardPin = ({isChange = false} = {}) =>
  runPinCreation(cardPin(isChange ? changeViews : assignmentViews))
