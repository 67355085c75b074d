import {Customer, expect, people, test} from './journey'

test.use({permissions: ['geolocation'], geolocation: {latitude: -33.4292, longitude: -70.6201}})

async function openStore(customer: Customer) {
  await customer.tap('Compra aquí')
  await customer.see('Para retirar en')
}

test(
  'a sign-out in one tab applies to all tabs, and the next user finds no cart',
  {tag: '@tabs'},
  async ({customer, backend, context}) => {
    // The app starts five times.
    test.slow()
    const openTab = async () => {
      const tab = new Customer(await context.newPage(), backend)
      await tab.open()
      await tab.see('¿Qué quieres hacer hoy?')
      return tab
    }
    const signOut = async (tab: Customer) => {
      await tab.tap(/^Menú/)
      await tab.tap('Ver perfil')
      await tab.tap('Cerrar sesión')
      await tab.page.getByLabel('Número de teléfono').waitFor()
    }

    const signIn = async (tab: Customer) => {
      await tab.enterPhone(people.bruno.phone)
      await tab.enterCode(people.bruno.phone)
      await tab.enterPassword()
    }

    await customer.signIn(people.ana)
    await customer.tap('Compra aquí')
    await customer.tap('Saltar')
    await customer.tap('¿Qué quieres hoy?')
    await customer.fill('¿Qué quieres hoy?', 'trufada')
    await customer.tap(/^Hamburguesa trufada, /)
    await customer.tap('Agregar $4.990')
    await customer.page.getByRole('button', {name: /^Carro de compras, 1/}).waitFor()

    // The first tab holds the database files, so this one uses copies. No tab holds the files when Ana signs out.
    const second = await openTab()
    await openStore(second)
    await customer.page.close()
    await second.tap('Volver')
    await signOut(second)
    await signIn(second)
    await second.see('¡Hola Bruno! 👋')

    const third = await openTab()
    await second.page.close()
    await third.open()
    await openStore(third)
    await expect(third.page.getByRole('button', {name: 'Carro de compras', exact: true})).toBeVisible()

    const fourth = await openTab()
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
