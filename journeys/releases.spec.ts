import {cpSync, mkdirSync, mkdtempSync, readdirSync, renameSync, rmSync, symlinkSync, writeFileSync} from 'node:fs'
import {tmpdir} from 'node:os'
import {join} from 'node:path'
import type {Page} from '@playwright/test'
import {build, type Plugin} from 'vite'
import {startBackend} from './backend'
import {test as base, expect, people, type Customer} from './journey'

const folder = mkdtempSync(join(tmpdir(), 'orvel-releases-'))
const served = join(folder, 'served')
const first = process.env.WEB_ROOT ?? 'dist/web'
const second = join(folder, 'second')

const test = base.extend<object, {ownBackend: Awaited<ReturnType<typeof startBackend>>}>({
  ownBackend: [
    // oxlint-disable-next-line no-empty-pattern
    async ({}, lend) => {
      const backend = await startBackend({WEB_ROOT: served})
      await lend(backend)
      backend.stop()
    },
    {scope: 'worker'},
  ],
})
test.describe.configure({mode: 'default'})

/** Changes every file of the app, as a new release. */
const changeAll: Plugin = {
  name: 'change-all',
  transform: {filter: {id: /\/src\/.*\.tsx?$/}, handler: code => `${code}\nglobalThis.release = 2`},
}

test.beforeAll(async () => {
  await build({logLevel: 'error', plugins: [changeAll], build: {outDir: second}})
})
test.beforeEach(() => serve(first))
test.afterAll(() => rmSync(folder, {recursive: true}))

/** Deploys the second release over the first, as the README says. Without `keepsEarlier` the earlier scripts are gone. */
const deploySecond = ({keepsEarlier = true} = {}) => serve(...(keepsEarlier ? [first] : []), second)

/** Serves these releases, each copied over the ones before. They change in one step, so no request finds half of them. */
function serve(...releases: string[]) {
  const files = mkdtempSync(join(folder, 'files-'))
  for (const release of releases) cpSync(release, files, {recursive: true})
  symlinkSync(files, `${files}-link`)
  renameSync(`${files}-link`, served)
}

const releaseOf = (page: Page) => page.evaluate(() => (window as {release?: number}).release ?? 1)

async function openProfile(customer: Customer) {
  await customer.tap(/^Menú/)
  await customer.tap('Ver perfil')
  await customer.page.getByRole('button', {name: 'Cerrar sesión'}).waitFor()
}

test('an open tab keeps its release, and the next start loads the new one', {tag: '@release'}, async ({customer}) => {
  const {page} = customer
  await customer.signIn(people.ana)
  deploySecond()
  await openProfile(customer)
  expect(await releaseOf(page)).toBe(1)

  await customer.open()
  await customer.see('¿Qué quieres hacer hoy?')
  expect(await releaseOf(page)).toBe(2)
  await openProfile(customer)
})

test('a tab whose scripts are gone loads the new release', {tag: '@release'}, async ({customer}) => {
  // The app sends this once it has loaded everything that the first page needs.
  const hasStarted = customer.page.waitForRequest(/\/installations\?/)
  await customer.open()
  await hasStarted
  await customer.fill('Número de teléfono', people.ana.phone)
  deploySecond({keepsEarlier: false})
  // It loads the next pages while the user waits for the SMS code.
  await customer.tap('Continuar')
  await expect.poll(() => releaseOf(customer.page).catch(() => undefined)).toBe(2)
  await customer.see('¡Hola! Necesitamos tu número de teléfono')
  await customer.signIn(people.ana)
})

test('a script that could not be loaded is loaded by the next attempt', {tag: '@release'}, async ({customer}) => {
  const scripts = join(served, 'assets')
  const away = join(served, 'away')
  // `index.html` preloads the script of the first screen, and the browser remembers when that has failed.
  const signIn = readdirSync(scripts).find(name => /^signIn-.*\.js$/.test(name))!
  renameSync(join(scripts, signIn), away)
  await customer.open()
  await customer.see('Error inesperado, compruebe su conexión a internet')
  renameSync(away, join(scripts, signIn))
  await customer.tap('Entendido')
  await customer.page.getByLabel('Número de teléfono').waitFor()
  await customer.signIn(people.ana)

  renameSync(scripts, away)
  await customer.tap(/^Menú/)
  await customer.tap('Ver perfil')
  await customer.see('Error inesperado, compruebe su conexión a internet')
  renameSync(away, scripts)
  await customer.tap('Entendido')
  await openProfile(customer)
})

test('a request that is lost after a release does not reload the app', {tag: '@release'}, async ({customer}) => {
  const {page} = customer
  await customer.signIn(people.ana)
  deploySecond()
  await page.route('**/assets/*.js', route => route.abort())
  await customer.tap(/^Menú/)
  await customer.tap('Ver perfil')
  await customer.see('Error inesperado, compruebe su conexión a internet')
  await page.unrouteAll()
  await customer.tap('Entendido')
  await openProfile(customer)
  expect(await releaseOf(page)).toBe(1)
})

test('without its first scripts the page says why it does not open', {tag: '@release'}, async ({customer}) => {
  const {page} = customer
  const retry = page.getByRole('alert').getByRole('button', {name: 'Reintentar'})
  const libraries = '**/assets/libraries-*.js'
  const open = () => page.goto(customer.backend.url, {waitUntil: 'commit'})

  await page.clock.install()
  await page.route(libraries, () => {}) // The response never arrives.
  await open()
  await page.waitForFunction(() => document.readyState === 'interactive')
  await page.clock.runFor(20_000)
  await customer.see('La app está tardando')
  await retry.waitFor()

  await page.route(libraries, route => route.abort())
  await open()
  await customer.see('No pudimos abrir la app')
  await page.unrouteAll()
  await retry.click()
  await page.getByLabel('Número de teléfono').waitFor()
  await expect(retry).toBeHidden()

  await page.addInitScript(() => Object.assign(HTMLScriptElement, {supports: undefined}))
  await page.route(libraries, route => route.abort())
  await open()
  await customer.see('Necesitas un navegador más nuevo')
  await expect(retry).toBeHidden()
})

/** A script that handles missing scripts like the app's earlier releases, which were built with another bundler. */
const formerScript = `
const scriptsOf = page => [...page.querySelectorAll('script[src]')].map(script => script.getAttribute('src'))
const own = scriptsOf(document)
addEventListener('error', async ({target}) => {
  if (!(target instanceof HTMLScriptElement)) return
  const answer = await fetch('/', {cache: 'no-store'})
  if (!answer.ok) return
  const present = scriptsOf(new DOMParser().parseFromString(await answer.text(), 'text/html'))
  if (present.length && present.some(script => !own.includes(script))) location.reload()
}, true)
document.querySelector('button').onclick = () =>
  document.head.append(Object.assign(document.createElement('script'), {src: '/_expo/static/js/web/screens.js'}))
`

test('a tab with a build of the previous bundler loads this one', {tag: '@release'}, async ({customer}) => {
  const script = `/_expo/static/js/web/index-${'0a'.repeat(16)}.js`
  serve()
  mkdirSync(join(served, '_expo/static/js/web'), {recursive: true})
  writeFileSync(join(served, 'index.html'), `<button>Mapa</button><script src="${script}" defer></script>`)
  writeFileSync(join(served, script), formerScript)
  await customer.open()
  deploySecond({keepsEarlier: false})
  await customer.tap('Mapa')
  await customer.page.getByLabel('Número de teléfono').waitFor()
  expect(await releaseOf(customer.page)).toBe(2)
})

test('the first screens load exactly the scripts that the build counts', {tag: '@release'}, async ({customer}) => {
  const {page} = customer
  /** Returns the scripts that were loaded when a text appeared, and those that `index.html` names. */
  const scriptsUntil = async (text: string) => {
    await page.addInitScript(text => {
      new MutationObserver((_changes, watcher) => {
        if (!document.body?.textContent.includes(text)) return
        watcher.disconnect()
        const files = performance.getEntriesByType('resource').map(({name}) => name)
        const links = document.querySelectorAll<HTMLLinkElement>('link[rel=modulepreload]')
        const named = [
          document.querySelector<HTMLScriptElement>('script[src]')!.src,
          ...[...links].map(({href}) => href),
        ]
        Object.assign(window, {
          scripts: {loaded: files.filter(name => name.endsWith('.js')).sort(), named: named.sort()},
        })
      }).observe(document, {childList: true, subtree: true})
    }, text)
    await customer.open()
    await customer.see(text)
    return page.evaluate(() => (window as unknown as {scripts: Record<'loaded' | 'named', string[]>}).scripts)
  }
  const {loaded, named} = await scriptsUntil('Necesitamos tu número')
  expect(loaded).toEqual(named)
  await customer.signIn(people.ana)
  const home = await scriptsUntil('¿Qué quieres hacer hoy?')
  expect(home.loaded).toEqual(home.named)
})

test('foreign scripts don’t run in the app', {tag: '@release'}, async ({customer}) => {
  const {page} = customer
  await page
    .context()
    .route('https://elsewhere.example/**', route =>
      route.fulfill({contentType: 'text/javascript', body: 'document.title = "stolen"'}),
    )
  await customer.open()
  await page.getByLabel('Número de teléfono').waitFor()
  const refused = await page.evaluateHandle(() => {
    const refused: string[] = []
    addEventListener('securitypolicyviolation', ({blockedURI}) => refused.push(blockedURI))
    const foreign = Object.assign(document.createElement('script'), {src: 'https://elsewhere.example/script.js'})
    const inside = Object.assign(document.createElement('script'), {text: 'document.title = "stolen"'})
    const picture = document.createElement('div')
    picture.innerHTML = `<img src="data:," onerror="document.title = 'stolen'">`
    document.body.append(foreign, inside, picture)
    return refused
  })
  const addresses = () => refused.evaluate(found => found.toSorted())
  await expect.poll(addresses).toEqual(['https://elsewhere.example/script.js', 'inline', 'inline'])
  await expect(page).toHaveTitle('Orvel')
})
