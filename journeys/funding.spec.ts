import {expect, people, test, type Customer} from './journey'
import {openWallet, typePin} from './wallet'

const pin = '271828'

async function chooseCardTopUp(customer: Customer) {
  await customer.signIn(people.ana)
  await openWallet(customer, pin)
  await customer.tap(/^Orvel Pay/)
  await customer.see('$453.880')
  await customer.tap('Abonar')
  await customer.tap(/^Abona con tus tarjetas/)
  await customer.page.getByRole('radio', {name: '$5.000'}).click()
}

test('the wallet is topped up by card, only once after a lost response, and with cash; money goes out to a bank', async ({
  customer,
  backend,
}) => {
  await chooseCardTopUp(customer)
  await backend.fail({operation: 'gateway_ingresosmotorpagodravi_crear', kind: 'lose'})
  await customer.tap('Confirmar')
  await typePin(customer, pin)
  await customer.see('¡Tu abono de $5.000 fue realizado exitosamente!')
  await customer.tap('Ver comprobante')
  await customer.tap('Volver al inicio')
  await customer.see('$458.880')

  // The till shows a code.
  const {code} = await backend.local<{code: string}>('cash', {type: 'ABONO_EFECTIVO', pesos: 20_000})
  await customer.open()
  await customer.see('¿Qué quieres hacer hoy?')
  await customer.scan(code)
  await typePin(customer, pin)
  await customer.see('Confirma tu abono')
  await backend.pauseClock()
  await customer.tap('Autorizar')
  await typePin(customer, pin)
  await customer.see('Estamos validando')
  await backend.hurry(3)
  await customer.see('fue realizado')
  await customer.tap('Volver al inicio')
  await customer.see('$478.880')

  await customer.tap('Retirar')
  await customer.tap(/^Retira a tu cuenta bancaria/)
  await customer.tap(/^Mi cuenta sueldo/)
  await customer.fill('Monto', '8880')
  await customer.tap('Retirar')
  await customer.tap('Autorizar')
  await typePin(customer, pin)
  await customer.see('Retiro realizado')
  await customer.tap('Volver al inicio')
  await customer.see('$470.000')
})

test('after a top-up, a phone that was put away opens the wallet only with the PIN', async ({customer, backend}) => {
  await chooseCardTopUp(customer)
  await backend.pauseClock()
  await customer.tap('Confirmar')
  await typePin(customer, pin)
  await customer.see('Estamos procesando tu operación')
  await customer.putAway(11)
  await backend.hurry(5)
  await customer.see(/^¡Tu abono de \$5\.000 fue/)
  await customer.tap('Ir al inicio')
  await customer.see('Ingresa tu PIN de seguridad')
  await customer.tap('Cancelar')
  await customer.see('¡Hola Ana!')
  await customer.tap('Historial')
  await customer.tap('Volver')
  await expect(customer.page.getByText('$453.880')).toHaveCount(0)
})

test('a declaration of money gets a document; one that cannot be opened is requested again', async ({
  customer,
  backend,
}) => {
  const {page} = customer
  const attach = async (name: string, content: string) => {
    const chooser = page.waitForEvent('filechooser')
    await customer.tap('Agregar archivo, foto o imagen')
    await (await chooser).setFiles({name, mimeType: 'application/pdf', buffer: Buffer.from(content)})
  }
  const declare = async (notice: string, content: string) => {
    await customer.tap('Declarar')
    await customer.see(notice)
    await customer.tap('Comenzar')
    await page.getByRole('radio').first().click()
    await customer.tap('Siguiente')
    await attach('liquidacion.pdf', content)
    await customer.tap('Siguiente')
    await page.getByRole('checkbox').click()
    await customer.tap('Confirmar')
  }
  const finish = async () => {
    await customer.see('Terminaste')
    await customer.tap('Ir a inicio')
  }
  await customer.signIn(people.ana)
  await openWallet(customer, pin)
  await backend.local('wallet', {phone: 56911111111, declarations: 1})
  await customer.tap(/^Orvel Pay/)
  await customer.tap(/^Tienes/)
  // Without a response the user can leave after a while, and finds everything unchanged.
  await backend.fail({operation: 'declaraciones', kind: 'swallow'})
  await declare('Tienes una declaración por $250.000', 'nothing that opens')
  await customer.see('Estamos subiendo los archivos.')
  await customer.tap('Cancelar')
  await backend.mend()
  await customer.tap('Confirmar')
  await finish()

  await backend.hurry(30)
  await customer.tap('Volver')
  await customer.tap(/^Orvel Pay/)
  await customer.tap(/^Tienes/)
  await declare('No pudimos abrir uno de tus documentos.', '%PDF-1.4')
  await finish()
  await customer.see('$453.880')
  await expect(page.getByText('Tienes declaraciones pendientes')).toHaveCount(0)
  if (process.env.PHONES) return
  // The browser's forward button does not ask for the finished declaration again.
  await page.goForward()
  await customer.see('No tienes declaraciones pendientes')
  await page.goForward()
  await customer.tap('Volver')
  await customer.see('$453.880')
})
