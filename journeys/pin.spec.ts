import type {Locator} from '@playwright/test'
import {expect, people, test} from './journey'
import {chooseNewPin, openWallet, typeNewPin, typePin} from './wallet'

test('a wrong PIN reduces the attempts left, a lost connection does not, and the right PIN opens the wallet', async ({
  customer,
  backend,
}) => {
  await customer.signIn(people.ana)
  await openWallet(customer)

  await customer.open('/cambiar_pin_orvelpay')
  await customer.tap('Continuar')
  await customer.see('Ingresa tu PIN de seguridad')
  await typePin(customer, '000001')
  await customer.hear('El pin ingresado no coincide. Te quedan 2 intentos.')
  await typePin(customer, '000001')
  await customer.hear('El pin ingresado no coincide. Te queda 1 intento.')

  await backend.fail({operation: 'valida_pin', kind: 'offline'})
  await typePin(customer, '271828')
  await customer.see('Error inesperado, compruebe su conexión a internet')
  await typePin(customer, '271828')
  await customer.see('Crea un PIN de seguridad para tu cuenta')
  await customer.tap('Cancelar')
  await customer.see('Crea un nuevo PIN de seguridad')
})

test('a gateway that turns the PIN away ends no session, and an ended session leads to the sign-in', async ({
  customer,
  backend,
}) => {
  await customer.signIn(people.ana)
  await openWallet(customer)
  await customer.open()
  await customer.tap(/^Orvel Pay/)
  await backend.fail({operation: 'valida_pin', kind: 'status', status: 403})
  await typePin(customer, '271828')
  await customer.see('Error inesperado, compruebe su conexión a internet')
  await typePin(customer, '271828')
  await customer.see('Ir a movimientos')

  await backend.reset()
  await customer.tap('Abonar')
  await customer.tap('Volver')
  await customer.tap('Ir a movimientos')
  await customer.see('¡Hola! Necesitamos tu número de teléfono')
})

test('a user who has forgotten the PIN creates a new one, and only that one is accepted', async ({
  customer,
  backend,
}) => {
  await customer.signIn(people.ana)
  await openWallet(customer)

  await customer.open('/cambiar_pin_orvelpay')
  await customer.tap('Continuar')
  await customer.tap('Olvidé mi PIN')
  await customer.tap('Continuar')
  await typePin(customer, '314159')
  await customer.see('Repite tu PIN de seguridad')
  await typePin(customer, '314150')
  await customer.see('Tus PIN no coinciden 😯')
  await typeNewPin(customer, '123456')
  await customer.see('Elige un PIN sin números consecutivos o repetidos.')

  await backend.local('verdict', {verdict: 'blurred', seconds: 0.5})
  await typeNewPin(customer, '314159')
  await customer.tap('No por ahora')
  await customer.tap('Fotos tomadas')
  await customer.see('¡No hemos podido verificar tus datos!')
  await backend.local('verdict', {verdict: 'approved', seconds: 0.5})
  await customer.tap('Volver a intentar')
  await customer.tap('Fotos tomadas')
  await customer.tap('Continuar')

  await customer.see('Ingresa tu PIN de seguridad')
  await typePin(customer, '271828')
  await customer.see('Te quedan 2 intentos.')
  await typePin(customer, '314159')
  await customer.see('¿Qué quieres hacer hoy?')
})

test('a new PIN is accepted although the app was closed before the response', async ({customer, backend}) => {
  const {page} = customer
  await customer.signIn(people.ana)
  await openWallet(customer)

  const typeNewOne = async (pin: string) => {
    await customer.open('/cambiar_pin_orvelpay')
    await customer.tap('Continuar')
    await customer.see('Ingresa tu PIN de seguridad')
    await typePin(customer, pin)
    await customer.see('Crea un PIN de seguridad para tu cuenta')
  }
  await typeNewOne('271828')
  await typeNewPin(customer, '314159')
  await customer.tap('No por ahora')
  await backend.fail({operation: 'gateway_sesiones_consultar', kind: 'lose', times: 1000})
  const lost = page.waitForEvent('requestfailed')
  await customer.tap('Fotos tomadas')
  await lost
  await backend.hurry(1)
  await customer.open()
  await backend.mend()
  await typeNewOne('314159')
})

test('a user whose identity check was refused while the app was closed learns why, also after other pages have asked for the wallet', async ({
  customer,
  backend,
}) => {
  await backend.local('verdict', {verdict: 'expired', seconds: 30})
  await customer.signIn(people.ana)
  await customer.tap(/^Orvel Pay/)
  await customer.tap('Reactivar cuenta')
  await typeNewPin(customer, '314159')
  await customer.tap('No por ahora')
  const isAsked = customer.page.waitForResponse(/billeteragatewayinput/)
  await customer.tap('Fotos tomadas')
  await isAsked
  await customer.open()
  await backend.hurry(30)
  await customer.tap('Tarjetas')
  await customer.see('Tus tarjetas')
  await customer.tap('Volver')
  await customer.tap(/^Orvel Pay/)
  await customer.see('Tu cédula de identidad no se encuentra vigente.')
  await customer.tap('Entendido')
  await customer.see('Por seguridad tu cuenta quedó inactiva')
})

test('after the last attempt the wallet is blocked, and a new PIN opens it again', async ({customer}) => {
  const {page} = customer
  await customer.signIn(people.ana)
  await openWallet(customer)

  await customer.open('/cambiar_pin_orvelpay')
  await customer.tap('Continuar')
  for (const left of ['Te quedan 2 intentos.', 'Te queda 1 intento.', 'Te quedan 0 intentos.']) {
    await typePin(customer, '000001')
    await customer.see(left)
  }
  await typePin(customer, '271828')
  await customer.see('Por seguridad tu sesión se ha cerrado')
  await customer.tap('Recuperar cuenta')
  await chooseNewPin(customer, '314159')
  await customer.see('¿Qué quieres hacer hoy?')
  await expect(page.getByText('Crea un nuevo PIN de seguridad')).toHaveCount(0)
})

/** Counts the light pixels. In high contrast pages are black, so only visible content has any. */
async function countLightPixels(target: Locator): Promise<number> {
  const picture = (await target.screenshot()).toString('base64')
  return target.page().evaluate(async data => {
    const bytes = Uint8Array.from(atob(data), character => character.charCodeAt(0))
    const bitmap = await createImageBitmap(new Blob([bytes]))
    const context = new OffscreenCanvas(bitmap.width, bitmap.height).getContext('2d')!
    context.drawImage(bitmap, 0, 0)
    const {data: channels} = context.getImageData(0, 0, bitmap.width, bitmap.height)
    return channels.filter((value, at) => at % 4 === 1 && value > 150).length
  }, picture)
}

test(
  'in high contrast the delete key, the typed digits and switches are visible',
  {tag: '@contrast'},
  async ({customer}) => {
    const {page} = customer
    await page.emulateMedia({forcedColors: 'active', colorScheme: 'dark'})
    await customer.signIn(people.ana)
    await customer.tap(/^Orvel Pay/)
    await customer.tap('Reactivar cuenta')
    expect(await countLightPixels(page.getByRole('button', {name: 'Borrar'}))).toBeGreaterThan(50)
    const empty = await countLightPixels(page.locator('#root'))
    await typePin(customer, '271')
    await expect.poll(() => countLightPixels(page.locator('#root'))).toBeGreaterThan(empty + 300)

    await customer.open('/mapa')
    await customer.tap('Filtrar')
    expect(await countLightPixels(page.getByRole('switch', {name: 'Solo Orvel'}))).toBeGreaterThan(300)
  },
)
