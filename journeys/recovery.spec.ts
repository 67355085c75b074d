import {expect, people, test, type Customer} from './journey'

const newNumber = '977777777'
const anasMail = 'ana.soto@correo.cl'
const newPassword = 'otra clave 2025'

async function forgetPassword(customer: Customer) {
  await customer.open()
  await customer.enterPhone(people.ana.phone)
  await customer.enterCode(people.ana.phone)
  await customer.tap('Recuperar contraseña')
  await customer.see('Búscalo e ingrésalo acá.')
}

async function saveNewPassword(customer: Customer) {
  await customer.see('Nueva Contraseña')
  await customer.fill('Contraseña', newPassword)
  await customer.fill('Repetir contraseña', newPassword)
  await customer.tap('Guardar')
}

async function signInWithNewPassword(customer: Customer) {
  await customer.see('Ingresa tu contraseña para iniciar sesión')
  await expect(customer.page.getByLabel('Contraseña', {exact: true})).toHaveValue('')
  await customer.enterPassword()
  await customer.see('Tenemos un problema')
  await customer.tap('Aceptar')
  await customer.enterPassword(newPassword)
  await customer.see('Saltar')
}

test('a forgotten password is changed by e-mail, also when the first temporary one has expired', async ({customer}) => {
  await forgetPassword(customer)
  const expired = await customer.backend.code(anasMail)
  await customer.backend.hurry(1801)
  await customer.fill('Contraseña provisoria', expired)
  await saveNewPassword(customer)
  await customer.see('El código que ingresaste ha caducado.')
  await customer.tap('Reintentar')
  await customer.see('Búscalo e ingrésalo acá.')
  await customer.fill('Contraseña provisoria', (await customer.backend.code(anasMail)).toLowerCase())
  await customer.backend.fail({operation: 'ingreso/contrasena', kind: 'lose'})
  await saveNewPassword(customer)
  await signInWithNewPassword(customer)
})

test('a forgotten password is changed with the RUT, and with a new SMS when the first one has expired', async ({
  customer,
}) => {
  await forgetPassword(customer)
  await customer.tap('Recuperar con tu rut')
  await customer.fill('RUT', '17203994-4')
  await customer.tap('Continuar')
  await customer.see('El rut ingresado no corresponde a la cuenta.')
  await customer.tap('Reintentar')
  await expect(customer.page.getByRole('button', {name: 'Continuar'})).toBeDisabled()
  await customer.fill('RUT', '156428175')
  await expect(customer.page.getByLabel('RUT')).toHaveValue('15.642.817-5')
  await customer.tap('Continuar')
  await customer.see('+569****1111')
  await customer.backend.hurry(181)
  await customer.enterCode(people.ana.phone)
  await saveNewPassword(customer)
  await customer.see('El código que ingresaste ha caducado.')
  await customer.tap('Aceptar')
  await customer.see('Confirmar código')
  await customer.enterCode(people.ana.phone)
  await saveNewPassword(customer)
  await signInWithNewPassword(customer)
})

/** Recovers Ana's account on a new phone number: confirms her e-mail and takes the pictures of the identity check. */
async function checkIdentity(customer: Customer, verdict: string) {
  await customer.backend.local('verdict', {verdict, seconds: 1})
  await customer.open()
  await customer.enterPhone(newNumber)
  await customer.enterCode(newNumber)
  await customer.fill('Correo electrónico', anasMail)
  await customer.tap('Continuar')
  await customer.see('se encuentra registrado a nombre de Ana.')
  await customer.tap('Validar correo')
  await customer.see('Valida tu correo')
  await customer.fill('Código de 6 caracteres', await customer.backend.code(anasMail))
  await customer.see('Correo Validado')
  await customer.tap('Continuar')
  await customer.see('Necesitamos escanear tu cédula de identidad')
  await customer.tap('Validar')
  await customer.tap('Fotos tomadas')
}

test('an approved identity moves the account to a new number', async ({customer, backend}) => {
  await checkIdentity(customer, 'blurred')
  await customer.see('La foto no es clara')
  await backend.local('verdict', {verdict: 'approved', seconds: 1})
  await customer.tap('Reintentar')
  await customer.tap('Fotos borrosas')
  await customer.see('¡No hemos podido verificar tus datos!')
  await customer.tap('Entendido')
  await customer.tap('Reintentar')
  await customer.tap('Fotos tomadas')
  await customer.see('¡Felicitaciones! Acabamos de validar tu identidad')
  await customer.tap('Continuar')

  await customer.enterPhone(newNumber)
  await customer.enterCode(newNumber)
  await customer.see('¡Hola Ana!')
  await customer.enterPassword()
  await customer.see('Saltar')
  const views = (await backend.analytics()).map(({parameters}) => parameters?.screen_class)
  expect(views).toContain('/appValidacion_telefonoIngresar')
})

test('a refused identity leaves the account where it was', async ({customer}) => {
  await checkIdentity(customer, 'refused')
  await customer.see('No pudimos validar tu identidad')
  await customer.tap('Finalizar')
  await customer.enterPhone(newNumber)
  await customer.enterCode(newNumber)
  await customer.see('Ingresa tu correo')
})

test('a check without a result can be left, also offline, and opens no page later', async ({customer, backend}) => {
  await checkIdentity(customer, 'never')
  await customer.see('Estamos validando tu identidad')
  await backend.fail({operation: 'recuperacion/verificacion', kind: 'offline', times: 3})
  await customer.page.waitForTimeout(7000)
  await customer.see('Estamos validando tu identidad')
  await customer.tap('Salir')
  await customer.see('¡Hola! Necesitamos tu número de teléfono')
  await customer.page.waitForTimeout(4000)
  await customer.enterPhone(newNumber)
})

test('a new user registers with another user’s former number after the identity check', async ({customer}) => {
  await customer.open()
  await customer.enterPhone(people.bruno.phone)
  await customer.enterCode(people.bruno.phone)
  await customer.see('¿No eres Bruno?')
  await customer.tap('Cambiar de cuenta')
  await customer.fill('Correo electrónico', 'nora@correo.cl')
  await customer.tap('Continuar')
  await customer.fill('RUT', '192846358')
  await customer.tap('Continuar')
  await customer.see('Valida tu correo')
  await customer.fill('Código de 6 caracteres', await customer.backend.code('nora@correo.cl'))
  await customer.tap('Continuar')
  await customer.tap('Validar')
  await customer.tap('Fotos tomadas')
  await customer.see('¡Felicitaciones! Acabamos de validar tu identidad')
  await customer.tap('Continuar')
  await customer.see('¡Ya falta poco!')
  await customer.tap('Volver')
  await customer.see('Ingresa tu RUT')
  await customer.tap('Continuar')
  await customer.see('¡Ya falta poco!')
})
