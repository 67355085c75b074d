import {test} from './camera'
import {expect, people} from './journey'

test('the camera refuses a wrong code, and the right one signs a browser in', async ({camera, backend}) => {
  const {text} = await backend.local<{text: string}>('browser', {browser: 'Firefox'})
  const customer = await camera.watch('12345', ['camera'])
  const {page} = customer
  await customer.signIn(people.ana)
  await customer.tap('Escanear')
  await customer.see('Para iniciar apunta al código y escanéalo')
  await customer.see('Código inválido')

  // The scanner ignores codes behind an open message.
  await camera.show(text)
  await page.waitForTimeout(2000)
  await expect(page.getByText('Firefox')).toHaveCount(0)
  await customer.tap('Entendido')
  await customer.see('Vas a entrar con tu cuenta Orvel en Firefox.')
  await customer.tap('Aprobar')
  await customer.see('¡Tu cuenta fue vinculada con')
  await customer.see('¿Qué quieres hacer hoy?')
})

test('a user who does not allow the camera types the code', {tag: '@permission'}, async ({camera, backend}) => {
  // Browsers load the newest app anyway: the minimum version does not keep them from scanning.
  await backend.local('app-version', {minimum: '99.0.0'})
  const customer = await camera.watch('12345', [])
  const {page} = customer
  await customer.signIn(people.ana)
  await customer.tap('Escanear')
  await customer.see('¡Necesitamos tu ayuda!')
  await customer.tap('Permitir acceso a la cámara')
  await customer.see('Permite el uso de la cámara para este sitio en la configuración de tu navegador.')
  await customer.tap('Entendido')

  const toggle = page.getByRole('button', {name: 'Ingresa el código manualmente'}).last()
  await toggle.click()
  const code = page.getByLabel('Ingrese el código')
  await expect(code).toBeFocused()
  await page.keyboard.type('short')
  await expect(page.getByRole('button', {name: 'Continuar'})).toBeDisabled()
  await toggle.click()
  await expect(code).toHaveCount(0)
  // The scanner is still open, and the field has kept its text.
  await toggle.click()
  await expect(code).toHaveValue('short')
  // A code that is printed in groups.
  await code.fill('sho rter ')
  await customer.tap('Continuar')
  await customer.see('¿Intentando comprar?')
  await customer.tap('Aceptar')
  await customer.tap('Volver')
  await customer.see('¿Qué quieres hacer hoy?')
  const typed = (await backend.analytics()).find(({name}) => name === 'ingresoCodigoManual')
  expect(typed).toMatchObject({eventProperties: {codigo_manual: 'shorter'}})
})

test('barcodes are looked up as they are printed, with 12 digits or 13', async ({camera, backend}) => {
  const customer = await camera.watch('50170015', ['camera'])
  await customer.signIn(people.bruno)
  await customer.tap('Escanear')
  await customer.tap('Comenzar')
  await customer.see('Para retirar en')
  await camera.show('7801620001018')
  await customer.tap('Escanear productos')
  await customer.tap('Agregar $1.100')
  await camera.show('036000291452')
  await customer.see('Producto no identificado')
  const searched = async () => (await backend.analytics()).map(({parameters}) => parameters?.codigo_scan)
  await expect.poll(searched).toContain('036000291452')
})
