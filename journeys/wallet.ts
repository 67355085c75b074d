import type {Customer} from './journey'

/** The PIN that journeys choose. */
export const pin = '271828'

/** Types a PIN on the visible keypad. */
export async function typePin({page}: Customer, digits: string) {
  for (const digit of digits) await page.getByRole('button', {name: digit, exact: true}).click()
}

export async function typeNewPin(customer: Customer, pin: string) {
  await typePin(customer, pin)
  await customer.see('Repite tu PIN de seguridad')
  await typePin(customer, pin)
}

/** Chooses a new PIN and confirms it with the identity check. */
export async function chooseNewPin(customer: Customer, pin: string) {
  await typeNewPin(customer, pin)
  await customer.tap('No por ahora')
  await customer.tap('Fotos tomadas')
  await customer.see('¡Ya tienes tu PIN de seguridad! 🙌')
  await customer.tap('Continuar')
}

/** Opens the wallet from home for the first time on this phone. Each phone needs a new PIN. */
export async function enterWallet(customer: Customer, newPin = pin) {
  await customer.backend.local('verdict', {verdict: 'approved', seconds: 0.5})
  await customer.tap(/^Orvel Pay/)
  await customer.tap('Reactivar cuenta')
  await chooseNewPin(customer, newPin)
  await customer.see('Ir a movimientos')
}

/** Opens the wallet like `enterWallet`, and returns home. */
export async function openWallet(customer: Customer, newPin?: string) {
  await enterWallet(customer, newPin)
  await customer.tap('Volver')
  await customer.see('¡Hola')
}

/** Opens a user's first wallet, from the invitation to the last pictures of the identity check. */
export async function openFirstWallet(customer: Customer) {
  const {page, backend} = customer
  await page.context().grantPermissions(['camera'])
  await backend.local('verdict', {verdict: 'approved', seconds: 0.2})
  await customer.tap('Activar cuenta')
  await customer.see('Nos importa que estés bien informado')
  for (const box of await page.getByRole('checkbox').all()) await box.click()
  await customer.tap('Aceptar')
  await customer.tap('Entendido')
  await customer.tap('Dirección particular')
  await page.getByRole('textbox').last().fill('Providencia 1208')
  await customer.tap(/^Avenida Providencia 1208/)
  await customer.tap('Siguiente')
  await customer.tap('Profesión, oficio o actividad')
  await page.getByRole('textbox').last().fill('arqui')
  await customer.tap('Arquitecto/a')
  await customer.tap('Siguiente')
  await customer.see('Necesitamos validar tu identidad')
  await customer.tap('Siguiente')
  await customer.tap('Fotos tomadas')
  await customer.tap('Continuar')
  await customer.tap('Siguiente')
  await typeNewPin(customer, pin)
  await customer.tap('No por ahora')
  await customer.tap('Siguiente')
  await customer.tap('Fotos tomadas')
}
