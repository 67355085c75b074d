import {Customer, expect, people, test} from './journey'

test.use({permissions: ['geolocation'], geolocation: {latitude: -33.4292, longitude: -70.6201}})

async function openStore(customer: Customer) {
  await customer.tap('Compra aquí')
  await customer.see('Para retirar en')
}

async function fillCart(customer: Customer) {
  await customer.tap('Compra aquí')
  await customer.tap('Saltar')
  await addToCart(customer)
}

async function addToCart(customer: Customer) {
  await customer.tap('¿Qué quieres hoy?')
  await customer.fill('¿Qué quieres hoy?', 'trufada')
  await customer.tap(/^Hamburguesa trufada, /)
  await customer.tap('Agregar $4.990')
  await customer.page.getByRole('button', {name: /^Carro de compras, 1/}).waitFor()
}

async function openTab({page, backend}: Customer) {
  const tab = new Customer(await page.context().newPage(), backend)
  await tab.open()
  await tab.see('¿Qué quieres hacer hoy?')
  return tab
}

async function signOut(tab: Customer) {
  await tab.tap(/^Menú/)
  await tab.tap('Ver perfil')
  await tab.tap('Cerrar sesión')
  await tab.page.getByLabel('Número de teléfono').waitFor()
}

async function signIn(tab: Customer) {
  await tab.enterPhone(people.bruno.phone)
  await tab.enterCode(people.bruno.phone)
  await tab.enterPassword()
}

test(
  'a sign-out in one tab applies to all tabs, and the next user finds no cart',
  {tag: '@tabs'},
  async ({customer, backend}) => {
    // The app starts five times.
    test.slow()
    await customer.signIn(people.ana)
    await fillCart(customer)

    // The first tab holds the database files, so this one uses copies. No tab holds the files when Ana signs out.
    const second = await openTab(customer)
    await openStore(second)
    await customer.page.close()
    await second.tap('Volver')
    await signOut(second)
    await signIn(second)
    await second.see('¡Hola Bruno! 👋')

    const third = await openTab(second)
    await second.page.close()
    await third.open()
    await openStore(third)
    await expect(third.page.getByRole('button', {name: 'Carro de compras', exact: true})).toBeVisible()

    const fourth = await openTab(third)
    await backend.push({
      phone: Number(`56${people.bruno.phone}`),
      notification: {title: 'Cobro', body: 'Carla te cobró $6.500'},
      data: {},
    })
    await third.see('Carla te cobró $6.500')
    await signOut(fourth)
    await third.page.getByLabel('Número de teléfono').waitFor()
    await expect(third.page.getByText('Carla te cobró $6.500')).toHaveCount(0)
    await expect(third.page.getByText('Bruno')).toHaveCount(0)
    // A sign-in in one tab applies to the others, too.
    await signIn(fourth)
    await third.see('¡Hola Bruno! 👋')
  },
)

test(
  'a busy tab that works on copies of the databases keeps no cart when the user signs out in another one',
  {tag: '@tabs'},
  async ({customer, context}) => {
    await customer.signIn(people.ana)
    await customer.tap('Compra aquí')
    await customer.tap('Saltar')
    await customer.see('Para retirar en')
    await customer.tap('Volver')
    const second = await openTab(customer)
    await second.tap('Compra aquí')
    await addToCart(second)

    const processor = await context.newCDPSession(second.page)
    await processor.send('Emulation.setCPUThrottlingRate', {rate: 20})
    await signOut(customer)
    await second.page.getByLabel('Número de teléfono').waitFor()
    await processor.send('Emulation.setCPUThrottlingRate', {rate: 1})
    await signIn(second)
    await openStore(second)
    await expect(second.page.getByRole('button', {name: 'Carro de compras', exact: true})).toBeVisible()
  },
)

/** Keeps the open files of the database's worker, so that a journey can close them as Safari does in the background. */
const keepFiles = `
  const {createSyncAccessHandle} = FileSystemFileHandle.prototype
  self.openFiles = []
  FileSystemFileHandle.prototype.createSyncAccessHandle = async function () {
    const file = await createSyncAccessHandle.call(this)
    openFiles.push(file)
    return file
  }
`

test(
  'after the browser has closed the databases, the cart is still there, and a sign-out in another tab deletes it',
  {tag: '@tabs'},
  async ({customer, page, context}) => {
    await context.route(/databaseWorker\.web/, async route => {
      const response = await route.fetch()
      await route.fulfill({response, body: keepFiles + (await response.text())})
    })
    const closeFiles = async () => {
      const worker = page.workers().find(worker => worker.url().includes('databaseWorker'))!
      await worker.evaluate(() => {
        const {openFiles} = self as unknown as {openFiles: {close(): void}[]}
        for (const file of openFiles) file.close()
      })
    }
    await customer.signIn(people.ana)
    await fillCart(customer)
    await closeFiles()
    await customer.tap('Volver')
    await customer.tap('Volver')
    await customer.tap('Entendido')
    await openStore(customer)
    await page.getByRole('button', {name: 'Carro de compras, 1'}).waitFor()
    await customer.tap('Volver')
    await customer.tap('Entendido')

    const second = await openTab(customer)
    await closeFiles()
    await signOut(second)
    await signIn(second)
    await customer.see('¡Hola Bruno! 👋')
    await openStore(customer)
    await expect(page.getByRole('button', {name: 'Carro de compras', exact: true})).toBeVisible()
  },
)
