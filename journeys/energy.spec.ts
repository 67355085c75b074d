import {expect, people, test} from './journey'

test('a home with solar panels is registered by its code, despite a lost response', async ({customer, backend}) => {
  const {page} = customer
  const typeCode = async (code: string) => {
    await customer.tap('Ingresa el código manualmente')
    await customer.fill('Ingrese el código', code)
    await page.getByRole('button', {name: 'Continuar'}).last().click()
  }
  await customer.signIn(people.diego)
  await customer.tap(/^Energía Solar/)
  await customer.see('Orvel Helvo, energía solar para tu hogar')
  await customer.tap('Registra tu hogar')
  await customer.tap('Continuar')
  await typeCode('F99999999')
  await customer.see('Código no valido')
  await customer.tap('Reintentar')

  await backend.fail({operation: 'location-codes/execute', kind: 'lose'})
  await backend.fail({operation: 'locations', kind: 'offline', times: 99})
  await typeCode('f10000002')
  await customer.see('No pudimos saber si esta ubicación quedó registrada')
  await backend.mend()
  await customer.tap('Reintentar')
  await customer.see('Agregar alias')
  await customer.fill('Alias', 'Sol')
  await expect(page.getByRole('button', {name: 'Aceptar'})).toBeDisabled()
  await customer.tap('Volver')
  await customer.tap('Agregar alias')
  await customer.fill('Alias', 'Casa de playa')
  await backend.fail({operation: 'locations/:id', kind: 'lose'})
  await customer.tap('Aceptar')
  await customer.see('El alias quedó guardado')
  await customer.see('Casa de playa')
  await customer.see(/\d kWh$/)
  await customer.tap('Volver')
  await customer.see('¿Qué quieres hacer hoy?')
})
