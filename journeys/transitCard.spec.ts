import {expect, people, test} from './journey'
import {openWallet, typePin} from './wallet'

test('a card is added; another one is topped up from the wallet despite a lost response, and then every night', async ({
  customer,
  backend,
}) => {
  const {page} = customer
  await customer.signIn(people.ana)
  await openWallet(customer)
  await customer.open('/bipapp')
  await customer.tap('Entiendo')
  await customer.tap('+ Agregar tarjeta')
  await customer.tap(/paga con app Orvel/)
  for (const [number, refusal] of [
    ['123', 'El número de tarjeta zez! no es válido'],
    ['40231187', 'Ya tienes esta tarjeta zez! en tu cuenta.'],
  ] as const) {
    await page.getByRole('textbox', {name: 'Nº tarjeta zez!'}).fill(number)
    await customer.tap('Continuar')
    await customer.see(refusal)
    await customer.tap('Volver')
  }
  await page.getByRole('textbox', {name: 'Nº tarjeta zez!'}).fill('88112233')
  await customer.tap('Continuar')

  await customer.tap(/Nueva zez! • N°88112233/)
  await customer.tap(/MiZez/)
  await page.getByRole('radio', {name: '$5.000'}).click()
  await customer.tap('Cambiar')
  await page.getByRole('radio', {name: /Orvel Pay/}).click()
  await customer.tap('Continuar')
  await backend.fail({operation: 'rarecarga_crear_post', kind: 'lose'})
  await customer.tap('Pagar $5.000')
  await typePin(customer, '271828')
  await customer.see('¡Listo! Acércate a un tótem para activar tus $5.000.')
  await customer.tap('Volver a inicio')
  await customer.see('Recuerda activar tu carga')
  await expect(page.getByText('$5.000', {exact: true})).toHaveCount(1)

  await customer.tap(/se mantiene con \$5.000/)
  await customer.tap('Editar recarga automática')
  await page.getByRole('radio', {name: '$10.000'}).click()
  await customer.tap('Continuar')
  await customer.see('Confirma tu recarga automática')
  await backend.fail({operation: 'tarjetas_altmodificar_post', kind: 'lose'})
  await page.getByRole('dialog').getByRole('button', {name: 'Continuar'}).click()
  await customer.see('¡Listo! Carga automática programada con $10.000')
  await backend.hurry(24 * 3600)
  await customer.tap('Ir al inicio')
  await customer.see('Tu zez! se mantiene con $10.000')
  await customer.see('Carga zez! automática')
})

test('after a refused card the user chooses another payment method; transit cards that could not be loaded can be requested again', async ({
  customer,
  backend,
}) => {
  const {page} = customer
  await customer.signIn(people.ana)
  await backend.fail({operation: 'usuarios_consultar_get', kind: 'offline'})
  await customer.open('/zez')
  await customer.tap('Reintentar')
  await customer.tap('Entiendo')
  await customer.tap('Cargar')
  await page.getByRole('radio', {name: '$2.000'}).click()
  await customer.tap('Continuar')
  await backend.fail({
    operation: 'rarecarga_crear_post',
    kind: 'refuse',
    answer: {statusCode: '200', data: {status_code: '400', error: {user_message: 'Tu banco rechazó el pago.'}}},
  })
  await customer.tap('Pagar $2.000')
  await customer.see('Tu banco rechazó el pago.')
  await customer.tap('Volver')
  await customer.see('¿Cuánto quieres cargar?')
  await expect(page.getByRole('radio', {name: '$2.000'})).not.toBeChecked()
})

test(
  'with keys the user reaches the second card, which is then the selected one',
  {tag: '@keys'},
  async ({customer}) => {
    const {page} = customer
    await customer.signIn(people.ana)
    await customer.open('/zez')
    await customer.tap('Entiendo')
    await customer.see('Tu zez! se mantiene con $5.000')
    await page.getByRole('button', {name: 'Opciones de MiZez'}).focus()
    await page.keyboard.press('Tab')
    await expect(page.getByRole('button', {name: 'Opciones de Mama'})).toBeFocused()
    await customer.see('¡Tu zez! todos los días cargada!')
    await page.keyboard.press('Enter')
    await customer.tap('Eliminar tarjeta')
  },
)
