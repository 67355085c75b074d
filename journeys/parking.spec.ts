import {people, test} from './journey'

test('parking that cannot be loaded says so and leaves the person at home', async ({customer, backend}) => {
  await customer.signIn(people.ana)
  for (const operation of ['parking_usuario_get', 'telefono/personas/formadepago']) {
    await backend.fail({operation, kind: 'status', status: 500})
    await customer.tap('Parking digital')
    await customer.see('Ups ¡Hemos tenido un problema!')
    await customer.tap('Entendido')
    await customer.see('¿Qué quieres hacer hoy?')
  }
})
