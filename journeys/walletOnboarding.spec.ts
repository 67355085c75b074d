import {people, test} from './journey'
import {typeNewPin} from './wallet'

const pin = '271828'

test('a first wallet is opened; after a blurred photo the user tries again and keeps what they typed, another face creates no PIN, and back during a slow response does not lose home', async ({
  customer,
  backend,
}) => {
  const {page} = customer
  await page.context().grantPermissions(['camera'])
  await customer.signIn(people.bruno)
  await customer.tap(/^Orvel Pay/)
  await customer.tap('Activar cuenta')
  await page.getByRole('checkbox').first().click()
  await page.getByRole('checkbox').last().click()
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

  await backend.local('verdict', {verdict: 'blurred', seconds: 0.2})
  await customer.see('Necesitamos validar tu identidad')
  await customer.tap('Siguiente')
  await customer.tap('Fotos tomadas')
  await customer.see('No pudimos validar tu identidad')
  await backend.local('verdict', {verdict: 'approved', seconds: 0.2})
  await customer.tap('Reintentar validación')
  await customer.tap('Fotos tomadas')
  await customer.see('Validamos correctamente tu información')

  await customer.tap('Continuar')
  await customer.tap('Siguiente')
  let respond = () => {}
  const hasResponse = new Promise<void>(resolve => (respond = resolve))
  await page.route('**/billeterasesiones', async route => {
    await hasResponse
    await route.continue()
  })
  const asked = page.waitForRequest(request => request.url().endsWith('/billeterasesiones'))
  await typeNewPin(customer, pin)
  await asked
  await page.goBack()
  respond()
  await customer.tap('No por ahora')
  await customer.see('Para finalizar, validaremos la creación de tu PIN')
  await customer.tap('Siguiente')
  await customer.tap('Rostro de otra persona')
  await customer.see('No fue posible reconocer tu cédula')
  await customer.tap('Reintentar')
  await customer.tap('Fotos tomadas')
  await customer.see('¡Listo Bruno!')
  await customer.tap('Ir a Orvel Pay')
  await customer.see('Cuenta N° 7922222222')
  await customer.hear('Aún no tienes saldo')
  await customer.tap('Cerrar')
  await customer.tap('Volver')
  await customer.see('¡Hola Bruno!')
})

test('on the shorter way, one page shows what is done, what is being checked and what comes next', async ({
  customer,
  backend,
}) => {
  const {page} = customer
  await page.context().grantPermissions(['camera'])
  await backend.local('remote-config', {orvel_pay_onboarding_new: false})
  await backend.local('verdict', {verdict: 'approved', seconds: 2})
  await customer.signIn(people.bruno)
  await customer.tap(/^Orvel Pay/)
  await customer.tap('Activar cuenta')
  await page.getByRole('checkbox').first().click()
  await customer.tap('Activar cuenta')
  await customer.tap('Dirección particular')
  await page.getByRole('textbox').last().fill('Providencia 1208')
  await customer.tap(/^Avenida Providencia 1208/)
  await customer.fill('Profesión, oficio o actividad', 'Arquitecto')
  await customer.tap('Continuar')

  await customer.see('¡Genial! Ya verificamos tus datos')
  await customer.tap('Continuar')
  await customer.tap('Validar identidad')
  await backend.pauseClock()
  await customer.tap('Fotos tomadas')
  await customer.see('Por seguridad, estamos validando tu identidad 😉')
  await backend.hurry(2)
  await customer.see(/^¡Felicitaciones! Acabamos/)
  await customer.tap('Continuar')
  await typeNewPin(customer, pin)
  await customer.tap('No por ahora')
  await customer.tap('Validar identidad')
  await backend.pauseClock()
  await customer.tap('Fotos tomadas')
  await customer.see('Esto estará listo en un abrir y cerrar de ojos')
  // The app shows this for a moment only.
  const isReady = customer.see('¡Genial! Tu cuenta Orvel Pay está configurada 💪')
  await Promise.all([isReady, backend.hurry(2)])
  await customer.see('¡Listo Bruno!')
})
