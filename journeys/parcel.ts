import {expect, type Customer} from './journey'

export const next = ({page}: Customer) => page.getByRole('button', {name: 'Continuar'}).last().click()

/** Scans an empty bag, from the page of a mailbox. */
export async function takeBag(customer: Customer, bag: string) {
  await customer.tap(/Envío con bolsa Nimbo/)
  await customer.see('Escoge una bolsa Nimbo y escanea el código en la etiqueta')
  await next(customer)
  await customer.typeScannedCode(bag)
}

/** Describes a parcel, from its empty bag to the page with the price. */
export async function describeParcel(customer: Customer, bag: string) {
  const {page} = customer
  await takeBag(customer, bag)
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
