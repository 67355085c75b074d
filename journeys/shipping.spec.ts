import {expect, people, test, type Customer} from './journey'

/** Types what the camera would read. */
async function enterCode({page}: Customer, code: string) {
  await page.getByRole('button', {name: 'Ingresa el código manualmente'}).last().click()
  await page.getByRole('textbox').last().fill(code)
  await page.getByRole('button', {name: 'Continuar'}).last().click()
}

const next = ({page}: Customer) => page.getByRole('button', {name: 'Continuar'}).last().click()

/** At a mailbox: from an empty bag to the price of sending it. */
async function describeParcel(customer: Customer, bag: string) {
  const {page} = customer
  await customer.tap(/Envío con bolsa Nimbo/)
  await customer.see('Escoge una bolsa Nimbo y escanea el código en la etiqueta')
  await next(customer)
  await enterCode(customer, bag)
  await customer.see('¿Quién envía?')
  await next(customer)

  await customer.see('¿Hacia dónde quieres enviar?')
  await page.getByRole('button', {name: 'Dirección', exact: true}).click()
  await page.getByRole('textbox').last().fill('Vicuña Mackenna')
  await customer.tap(/Avenida Vicuña Mackenna, /)
  await customer.fill('Número', '1234')
  await next(customer)
  await customer.see('Confirma tu destino')
  await expect(page.getByRole('radio', {name: /Vicuña Mackenna 1234/})).toBeChecked()
  await customer.see('Subtotal')
  await next(customer)

  await customer.see('¿Quién es el destinatario?')
  for (const [label, text] of [
    ['Nombre y apellido', 'Bruno Rojas'],
    ['Correo', 'bruno.rojas@correo.cl'],
    ['Teléfono', '56922222222'],
  ] as const) {
    await page.getByLabel(label, {exact: true}).last().fill(text)
  }
  await next(customer)
  await customer.fill('Descripción del contenido', 'Libros')
  await customer.fill('Valor del contenido', '15000')
  for (const consent of await page.getByRole('checkbox').all()) await consent.click()
  await next(customer)
  await customer.see('Detalle de compra')
}

test('a parcel goes from the code of its mailbox to its way: with a discount, paid once although an answer is lost', async ({
  customer,
  backend,
}) => {
  const {page} = customer
  await customer.signIn(people.ana)
  await customer.scan('b100001')
  await describeParcel(customer, '510000001')
  await customer.tap('Volver')
  await expect(page.getByLabel('Descripción del contenido')).toHaveValue('Libros')
  await next(customer)
  await page.getByPlaceholder('Ingresar código').fill('TARJETA20')
  await customer.tap('Validar')
  await customer.see('Descuento aplicado')
  await customer.tap('Cerrar aviso')
  await customer.see('Pagar $2.792')
  await page.getByRole('radio', {name: /Envío por pagar/}).click()
  await customer.see('Tu código de descuento no es válido con este método de pago.')
  await expect(page.getByText('-$698')).toHaveCount(0)
  await page.getByRole('radio', {name: /Visa/}).click()
  await backend.fail({operation: 'motorpagoenvios_inicio_post', kind: 'lose'})
  await customer.tap('Pagar $3.490')
  await customer.see('Deposita tu envío en el buzón o entrega al atendedor')
  await customer.tap('Ver comprobante')
  await customer.see('Te llegará la boleta de Nimbo Express a tu correo')
  await customer.see('¿Cómo evaluarías tu experiencia?')
  await customer.tap('Cerrar')
  await customer.tap('Volver al inicio')
  for (const step of ['Siguiente', 'Siguiente', 'Comenzar']) await customer.tap(step)

  await customer.tap(/Envío a Bruno Rojas/)
  await customer.see('Deposita tu envío en el buzón o entrégalo al atendedor.')
  await customer.tap('Volver')
  await backend.hurry(11 * 3600)
  await customer.tap(/Envío a Bruno Rojas/)
  await customer.see('Tu paquete llegó a nuestro centro de distribución.')
})

test('a card that the bank declines costs another choice, not the parcel', async ({customer}) => {
  const {page} = customer
  await customer.signIn(people.bruno)
  await customer.scan('B100001')
  await describeParcel(customer, '510000002')
  const choose = (card: RegExp) => page.getByRole('radio', {name: card}).last().click()
  await customer.tap('Cambiar')
  await choose(/Mastercard/)
  await customer.tap('Pagar $3.490')
  await customer.see('Tu banco rechazó el pago. Intenta con otro medio de pago.')
  await customer.tap('Cambiar método de pago')
  await choose(/Visa/)
  await customer.tap('Pagar $3.490')
  await customer.see('Deposita tu envío en el buzón o entrega al atendedor')
})

test('parcels that are paid are handed in together; one that is not taken is told apart', async ({customer}) => {
  await customer.signIn(people.ana)
  await customer.scan('B100001')
  await customer.tap(/Admisión de envíos/)
  await customer.see('Escanea el código OS en la etiqueta de tus paquetes')
  await next(customer)
  await enterCode(customer, '610000002')
  await customer.see('Falta poco, tienes 1 OS por admitir')
  await customer.tap('Agregar más OS')
  await enterCode(customer, '610000009')
  await customer.tap('Agregar')
  await enterCode(customer, '610000002')
  await customer.see('Tu OS 610000002 ya está en la lista')
  await customer.tap('Entendido')
  await customer.tap('Volver')
  await customer.see('Falta poco, tienes 2 OS por admitir')
  await customer.tap('Confirmar admisión')
  await customer.see('Deposita en el buzón sólo las OS que fueron admitidas.')
  await customer.see('No admitidas')
  await customer.tap('Volver al inicio')
  await customer.see('Haz un seguimiento')
})
