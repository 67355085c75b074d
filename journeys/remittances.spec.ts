import {expect, people, test, type Customer} from './journey'
import {openWallet, typePin} from './wallet'

const tab = ({page}: Customer, name: string) => page.getByRole('tab', {name})

async function simulate(customer: Customer, pesos: string) {
  await customer.fill('Envías', pesos)
  await customer.tap('Simular')
  await customer.tap('Continuar')
}

test('a transfer abroad leads from an app link to the receipt, despite a lost response', async ({
  customer,
  backend,
}) => {
  await customer.signIn(people.ana)
  await openWallet(customer)
  await customer.open('/remesas_destinatarios')
  await expect(tab(customer, 'Destinatarios')).toHaveAttribute('aria-selected', 'true')
  await customer.see('Rosa Quispe')
  await customer.open('/remesas_movimientos')
  await expect(tab(customer, 'Movimientos')).toHaveAttribute('aria-selected', 'true')
  await tab(customer, 'Enviar dinero').click()

  await simulate(customer, '60000')
  await customer.see('Contactos frecuentes')
  await customer.tap(/Rosa Quispe/)
  await customer.see('Detalle de compra')
  await backend.fail({operation: 'remesas_motorpago_inicio', kind: 'lose'})
  await customer.tap('Pagar $60.000')
  await typePin(customer, '271828')
  await customer.see('¡Tu dinero va en camino!')

  await backend.hurry(600)
  await customer.tap('Ver seguimiento')
  await customer.see('Rosa recibió el dinero')
  await customer.tap('Ver comprobante')
  await customer.see('Transferencia exitosa')
  await customer.see('$60.000')
  await customer.tap('Volver')
  await customer.tap('Volver')
  await tab(customer, 'Movimientos').click()
  await expect(customer.page.getByText('$60.000')).toHaveCount(1)
})

test('a user without a wallet is told so first; their recipient is saved, and corrected when the bank refuses the account', async ({
  customer,
}) => {
  const {page} = customer
  await customer.signIn(people.bruno)
  await customer.open('/remesas_simular')
  await customer.see('Transfiere dinero al extranjero en segundos')
  for (const box of await page.getByRole('checkbox').all()) await box.click()
  await customer.tap('Continuar')
  await simulate(customer, '60000')
  await customer.see('¡Activa Orvel Pay!')
  await customer.tap('Cerrar')

  await tab(customer, 'Destinatarios').click()
  await customer.tap('Agregar destinatario')
  await page.getByRole('radio', {name: /Argentina/}).click()
  await customer.tap('Continuar')
  await customer.fill('Nombre', 'Julia')
  await customer.fill('Apellido', 'Ramos')
  await customer.fill('Número de documento', '30111222')
  await customer.fill('Teléfono', '+5491123456789')
  await customer.tap('Continuar')
  await customer.fill('Ciudad', 'Mendoza')
  await customer.fill('Dirección', 'San Martín 100')
  await customer.tap('Continuar')
  await customer.fill('CBU o CVU', '1'.repeat(22))
  await customer.tap('Guardar')
  await customer.see('No pudimos validar la cuenta')
  await customer.tap('Editar datos bancarios')
  await customer.fill('CBU o CVU', '0110 0123 3000 1234 5678 90')
  await customer.tap('Guardar')
  await customer.see('N° 0110012330001234567890')

  await customer.tap(/Julia Ramos/)
  await customer.tap('Eliminar contacto')
  await customer.tap('Eliminar destinatario')
  await customer.see('Sin destinatarios')
})
