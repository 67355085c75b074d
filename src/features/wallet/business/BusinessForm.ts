/*
 * Holds the answers given while opening a business account, grouped by step, as observable state
 * shared by the screens and the activation. Screens write through change, ask isComplete whether
 * the user may go on, and drop a step with clear. The request getter turns the collected answers
 * into the body for creating the account, together with the document versions from the user's
 * configuration.
 */
import {makeAutoObservable} from 'mobx'
import {userDataState} from '@/session/appState'
import {perUser} from '@/session/perUser'
import {isValidEmail} from '@/values/inputChecks'
import {formatRut, isValidRut} from '@/values/rut'
import type {BusinessAccountRequest} from '../businessAccount'

/**
 * Text made only of spaces counts as missing, so ' ' fails just like ''.
 */
const isGiven = (text: string) => !!text.trim()

/**
 * Starting values that are assigned again on each clear. They stay intact because change builds a
 * new object for a step instead of writing into the current one.
 */
const empty = {
  terms: {areTermsAccepted: false, isPrivacyAccepted: false},
  representative: {name: '', rut: '', email: '', isDeclared: false},
  business: {rut: '', name: '', trade: '', brand: ''},
  address: {street: '', number: '', hasNoNumber: false, flat: ''},
  taxes: {abroad: undefined as boolean | undefined, isTrue: false},
}

type Steps = typeof empty

/** The data for a business account, in steps. */
export class BusinessForm {
  terms = empty.terms
  representative = empty.representative
  business = empty.business
  address = empty.address
  taxes = empty.taxes

  constructor() {
    // Binding the methods lets them be passed on as plain callbacks without losing the instance.
    makeAutoObservable(this, {}, {autoBind: true})
  }

  change<Step extends keyof Steps>(step: Step, changes: Partial<Steps[Step]>) {
    // Merges into the step, so fields that are not named keep their values: {number: ''} on the
    // address leaves the street as it was. Assigning the property is what notifies the observing
    // screens.
    Object.assign(this, {[step]: {...this[step], ...changes}})
  }

  /** Clears a step when the user goes back. */
  clear(step: keyof Steps) {
    Object.assign(this, {[step]: empty[step]})
  }

  clearAll() {
    Object.assign(this, empty)
  }

  fillRepresentative() {
    const {nombre, apellido, rut, mail} = userDataState.current.usuario
    // The user may have typed another e-mail address already.
    const email = this.representative.email || mail
    this.representative = {...this.representative, name: `${nombre} ${apellido}`, rut: formatRut(rut), email}
  }

  /** Returns whether a step is complete. */
  isComplete(step: keyof Steps): boolean {
    const {terms, representative, business, address, taxes} = this
    // The Record type makes the compiler demand a rule for each step, so a step added to the
    // starting values cannot be forgotten here.
    const rules: Record<keyof Steps, () => boolean> = {
      terms: () => terms.areTermsAccepted && terms.isPrivacyAccepted,
      representative: () =>
        isValidEmail(representative.email.toLowerCase()) &&
        !!representative.name &&
        !!representative.rut &&
        representative.isDeclared,
      // The brand is optional and therefore has no rule.
      business: () => isValidRut(business.rut) && isGiven(business.name) && isGiven(business.trade),
      address: () => isGiven(address.street) && (address.hasNoNumber || isGiven(address.number)),
      taxes: () => taxes.abroad !== undefined && taxes.isTrue,
    }
    return rules[step]()
  }

  get request(): BusinessAccountRequest {
    const {business, address, representative, taxes} = this
    // Read when the request is built, so the configuration must be loaded by then.
    const {terminosCondiciones, politicaPrivacidad} = userDataState.current.configuracion.configuracionBilletera
    return {
      numeroCuenta: 2,
      versionTerminosCondiciones: terminosCondiciones.version,
      versionPoliticaPrivacidad: politicaPrivacidad.version,
      dataComercio: {
        rut_comercio: business.rut,
        tipo_comercio: 'PERSONA_JURIDICA',
        razon_social: business.name,
        nombre_fantasia: business.brand,
        giro: business.trade,
        direccion: address.street.trim(),
        mail: representative.email,
        tax_extranjero: !!taxes.abroad,
      },
    }
  }
}

/**
 * Callers ask for the form through this function at each use instead of keeping an instance of
 * their own.
 */
export const businessForm = perUser(() => new BusinessForm())
