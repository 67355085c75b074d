import {Customer, expect, people, test} from './journey'

async function openDevices(customer: Customer) {
  await customer.tap(/^Menú/)
  await customer.tap('Administrador de dispositivos')
  await customer.see('Vincular dispositivo')
}

test('a browser is signed in by its code after a confirmation, and signed out again', async ({customer, backend}) => {
  const {page} = customer
  await customer.signIn(people.ana)
  const {qr} = await backend.local<{qr: string}>('browser', {browser: 'Firefox'})
  const link = `/loginqr?qr=${qr}`

  await customer.open(link)
  await customer.see('Vas a entrar con tu cuenta Orvel en Firefox.')
  await customer.tap('Cancelar')
  await openDevices(customer)
  await expect(page.getByText('Safari en Mac')).toBeVisible()
  await expect(page.getByText('Firefox')).toHaveCount(0)

  await customer.open(link)
  await customer.see('Vas a entrar con tu cuenta Orvel en Firefox.')
  await backend.fail({operation: 'oidcpersonas/telefonopersonas/telefonosesionqr', kind: 'lose'})
  await customer.tap('Aprobar')
  await customer.see('¡Tu cuenta fue vinculada con')
  await customer.see('¿Qué quieres hacer hoy?')
  await openDevices(customer)
  await customer.tap(/^Firefox/)
  await customer.tap('Cerrar sesión')
  await customer.see('¿Quieres cerrar la sesión de dispositivo?')
  await backend.fail({operation: 'oidcpersonas/telefonopersonas/telefonotokenrevoke', kind: 'status', status: 500})
  await customer.tap('Cerrar sesión')
  await customer.tap('Entendido')
  await customer.tap('Cerrar sesión')
  await expect(page.getByText('Firefox')).toHaveCount(0)
  await expect(page.getByText('Chrome en Windows')).toBeVisible()

  await customer.open(link)
  await customer.see('El código caducó.')
})

test('a second tab renews the session for the first one, too', {tag: '@tabs'}, async ({customer, backend}) => {
  const {page} = customer
  await customer.signIn(people.ana)
  const second = new Customer(await page.context().newPage(), backend)
  await second.open()
  await second.see('¿Qué quieres hacer hoy?')
  // By now the first tab's original token has expired.
  await backend.hurry(120)
  await customer.tap(/^Historial/)
  await page.waitForURL(/transaction_history/)
  await customer.see('Orvel Ambrel')
  await expect(page).toHaveURL(/transaction_history/)
})
