import {EventEmitter} from 'node:events'
import {randomBytes, randomUUID} from 'node:crypto'
import {readFileSync, readdirSync} from 'node:fs'
import {join} from 'node:path'
import {createContext, runInContext, Script} from 'node:vm'
import Socket from 'ws'
import {sampleContacts} from '@/platform/phone/sampleContacts'
import {Databases} from './Databases'
import type {Hand} from './Hand'
import {boxOf, greet, obey} from './views'

export type Platform = 'android' | 'ios'

type State = {disabled?: boolean; checked?: boolean | 'mixed'; selected?: boolean; expanded?: boolean; busy?: boolean}

type Props = {
  text?: string
  placeholder?: string
  editable?: boolean
  role?: string
  accessibilityRole?: string
  accessibilityLabel?: string | null
  accessibilityState?: State
  accessibilityValue?: {text?: string; now?: number}
  accessibilityElementsHidden?: boolean
  accessibilityViewIsModal?: boolean
  importantForAccessibility?: string
  display?: string
  screenId?: string
  stackPresentation?: string
  [other: string]: unknown
}

/** A native view, as React Native creates it. */
export type Node = {
  tag: number
  type: string
  /** The native props: with the styles, and without functions. */
  props: Props
  handle: {stateNode?: {canonical?: {currentProps: Record<string, unknown>}}}
  children: Node[]
}

type Surface = {roots: Node[]; dispatch(target: object, event: string, body: object): void}
type Running = {
  surface: Surface
  /** Sends a system event to the app. */
  tell(event: string, body?: unknown): void
  modules: Record<string, {emit(event: string, body: unknown): void}>
  end(): void
  /** Starts a new activity, as after Android has ended the last one. The app's JavaScript keeps running. */
  beginPage(link?: string): void
  /** Puts the app in the background, and back in front so many milliseconds later. */
  sleep(ms: number): void
}

const root = join(__dirname, '..', '..')
const frame = {width: 375, height: 667}
const scripts = new Map<string, Script>()

/** Returns the production bundle with these settings. It is compiled once for each worker. */
function bundle(platform: Platform, settings: Record<string, string>): Script {
  const key = `${platform} ${JSON.stringify(settings)}`
  let script = scripts.get(key)
  if (!script) {
    const folder = join(root, 'dist', 'phones', '_expo', 'static', 'js', platform)
    const [file] = readdirSync(folder).filter(name => name.endsWith('.js'))
    const source = Object.entries(settings).reduce(
      (text, [name, value]) => text.replace(new RegExp(`("${name}": ")[^"]*`), `$1${value}`),
      readFileSync(join(folder, file!), 'utf8'),
    )
    script = new Script(source, {filename: `${platform}.js`})
    scripts.set(key, script)
  }
  return script
}

/** Returns the code of a file that runs in the phone's context, as a module. */
const part = (name: string) =>
  `(() => {const module = {}; ${readFileSync(join(__dirname, name), 'utf8')}
return module.exports})()`

/** A phone. Its stored data outlive the app's process. */
export class Device {
  private readonly id = randomUUID()
  readonly permissions = new Set(['camera', 'contacts', 'notifications'])
  place: {latitude: number; longitude: number} | undefined
  copied = ''
  /** Events that journeys wait for: requests, responses, downloads, and pages outside the app. */
  readonly events = new EventEmitter()
  /** Handlers that respond instead of the network. */
  readonly routes: {fits: RegExp; handle: (route: object) => Promise<void>}[] = []
  notifications: Notification[] = []
  onError: (error: Error) => void = () => {}
  readonly log: string[] = []
  /** Texts that the app has sent to the screen reader. */
  readonly announced: string[] = []
  private readonly contacts = sampleContacts.map(([name, ...phones]) => ({
    id: name,
    fullName: name,
    phones: phones.map((number, id) => ({id: `${id}`, number})),
  }))
  private readonly files = new Map<string, Uint8Array | string>()
  readonly databases = new Databases()
  private running: Running | undefined
  private readonly greeted = new WeakSet<object>()
  hand!: Hand
  private camera: ReturnType<typeof setInterval> | undefined

  constructor(
    readonly platform: Platform,
    readonly backend: string,
    private readonly settings: Record<string, string>,
  ) {}

  get surface(): Surface | undefined {
    return this.running?.surface
  }

  get app(): Running {
    if (!this.running) throw new Error('No app is open on this phone')
    return this.running
  }

  start(link?: string) {
    this.stop()
    const sockets: Socket[] = []
    let isClosed = false
    const context = createContext({})
    const files = this.files
    const documents = this.platform === 'ios' ? 'file:///data/Documents' : 'file:///data/files'
    const host = {
      platform: this.platform,
      link,
      frame,
      insets: {top: 47, bottom: 34, left: 0, right: 0},
      id: this.id,
      version: '1.0.0',
      documents,
      cache: 'file:///data/cache',
      files,
      contacts: this.contacts,
      place: () => this.place,
      may: (name: string) => this.permissions.has(name),
      onError: (error: Error) => this.onError(error),
      onLog: (text: string, level: number) => level > 1 && this.log.push(text),
      // The system handles new views after the app has rendered.
      onDrawn: () => void setTimeout(() => this.greetNewViews()),
      onAnnounced: (text: string) => void this.announced.push(text),
      onReaderFocus: ({handle}: Node) => void (this.hand.readerFocus = handle),
      onExit() {},
      onNotification: (identifier: string, content: Content) =>
        void this.notifications.push({identifier, content: {...content}}),
      takeNotificationsAway: () => void (this.notifications = []),
      onCommand: (node: Node, name: string, args: unknown[]) =>
        void setTimeout(() => obey(this.hand, node, name, args)),
      boxOf,
      setTimeout(run: () => void, ms: number) {
        const timer = setTimeout(run, ms)
        return () => clearTimeout(timer)
      },
      setInterval(run: () => void, ms: number) {
        const timer = setInterval(run, ms)
        return () => clearInterval(timer)
      },
      now: () => performance.now(),
      atob,
      btoa,
      encode: (text: string) => Buffer.from(text),
      randomBytes,
      uuid: randomUUID,
      keep: (content: Uint8Array) => Uint8Array.from(content),
      canOpen: (url: string) => !/^(waze|uber|cabify):/.test(url),
      open: (url: string) => void this.events.emit('page', url),
      share: (text: string) => void this.events.emit('shared', text),
      copy: (text: string) => !!(this.copied = text),
      onSaved: (name: string) => void this.events.emit('download', {suggestedFilename: () => name}),
      pickFile: () =>
        new Promise(resolve => {
          const setFiles = async ({name, buffer}: {name: string; buffer: Buffer}) => {
            const uri = `file:///data/cache/${randomUUID()}/${name}`
            this.files.set(uri, buffer)
            resolve({name, size: buffer.length, uri})
          }
          this.events.emit('filechooser', {setFiles})
        }),
      fetch: (url: string, init: RequestInit) => {
        const abort = new AbortController()
        const answer = this.exchange(url, {...init, signal: abort.signal})
        // A closed app receives no responses.
        return {answer: answer.finally(() => isClosed && new Promise(() => {})), abort: () => abort.abort()}
      },
      connect(url: string, protocols: string[], headers: object, events: SocketEvents) {
        const socket = new Socket(url, [...protocols], {headers: {...headers}})
        sockets.push(socket)
        socket.on('open', () => events.open(socket.protocol))
        socket.on('message', (data: Buffer) => events.message(data.toString()))
        socket.on('error', error => events.error(error.message))
        socket.on('close', (code, reason) => events.close(code, String(reason)))
        return {send: (text: string) => socket.send(text), close: () => socket.close()}
      },
      openDatabase: (path: string) => {
        const written = files.get(path)
        files.delete(path)
        return this.databases.open(path, written as Uint8Array | undefined)
      },
      deleteDatabase: (path: string) => this.databases.delete(path),
    }
    const evaluate = (name: string) => runInContext(part(name), context, {filename: name}) as (host: object) => never
    const endTimers = evaluate('engine.js')(host) as () => void
    const {surface, tell} = evaluate('reactNative.js')(host) as Pick<Running, 'surface' | 'tell'>
    const {modules} = evaluate('expo.js')(host) as Pick<Running, 'modules'>
    const end = () => {
      isClosed = true
      endTimers()
      for (const socket of sockets) {
        socket.removeAllListeners()
        socket.on('error', () => {})
        socket.terminate()
      }
    }
    let page = 1
    const show = () =>
      runInContext(`RN$AppRegistry.runApplication('main', {rootTag: ${page}, initialProps: {}, fabric: true})`, context)
    const beginPage = (link?: string) => {
      host.link = link
      runInContext(`RN$stopSurface(${page})`, context)
      page += 10
      show()
    }
    const sleep = (ms: number) => {
      tell('appStateDidChange', {app_state: 'background'})
      runInContext(`{const {now} = Date; Date.now = () => now() + ${ms}}`, context)
      tell('appStateDidChange', {app_state: 'active'})
    }
    this.running = {surface, tell, modules, end, beginPage, sleep}
    bundle(this.platform, this.settings).runInContext(context)
    show()
  }

  private async exchange(url: string, init: RequestInit) {
    const body = ArrayBuffer.isView(init.body) ? Buffer.from(init.body as Uint8Array).toString() : init.body
    const request = {url: () => url, postData: () => (typeof body === 'string' ? body : null)}
    this.events.emit('request', request)
    try {
      const route = this.routes.findLast(({fits}) => fits.test(url))
      const answer = route ? await answerOf(route.handle, url, init) : await fetch(url, init)
      const content = await answer.arrayBuffer()
      this.events.emit('response', {url: () => url, ok: () => answer.ok, request: () => request})
      const {status, statusText, redirected} = answer
      const body = async () => content
      const text = async () => Buffer.from(content).toString()
      return {url: answer.url, status, statusText, redirected, headers: [...answer.headers], body, text}
    } catch (error) {
      this.events.emit('requestfailed', request)
      throw error
    }
  }

  openNotification({identifier, content}: Notification) {
    this.notifications = this.notifications.filter(known => known.identifier !== identifier)
    this.app.modules.ExpoNotificationsEmitter!.emit('onDidReceiveNotificationResponse', {
      actionIdentifier: 'expo.modules.notifications.actions.DEFAULT',
      notification: {date: Date.now(), request: {identifier, content, trigger: null}},
    })
  }

  /** Runs code of the app. Its errors count as errors of the app and do not reach the caller. */
  guard(run: () => void) {
    try {
      run()
    } catch (error) {
      this.onError(error as Error)
    }
  }

  /** Holds a code before the camera, which reads it several times a second. */
  showToCamera(code: string) {
    clearInterval(this.camera)
    this.camera = setInterval(() => {
      const view = this.hand.items().findLast(({node}) => /ExpoCamera/.test(node.type))
      if (view) this.hand.fire(view.node, 'onBarcodeScanned', {type: 'qr', data: code})
    }, 200)
  }

  private greetNewViews() {
    const visit = (node: Node) => {
      if (!this.greeted.has(node.handle)) {
        this.greeted.add(node.handle)
        greet(this.hand, node)
      }
      node.children.forEach(visit)
    }
    this.surface?.roots.forEach(visit)
  }

  stop() {
    this.running?.end()
    this.running = undefined
  }

  /** Ends the phone. Its databases stay open, because the app may still be writing. */
  dispose() {
    clearInterval(this.camera)
    this.stop()
  }
}

type Content = {title?: string; body?: string; data?: object}
export type Notification = {identifier: string; content: Content}

/** Returns the response of a journey's route handler, which gets an object like Playwright's `Route`. */
const answerOf = (handle: (route: object) => Promise<void>, url: string, init: RequestInit) =>
  new Promise<Response>((resolve, reject) => {
    const route = {
      request: () => ({url: () => url}),
      fetch: () => fetch(url, init),
      continue: () => fetch(url, init).then(resolve, reject),
      abort: () => reject(new Error('aborted')),
      fulfill: ({status = 200, body, json}: {status?: number; body?: string; json?: object}) =>
        resolve(json ? Response.json(json, {status}) : new Response(body, {status})),
    }
    handle(route).catch(reject)
  })

type SocketEvents = {
  open(protocol: string): void
  message(data: string): void
  error(message: string): void
  close(code: number, reason: string): void
}
