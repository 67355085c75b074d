// The bundler puts every module that two late chunks share into one file, which the browser loads before anything is
// shown. Here only what the first screens need is loaded so early; the rest goes into files that come with the chunks
// that use them. Libraries have a file of their own there, which browsers keep when a new version of the app comes.
//
// An `import()` first tries whether its module is already known, and a module that fails once fails for good. So no
// module may be known before all that it needs: the files of a chunk wait until all have come, then count together.
import {createHash} from 'node:crypto'
import {readdirSync, readFileSync, rmSync, writeFileSync} from 'node:fs'
import {join} from 'node:path'
import {root} from './install.mjs'

const address = '/_expo/static/js/web/'
/** What the app asks for as soon as it runs: the sign-in, or home where the browser keeps somebody's record. */
const signInScreens = 'src/features/account/screensBeforeSignIn.ts'
const homeScreens = ['src/features/home/screens.ts', 'src/design/pictures/catalogue.ts']
const keptRecord = 'secure/kLastUserRecord'
/** Bytes below which a file of its own is not worth a request. */
const worthwhile = 40_000

const firstOfOurs = 500_000

/**
 * Gives a module the same number in each build, so that a file in which nothing has changed keeps its name, and browsers
 * keep the file. The numbers of libraries lie below the app's own.
 */
export function numberModules() {
  const numbers = new Map()
  const taken = new Set()
  return path => {
    if (numbers.has(path)) return numbers.get(path)
    const first = path.includes('/node_modules/') ? 0 : firstOfOurs
    let place = placeOf(path.replace(root, ''))
    while (taken.has(first + place)) place = (place + 1) % firstOfOurs
    taken.add(first + place)
    numbers.set(path, first + place)
    return first + place
  }
}

const placeOf = path => parseInt(md5(path).slice(0, 8), 16) % firstOfOurs

export function splitShared(folder) {
  const at = join(folder, address)
  const files = readdirSync(at).filter(name => name.endsWith('.js'))
  const common = files.find(name => name.startsWith('__common-'))
  const index = files.find(name => name.startsWith('index-'))
  if (!common || !index) return
  const shared = new Map(readModules(readFileSync(join(at, common), 'utf8')).map(module => [module.id, module]))
  // A worker's file has all that it needs.
  const late = files.filter(name => !/^(__|index-)|Worker-/.test(name))
  const modulesOf = new Map(late.map(name => [name, readModules(readFileSync(join(at, name), 'utf8'))]))

  const chunkOf = path => {
    const wanted = firstOfOurs + placeOf(`/${path}`)
    const chunk = late.find(name => modulesOf.get(name).some(({id}) => id === wanted))
    if (!chunk) throw new Error(`No chunk holds ${path}: see tools/split.mjs`)
    return chunk
  }
  const signInChunk = chunkOf(signInScreens)
  const homeChunks = homeScreens.map(chunkOf)

  const users = new Map([...shared.keys()].map(id => [id, []]))
  /** What an `import()` somewhere asks for. */
  const entries = new Set(files.flatMap(file => asksFor(readFileSync(join(at, file), 'utf8'))))
  for (const chunk of late) {
    const reached = new Set()
    const follow = ids => {
      for (const id of ids) {
        if (!shared.has(id) || reached.has(id)) continue
        reached.add(id)
        follow(shared.get(id).needs)
      }
    }
    follow(modulesOf.get(chunk).flatMap(({needs}) => needs))
    for (const id of reached) users.get(id).push(chunk)
  }

  const first = []
  const groups = new Map()
  for (const module of shared.values()) {
    const chunks = users.get(module.id)
    if (!chunks.length || chunks.includes(signInChunk)) first.push(module)
    else groups.set(chunks.join(), [...(groups.get(chunks.join()) ?? []), module])
  }
  const rest = []
  const needs = {}
  const write = modules => {
    const text = modules.map(({text}) => text).join('\n')
    const name = `shared-${md5(text)}.js`
    writeFileSync(join(at, name), waiting(name, text))
    for (const chunk of new Set(modules.flatMap(({id}) => users.get(id))))
      (needs[address + chunk] ??= []).push(address + name)
  }
  for (const modules of groups.values()) {
    const isSmall = modules.reduce((sum, {text}) => sum + text.length, 0) < worthwhile
    // Chunks that have no use for the rest get it too, but not what it needs: nobody may ask for such a module.
    if (isSmall && !modules.some(({id}) => entries.has(id))) rest.push(...modules)
    else write(modules)
  }
  if (rest.length) write(rest)
  for (const path of Object.keys(needs)) {
    const chunk = path.slice(address.length)
    writeFileSync(join(at, chunk), waiting(chunk, readFileSync(join(at, chunk), 'utf8')))
  }
  writeFileSync(join(at, signInChunk), modulesOf.get(signInChunk).map(running).join('\n'))

  // What every start loads ends with the words that start the app.
  const [modules, ...starts] = readFileSync(join(at, index), 'utf8').split(/\n(?=__r\()/)
  first.push(...readModules(modules))
  rmSync(join(at, common))
  rmSync(join(at, index))
  const script = (kind, parts) => {
    const text = parts.map(running).join('\n')
    const name = `${kind}-${md5(text)}.js`
    writeFileSync(join(at, name), text)
    return `<script src="${address}${name}" defer></script>`
  }
  const isOurs = ({id}) => id >= firstOfOurs
  const libraries = script(
    'libraries',
    first.filter(module => !isOurs(module)),
  )
  const app = script('index', [...first.filter(isOurs), ...starts.map(text => ({text}))])
  const withNeeds = chunk => [...(needs[address + chunk] ?? []), address + chunk]
  const beginnings = [[signInChunk], homeChunks].map(chunks => [...new Set(chunks.flatMap(withNeeds))])
  const page = join(folder, 'index.html')
  const html = readFileSync(page, 'utf8')
    .replace(scriptTag(common), '')
    .replace(scriptTag(index), () => libraries + app)
    .replace('<script src=', () => `<script>${loader(needs)}${announcer(beginnings)}</script><script src=`)
  writeFileSync(page, html)
}

const md5 = text => createHash('md5').update(text).digest('hex')
const scriptTag = name => new RegExp(`<script src="[^"]*/${name}"[^>]*></script>`)

/** One module a line, each ending in its number and those that it needs: `},414,[38,90]);` */
function readModules(script) {
  return script
    .split(/\n(?=__d\()/)
    .filter(text => text.startsWith('__d('))
    .map(text => {
      const end = /,(\d+),(\[[\d,null]*\]|\{"[^\n]*\})\);?\s*(?:\/\/[^\n]*\s*)*$/.exec(text)
      const [, id, list] = end ?? []
      if (!list) throw new Error(`A module without an end: …${text.slice(-200)}`)
      const {paths = {}, ...needed} = JSON.parse(list)
      // What stands in `paths` is loaded when it is asked for.
      const needs = Object.values(needed).filter(need => need !== null && !(need in paths))
      return {id: Number(id), text, needs, end: end.index}
    })
}

const asksFor = text =>
  [...text.matchAll(/"paths":(\{[^}]*\})/g)].flatMap(([, paths]) => Object.keys(JSON.parse(paths)).map(Number))

/** Brackets around a function tell the browser to compile it at once: it is about to run. */
const running = ({text, end}) => (end ? `__d((${text.slice('__d('.length, end)})${text.slice(end)}` : text)

const waiting = (name, text) => `__files[${JSON.stringify(address + name)}]=(()=>{${text}\n})`

const loader = needs => `(needs => {
  const files = (globalThis.__files = {})
  let load
  const loadAll = all =>
    Promise.all(all.map(file => load(file))).then(() => {
      for (const file of all) {
        files[file]?.()
        delete files[file]
      }
    })
  Object.defineProperty(globalThis, '__loadBundleAsync', {
    get: () => path => (needs[path] ? loadAll([...needs[path], path]) : load(path)),
    set: own => void (load = own),
  })
})(${JSON.stringify(needs)})`

/** The browser fetches what the app is about to ask for while it still reads the app itself. */
const announcer = ([signIn, home]) => `
;(() => {
  let isSomebodyKnown = false
  try {
    isSomebodyKnown = '${keptRecord}' in localStorage
  } catch {}
  for (const href of isSomebodyKnown ? ${JSON.stringify(home)} : ${JSON.stringify(signIn)})
    document.head.append(Object.assign(document.createElement('link'), {rel: 'preload', as: 'script', href}))
})()`
