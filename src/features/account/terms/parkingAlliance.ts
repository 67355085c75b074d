import {showMessage} from '../../../design/dialogs'

/** What the parking feature lends to the acceptance of a new partner; its operations answer with nothing on failure. */
export type AllianceParking<Debt, User> = {
  /** "parking_usuario_patch" */
  patchParkingUser: (body: object) => Promise<object | undefined>
  /** "parking_deuda_get" */
  getParkingDebts: () => Promise<{codigo_respuesta: number; deudas?: Debt[]; monto_total?: number} | undefined>
  /** "parking_usuario_get" */
  getParkingUser: () => Promise<User | undefined>
  setDebts: (debts: {hasDebt: boolean; debts: Debt[]; total: number}) => void
  /** Shows the user's cars, discounts and what home has to say, and loads the stay that is running. */
  showUser: (user: User) => Promise<unknown>
  goHome: () => unknown
}

/** The optional consent to a partner's privacy policy, as it was ticked or not. */
export type AllianceConsent = {version: number; tipo: string; checked: boolean}

/** After "Aceptar" in the terms of a new partner. */
export async function acceptParkingAlliance<Debt, User>(
  parking: AllianceParking<Debt, User>,
  consent: AllianceConsent | undefined,
  onAccepted?: () => unknown,
): Promise<void> {
  await sendAllianceConsent(parking, consent)
  await onAccepted?.()
}

async function sendAllianceConsent<Debt, User>(parking: AllianceParking<Debt, User>, consent?: AllianceConsent) {
  const body = consent?.checked ? {PoliticaPrivacidad: [{version: consent.version, tipo: consent.tipo}]} : {}
  if (await parking.patchParkingUser(body)) return refreshParkingHome(parking)
  await showMessage({
    title: 'Ups ¡Hemos tenido un problema!',
    message: 'Hemos tenido un error inesperado. Intentaremos cargar nuevamente la página',
    primaryLabel: 'Entendido',
  })
  await parking.goHome()
}

export async function refreshParkingHome<Debt, User>(parking: AllianceParking<Debt, User>): Promise<void> {
  const debts = await parking.getParkingDebts()
  parking.setDebts(
    debts?.codigo_respuesta === 2
      ? {hasDebt: true, debts: debts.deudas ?? [], total: debts.monto_total ?? 0}
      : {hasDebt: false, debts: [], total: 0},
  )
  const user = await parking.getParkingUser()
  if (user) {
    await parking.showUser(user)
    return
  }
  void showMessage({
    message: 'No hemos podido actualizar tu información. Por favor, intenta nuevamente.',
    primaryLabel: 'Entendido',
  })
}
