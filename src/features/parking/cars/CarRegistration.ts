/*
 * Holds the state of one car registration: what the user typed and the step that decides which
 * page is shown. A submission goes from 'form' to 'saving' and ends as 'registered', as a Refusal
 * with its own texts, or back at 'form' after a dialog. The back end's code selects the refusal
 * and the logged view. A plate whose response was lost is remembered between submissions, because
 * it changes the meaning of a later answer. After success, finish() decides where the user goes
 * next.
 */
import {makeAutoObservable, runInAction} from 'mobx'
import {notMade} from '@/network/change'
import {codeOf} from '@/network/operation'
import {AmplitudService, FBAppEvents, parkingLogScreenView} from '@/platform/analytics'
import {userDataState} from '@/session/appState'
import {accepts} from '@/session/paymentMethods/paymentMethods'
import {hasNoPaymentMethod} from '@/session/paymentMethods/paymentSelection'
import {loadParkingHome} from '../start/loadParkingHome'
import {logParkingView, openParkingScreen} from '../openParkingScreen'
import {registerCar} from '../parkingChanges'
import {tellCarNotSaved} from './carActions'
import {carAccess} from './CarAccess'

export type Refusal = {
  title: string
  text: string
  /** Offers a chat with the support. */
  hasSupport?: boolean
  /** Any other plate would be refused, too. */
  isFinal?: boolean
}

const registeredCode = 1
const alreadyTheirsCode = 5

/** Keys are the back end's codes. */
const refusals: Record<number, Refusal> = {
  2: {
    title: 'Tu auto ya está registrado en nuestra app Orvel',
    text: 'Si este error persiste, contáctanos por Whatsapp.',
    hasSupport: true,
  },
  3: {
    title: 'Tu auto está registrado en otra aplicación',
    text: 'Elimina tu patente registrada en otras aplicaciones que funcionan en los estacionamientos Mallplaza. Si este error persiste, contáctanos por Whatsapp.',
    hasSupport: true,
  },
  4: {
    title: 'Ya tienes 5 patentes registradas',
    text: 'Si necesitas registrar una nueva, debes eliminar un auto de tu lista actual.',
    isFinal: true,
  },
  [alreadyTheirsCode]: {
    title: 'Ya tienes esta patente enrolada en tu usuario',
    text: 'Si requieres enrolar una nueva patente, revisa que esté bien escrito.',
  },
}

/**
 * Arguments for the screen log, by the code that judge() returns. Codes without an entry, such as
 * 4 and 5, log no view.
 */
const endViews: Record<number, Parameters<typeof parkingLogScreenView>> = {
  1: [263, '/pagEstReg_registroAutoOk', 'Pago Estacionamiento  Registro - Registro  Auto OK', 'pagEstReg'],
  2: [
    183,
    '/pagEstReg_errorRegistroAppOrvel',
    'Pago EstacionamientoRegistro - Error de Registro en App Orvel',
    'pagEstReg',
  ],
  3: [
    190,
    'pagEstReg_errorRegistroOtraApp',
    'Pago Estacionamiento  Registro - Error de Registro en otra App',
    'pagEstReg',
  ],
}

/**
 * Four letters and two digits, or two letters and four digits: ABCD12 and AB1234 pass, ABC123 does
 * not.
 */
const plateRule = /^([A-Za-z]{4}[0-9]{2}|[A-Za-z]{2}[0-9]{4})$/

export class CarRegistration {
  plate = ''
  alias = ''
  step: 'form' | 'saving' | 'registered' | Refusal = 'form'
  /** Plate of an earlier attempt without a known result: "already yours" then means that it was registered. */
  private unconfirmedPlate = ''

  /**
   * The number serves for the default alias. autoBind lets the screen pass methods such as submit
   * and setPlate as bare callbacks without losing "this".
   */
  constructor(private options: {number: number; isFirst: boolean}) {
    makeAutoObservable(this, {}, {autoBind: true})
  }

  get isValid(): boolean {
    return plateRule.test(this.plate)
  }

  /** Validation error, shown only once the plate has all its characters. */
  get complaint(): string | undefined {
    // ABC12 is incomplete and gives no error yet, while ABC123 does.
    return this.plate.length === 6 && !this.isValid ? 'Esta patente es inválida' : undefined
  }

  setPlate(plate: string) {
    // Upper case from the start keeps the comparison with the unconfirmed plate independent of how
    // the user typed it.
    this.plate = plate.toUpperCase()
  }

  setAlias(alias: string) {
    this.alias = alias
  }

  backToForm() {
    this.step = 'form'
    logParkingView('registration')
  }

  async submit() {
    // Leaving 'form' at once takes the button off the screen, so the same registration is not
    // submitted twice.
    this.step = 'saving'
    parkingLogScreenView(182, '/pagEstReg_carga', 'Pago Estacionamiento Registro - Carga informacion', 'pagEstReg')
    // A blank alias becomes a numbered one: with number 2 the car is called "Mi auto 2".
    const answer = await registerCar(this.plate, this.alias.trim() || `Mi auto ${this.options.number}`)
    const told = answer.kind === 'answer' ? answer.data : {code: codeOf(answer), message: '', malls: []}
    AmplitudService.logEvent('respuestaRegistroPatente', {
      respuesta_registro_patente: told.code,
      detalle_respuesta_registro_patente: told.message,
      mall: told.malls,
    })
    if (answer.kind === 'lost') this.unconfirmedPlate = this.plate
    // Without an answer the code is 0, which is neither a success nor a key of the refusals, so
    // the next check leads to the dialog.
    const code = answer.kind === 'answer' ? this.judge(answer.data.code) : 0
    const refusal = refusals[code]
    // Also catches answers with a code that the table does not know. They are reported as a change
    // that was not made, whereas a missing answer is passed on with its own kind.
    if (code !== registeredCode && !refusal) {
      await tellCarNotSaved(answer.kind === 'answer' ? notMade : answer, 'tu auto quedó registrado')
      return this.backToForm()
    }
    const view = endViews[code]
    if (view) parkingLogScreenView(...view)
    if (code === registeredCode) {
      FBAppEvents.tagEvent('pagEstReg_registroAutoOk')
      carAccess().ask(this.plate, 'register')
    }
    // After an await the code no longer runs inside the MobX action, so the assignment needs one
    // of its own.
    runInAction(() => (this.step = refusal ?? 'registered'))
  }

  /**
   * If ABCD12 got a lost response and is sent again, code 5 becomes 1, and the logs, the mall
   * request and the final step all treat it as a success. For any other plate code 5 stays a
   * refusal.
   */
  private judge(code: number): number {
    return code === alreadyTheirsCode && this.plate === this.unconfirmedPlate ? registeredCode : code
  }

  /** Returns to parking's home. A new user who has no payment method that parking accepts adds one first. */
  finish() {
    const methods = userDataState.current.formasDePago
    // Judged for a single method only. With two or more, one of them may be accepted, so the user
    // is not sent to add another.
    const isRefused = methods.length === 1 && !accepts('parking', methods[0]!.kind)
    if (this.options.isFirst && (hasNoPaymentMethod() || isRefused))
      return openParkingScreen('addPaymentMethod', {isRefused})
    return loadParkingHome()
  }
}
