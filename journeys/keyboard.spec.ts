import type {Locator} from '@playwright/test'
import {expect, password, people, test} from './journey'

/** Presses the tab key until this element has the focus. */
async function tabTo(target: Locator) {
  await target.waitFor()
  for (let step = 0; step < 50; step++) {
    if (await target.evaluate(element => element === document.activeElement)) return
    await target.page().keyboard.press('Tab')
  }
  throw new Error(`The tab key does not lead to ${target.toString()}`)
}

test(
  'the keyboard alone is enough to sign in after a wrong password, and to choose in a sheet of the profile',
  {tag: '@keys'},
  async ({customer}) => {
    const {page, backend} = customer
    const {keyboard} = page
    const press = async (name: string | RegExp, key = 'Enter') => {
      await tabTo(page.getByRole('button', {name}))
      await keyboard.press(key)
    }
    await customer.open()
    await tabTo(page.getByLabel('Número de teléfono'))
    await keyboard.type(people.ana.phone)
    await keyboard.press('Enter')
    await expect(page.getByLabel('Código de 6 dígitos')).toBeFocused()
    await keyboard.type(await backend.code(people.ana.phone))

    await expect(page.getByRole('heading', {name: 'Ingresa tu contraseña'})).toBeFocused()
    const secret = page.getByLabel('Contraseña', {exact: true})
    await tabTo(secret)
    await keyboard.type('equivocada 1')
    await press('Iniciar sesión', 'Space')
    await expect(page.getByRole('dialog', {name: 'Tenemos un problema'})).toBeFocused()
    await keyboard.press('Escape')
    await expect(page.getByRole('button', {name: 'Iniciar sesión'})).toBeFocused()
    await secret.fill(password)
    await press('Iniciar sesión')
    // Screen readers find all pages of the introduction, not only the visible one, because the pages advance by themselves.
    await expect(page.getByRole('heading', {name: 'Paga tus compras en Tindra'})).toHaveCount(1)
    await press('Saltar')

    await press(/^Menú/)
    await press('Ver perfil', 'Space')
    await press('Género: Mujer')
    await expect(page.getByRole('dialog', {name: 'Seleccione un género'})).toBeFocused()
    await tabTo(page.getByRole('radio', {name: 'Mujer'}))
    await keyboard.press('ArrowUp')
    await expect(page.getByRole('radio', {name: 'Hombre'})).toBeFocused()
    await keyboard.press('Space')
    await expect(page.getByRole('button', {name: 'Género: Hombre'})).toBeFocused()
    await page.goBack()
    await expect(page.getByRole('button', {name: /^Menú/})).toBeFocused()
    await keyboard.press('Tab')
    await expect(page.getByRole('button', {name: 'Escanear'})).toBeFocused()
  },
)

test(
  'a guide over a page traps the focus, is announced at each step, and closes with Escape',
  {tag: '@keys'},
  async ({customer}) => {
    const {page} = customer
    await customer.signIn(people.ana)
    await customer.tap('Nimbo Express')
    await customer.tap('Continuar')
    const guide = page.getByRole('dialog')
    await expect(guide).toBeFocused()
    await expect(guide).toHaveAccessibleName(/Seguimiento.*1 de 3/)
    for (let step = 0; step < 3; step++) await page.keyboard.press('Tab')
    await expect(page.getByRole('button', {name: 'Siguiente'})).toBeFocused()
    await page.keyboard.press('Enter')
    await expect(guide).toBeFocused()
    await expect(guide).toHaveAccessibleName(/Envío.*2 de 3/)
    await page.keyboard.press('Escape')
    await expect(guide).toHaveCount(0)
    await expect(page.getByRole('heading', {name: 'Nimbo Express'})).toBeVisible()
  },
)

test(
  'on a small phone, the on-screen keyboard leaves room for the field, and the buttons below can be reached',
  {tag: '@keys'},
  async ({customer}) => {
    const {page} = customer
    await customer.signIn(people.bruno)
    await customer.tap(/^Orvel Pay/)
    await customer.tap('Activar cuenta')
    await customer.see('Nos importa que estés bien informado')
    for (const box of await page.getByRole('checkbox').all()) await box.click()
    await customer.tap('Aceptar')
    await customer.tap('Entendido')
    const field = page.getByLabel('Dpto / oficina / piso')
    await field.click()
    await page.setViewportSize({width: 320, height: 205})
    await expect(field).toBeInViewport({ratio: 1})
    const next = page.getByRole('button', {name: 'Siguiente'})
    await next.scrollIntoViewIfNeeded()
    await expect(next).toBeInViewport({ratio: 1})
  },
)

test.describe('during animations', () => {
  test.use({contextOptions: {reducedMotion: 'no-preference'}})

  test('two quick taps open and close one page only', {tag: '@keys'}, async ({customer}) => {
    const {page} = customer
    await customer.signIn()
    const tapTwice = async (name: string | RegExp, next: RegExp) => {
      // Waits until the button has stopped moving.
      await page.getByRole('button', {name}).click({trial: true})
      await customer.doubleTap(name, next, {ms: 100})
    }
    const menu = page.getByRole('button', {name: /^Menú/})
    await menu.waitFor()
    // The last button of the sign-in lay in the same place: until then, a tap there could still be meant for it.
    await page.waitForTimeout(500)
    await tapTwice(/^Menú/, /^Ver perfil/)
    await customer.tap('Ver perfil')
    const heading = page.getByRole('heading', {name: 'Perfil', exact: true})
    await expect(heading).toBeFocused()

    await tapTwice('Volver', /^Menú/)
    await expect(menu).toBeFocused()
    await page.goForward()
    await expect(heading).toBeInViewport({ratio: 1})
    await page.goBack()
    await expect(menu).toBeFocused()
  })
})
