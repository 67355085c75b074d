import {test as base, type Page} from '@playwright/test'
import {appLink} from './appLink'
import {startBackend, type Backend} from './backend'
import {onPhones} from './phone/onPhones'
import {PhonePage} from './phone/PhonePage'
import {listen} from './truth/listen'

export {expect} from '@playwright/test'

/** The users of the seed. All have the same password. */
export const people = {
  ana: {phone: '911111111', name: 'Ana'},
  bruno: {phone: '922222222', name: 'Bruno'},
  carla: {phone: '933333333', name: 'Carla'},
  diego: {phone: '944444444', name: 'Diego'},
  elisa: {phone: '955555555', name: 'Elisa'},
}
export type Somebody = {phone: string; name: string}
export const password = 'Orvel2024'

/** A user of the app, and the steps that they take. */
export class Customer {
  constructor(
    readonly page: Page,
    readonly backend: Backend,
  ) {}

  async open(link = '/') {
    // A step in the browser's history that the app is still making would lead away from the new page.
    if (!(this.page instanceof PhonePage) && this.page.url() !== 'about:blank') await this.page.waitForTimeout(500)
    return this.page.goto(this.backend.url + link)
  }

  /** Follows a link from a push notification, over the page that is open. */
  async followPush(link: string) {
    await this.backend.push({notification: {title: 'Mira lo nuevo', body: link}, data: {url: appLink(`/${link}`)}})
    await this.tap(/Mira lo nuevo/)
  }

  /** Opens the app again. On phones its JavaScript keeps running, as when Android ends only the activity. */
  async beginPage(link = '/') {
    if (this.page instanceof PhonePage) return this.page.device.app.beginPage(this.page.linkTo(link))
    await this.open(link)
  }

  /** Puts the phone away with the app open, and takes it out again after so many minutes. */
  async putAway(minutes: number) {
    const ms = minutes * 60_000
    if (this.page instanceof PhonePage) return this.page.device.app.sleep(ms)
    await this.page.evaluate(ms => {
      const show = (value: DocumentVisibilityState) => {
        Object.defineProperty(document, 'visibilityState', {value, configurable: true})
        document.dispatchEvent(new Event('visibilitychange'))
      }
      show('hidden')
      const {now} = Date
      Date.now = () => now() + ms
      show('visible')
    }, ms)
  }

  see(text: string | RegExp) {
    return this.page.getByText(text).filter({visible: true}).first().waitFor()
  }

  /** Waits until a screen reader has announced this text. In browsers it only has to be visible: they announce it then. */
  hear(text: string) {
    return this.page instanceof PhonePage ? this.page.hear(text) : this.see(text)
  }

  tap(name: string | RegExp) {
    return this.page
      .getByRole('button', {name, exact: typeof name === 'string'})
      .or(this.page.getByRole('link', {name, exact: typeof name === 'string'}))
      .first()
      .click()
  }

  /**
   * Taps or clicks a button twice, by default as slowly as systems still take for a double tap. The second tap comes when
   * the new page shows `next`, which usually lies in the same place.
   */
  async doubleTap(
    name: string | RegExp,
    next: RegExp,
    {by = 'touch', ms = 490}: {by?: 'touch' | 'mouse'; ms?: number} = {},
  ) {
    const button = this.page.getByRole('button', {name})
    if (this.page instanceof PhonePage) {
      await button.click()
      return this.page.tapAgain(next)
    }
    const box = (await button.boundingBox())!
    const [x, y] = [box.x + box.width / 2, box.y + box.height / 2]
    const browser = await this.page.context().newCDPSession(this.page)
    // The times belong to the touches, however long the page needs to open.
    const press = async (timestamp: number) => {
      if (by === 'touch') {
        await browser.send('Input.dispatchTouchEvent', {type: 'touchStart', touchPoints: [{x, y}], timestamp})
        await browser.send('Input.dispatchTouchEvent', {type: 'touchEnd', touchPoints: [], timestamp})
      } else {
        // Browsers count the second click as a new one if the mouse has moved a little.
        const click = {x, y, button: 'left', clickCount: 1, timestamp} as const
        await browser.send('Input.dispatchMouseEvent', {type: 'mousePressed', ...click})
        await browser.send('Input.dispatchMouseEvent', {type: 'mouseReleased', ...click})
      }
    }
    const start = Date.now() / 1000
    await press(start)
    await this.page.getByRole('button', {name: next}).waitFor()
    await press(start + (ms - addedMs) / 1000)
  }

  fill(label: string, text: string) {
    return this.page.getByLabel(label, {exact: true}).fill(text)
  }

  /** Returns the keys of the encrypted data on this phone or in this browser. */
  secrets(): Promise<string[]> {
    if (this.page instanceof PhonePage) return this.page.secrets()
    return this.page.evaluate(() => Object.keys(localStorage).filter(key => key.startsWith('secure/')))
  }

  /** Makes the storage full from the next start on. */
  async fillStorage() {
    if (this.page instanceof PhonePage) return void (this.page.device.databases.isFull = true)
    const browser = await this.page.context().newCDPSession(this.page)
    await browser.send('Storage.overrideQuotaForOrigin', {origin: this.backend.url, quotaSize: 1})
    await this.page.addInitScript(() => {
      Storage.prototype.setItem = () => {
        throw new DOMException('full', 'QuotaExceededError')
      }
    })
  }

  /** Closes the app and overwrites its databases. */
  async damageDatabases() {
    if (this.page instanceof PhonePage) return this.page.device.databases.damage()
    await this.open('/robots.txt')
    await this.page.evaluate(async () => {
      const folder = await (await navigator.storage.getDirectory()).getDirectoryHandle('databases')
      for await (const handle of folder.values() as AsyncIterable<FileSystemFileHandle>) {
        // Keeps the header, which contains the file's name, and overwrites the rest.
        const position = 4096
        const data = new Uint8Array((await handle.getFile()).size - position).fill(7)
        const file = await handle.createWritable({keepExistingData: true})
        await file.write({type: 'write', position, data})
        await file.close()
      }
    })
  }

  /** Deletes the stored payments: after a reset the back end does not know them. */
  async forgetPayments() {
    const kind = 'kOpenPayments'
    if (this.page instanceof PhonePage) return this.page.forgetSecrets(kind)
    await this.page.evaluate(kind => {
      for (const key of Object.keys(localStorage)) if (key.startsWith(`secure/${kind}`)) localStorage.removeItem(key)
    }, kind)
  }

  /** Opens the scanner from home and types a code. */
  async scan(code: string) {
    await this.page.getByRole('button', {name: 'Escanear'}).last().click()
    await this.typeScannedCode(code)
  }

  /** Types a code in the open scanner. */
  async typeScannedCode(code: string) {
    await this.page.getByRole('button', {name: 'Ingresa el código manualmente'}).last().click()
    await this.page.getByRole('textbox').last().fill(code)
    await this.page.getByRole('button', {name: 'Continuar'}).last().click()
  }

  async enterPhone(phone: string) {
    await this.fill('Número de teléfono', phone)
    await this.tap('Continuar')
    await this.see('Valida tu número')
  }

  async enterCode(phone: string) {
    await this.fill('Código de 6 dígitos', await this.backend.code(phone))
  }

  async enterPassword(typed = password) {
    await this.fill('Contraseña', typed)
    await this.tap('Iniciar sesión')
  }

  /** Signs a user in, from the first screen to home. */
  async signIn({phone, name}: Somebody = people.ana) {
    await this.open()
    await this.enterPhone(phone)
    await this.enterCode(phone)
    await this.see(`¡Hola ${name}!`)
    await this.enterPassword()
    const skip = this.page.getByRole('button', {name: 'Saltar'})
    const home = this.page.getByText('¿Qué quieres hacer hoy?')
    await skip.or(home).first().waitFor()
    if (await skip.isVisible()) await skip.click()
    await home.waitFor()
  }
}

const addedMs = 600

/**
 * Journeys are faster than people, and the app would take their clicks for double clicks: for the app, 600 ms more have
 * passed before each one.
 */
export const passTime = (page: Page) =>
  page.context().addInitScript(addedMs => {
    let ahead = 0
    const pass = (event: Event) => {
      ahead += addedMs
      Object.defineProperty(event, 'timeStamp', {value: event.timeStamp + ahead})
    }
    addEventListener('pointerdown', pass, true)
  }, addedMs)

/** Removes functions that the types contain, but that the oldest supported browsers lack, such as those of iOS 16. */
function likeOldestBrowser() {
  for (const name of ['canParse', 'parse']) Reflect.deleteProperty(URL, name)
  Reflect.deleteProperty(AbortSignal, 'any')
}

const withBackend = base.extend<{backend: Backend}, {ownBackend: Backend}>({
  ownBackend: [
    // Playwright requires an object pattern as the first argument.
    // oxlint-disable-next-line no-empty-pattern
    async ({}, lend, {project}) => {
      const backend = await startBackend(project.name === 'ios' ? {SERVICES: 'apart', ANSWERS: 'otherwise'} : {})
      await lend(backend)
      backend.stop()
    },
    {scope: 'worker'},
  ],
  backend: async ({ownBackend}, lend) => {
    await ownBackend.reset()
    await lend(ownBackend)
  },
})

export const test = (process.env.PHONES ? withBackend.extend(onPhones) : withBackend).extend<{customer: Customer}>({
  customer: async ({page, backend}, lend, info) => {
    const failures: string[] = []
    if (!process.env.PHONES) await passTime(page)
    const tell = process.env.TRUTH ? await listen(page, backend, info) : undefined
    if (process.env.BUNDLER_PORT) {
      // Blocks only hot reload, which would reload the page when a file changes: pumps and tills have a `token`, too.
      // Playwright needs `URL.parse` for that.
      await page.routeWebSocket(/\/\?token=/, () => {})
    } else if (!process.env.PHONES) {
      await page.context().addInitScript(likeOldestBrowser)
    }
    page.on('pageerror', error => failures.push(error.stack ?? error.message))
    await lend(new Customer(page, backend))
    await tell?.()
    if (failures.length) throw new Error(`The app raised an error:\n${failures.join('\n')}`)
  },
})
