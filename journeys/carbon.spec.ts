import {expect, people, test} from './journey'

test('a user simulates their share, joins the programme and leaves it; a refusal changes nothing', async ({
  customer,
  backend,
}) => {
  const {page} = customer
  const operation = 'telefono/personas/estadohuellacarbono'
  await customer.signIn(people.bruno)
  await customer.tap('Huella de carbono')
  await customer.tap('Simula tu aporte')
  await customer.tap('Tipo de combustible')
  await page.getByRole('radio', {name: 'Gasolina 93'}).click()
  await customer.fill('Monto a cargar', '30000')
  await customer.tap('Aceptar')
  await customer.see('$356 pesos')
  await customer.see('511 botellas')

  await backend.fail({operation, kind: 'refuse'})
  await customer.tap('Activar programa')
  await customer.tap('Confirmar activación')
  await customer.see('Tuvimos un problema')
  await customer.tap('Entendido')
  await customer.see('$356 pesos')

  await customer.tap('Activar programa')
  await customer.tap('Confirmar activación')
  await customer.see('Resumen anual')
  await customer.tap('Volver')
  await customer.see('¿Qué quieres hacer hoy?')
  await customer.tap('Huella de carbono')
  await customer.see('Programa activo')
  await customer.tap('Desactivar')
  await page.getByRole('dialog').getByRole('button', {name: 'Desactivar'}).click()
  await customer.see('¡Disminuye tu impacto ambiental!')
  await expect(page.getByText('Valle de los Alerces')).toBeVisible()
})
