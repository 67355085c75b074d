import type {Fields, RecordOf} from '@/values/records'
import type {Base} from './bases'
import type {Connection} from './connections'
import type {Device} from './devices'
import type {Session} from './sessions'
import type {User} from './users'
import type {World} from './world'

export type Method = 'GET' | 'POST' | 'PUT' | 'DELETE' | 'PATCH'

/** Method, name of the base address, and path: "POST security ingreso/telefono". */
type Address = `${Method} ${Base} ${string}`

export interface Call {
  world: World
  method: Method
  /** Address under which the app has reached this back end, for links to pictures and pages. */
  origin: string
  /** Values of the ":name" parts of the path. */
  params: Record<string, string>
  query: Record<string, string>
  headers: Record<string, string>
  body: Record<string, unknown>
  /** Fields and files of a form, for requests without JSON. */
  form: () => Promise<ReadonlyMap<string, unknown>>
  /** Checks and returns the fields of the body. A body without one of them is answered with HTTP 400. */
  read: <F extends Fields>(fields: F) => RecordOf<F>
  now: () => number
}

export interface PhoneCall extends Call {
  session: Session
  device: Device
  /** Creates an access token, with which the app signs its next request. */
  newToken: () => string
}

export interface UserCall extends PhoneCall {
  user: User
}

/** An object is sent as JSON, and a `Reply` as it is. */
export type Answer = object
export type Handler<C extends Call> = ((call: C) => Answer | Promise<Answer>) & {
  signedText?: SignedText
  upload?: Upload
}

/** For forms with a file, the only requests that may be large. All others are refused before their body is read. */
interface Upload {
  maxBytes: number
  /** Returns whether a user has received this address for an upload. */
  isExpected: (call: Pick<Call, 'world' | 'query'>) => boolean
}

type Handlers<C extends Call> = Record<Address, Handler<C>>

/** Returns the text that the app signs, or all texts that it may have signed. */
type SignedText = (query: Record<string, string>) => string | string[]

/** Sets the signed text of a request without a body. By default that is its query as JSON. */
export const signedOver = <C extends Call>(signedText: SignedText, handler: (call: C) => Answer | Promise<Answer>) =>
  Object.assign((call: C) => handler(call), {signedText})

/** Decrypts the requests of a channel and encrypts its responses, or returns a refusal. */
export type Envelope = (call: UserCall) => OpenedCall | {refusal: Answer}

interface OpenedCall {
  operation: string
  body: Record<string, unknown>
  seal: (answer: Answer) => Answer
}

/** The default export of `backend/<feature>/index.ts`, alone or as a list of flows. */
export interface Feature {
  /** Requests without a session. */
  open?: Handlers<Call>
  /** Requests of registered phones, with or without a user. */
  phone?: Handlers<PhoneCall>
  /** Requests of signed-in users. */
  user?: Handlers<UserCall>
  /** Operations of the people API's channels by path and `tipoTransaccion`. Their `body` is the inner one. */
  channels?: Record<string, Record<string, Handler<UserCall>>>
  /** For channels whose bodies have another form than `{tipoTransaccion, body}`. */
  envelopes?: Record<string, Envelope>
  /** WebSocket connections by path. Called when one is opened. */
  sockets?: Record<string, (connection: Connection) => void>
  /** The keys that this feature adds to each new user. Runs before all seeds. */
  newUser?: (user: User, world: World) => Partial<User>
  /** The keys that this feature adds to the user's record. */
  userRecord?: (call: UserCall) => object
  /** Fills the data after a reset. The users of the seed exist already. */
  seed?: (world: World) => void
  /** Called by a reset that keeps users signed in: copies the data that this needs from `former` into `world`. */
  keepSessions?: (world: World, former: World) => void
}
