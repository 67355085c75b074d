import type {Fields, RecordOf} from '@/values/records'
import type {Base} from './bases'
import type {Connection} from './connections'
import type {Device} from './devices'
import type {Session} from './sessions'
import type {User} from './users'
import type {World} from './world'

export type Method = 'GET' | 'POST' | 'PUT' | 'DELETE' | 'PATCH'

/** "POST security ingreso/telefono": the method, the base address by its name, and the path behind it. */
type Address = `${Method} ${Base} ${string}`

export interface Call {
  world: World
  method: Method
  /** Where the app reached this back end, for links to pictures and pages. */
  origin: string
  /** What stands for the ":name" parts of the path. */
  params: Record<string, string>
  query: Record<string, string>
  headers: Record<string, string>
  body: Record<string, unknown>
  /** The fields and files of a form, where the app sends one in the place of JSON. */
  form: () => Promise<ReadonlyMap<string, unknown>>
  /** The body's fields, checked; a body that lacks one is answered with HTTP 400. */
  read: <F extends Fields>(fields: F) => RecordOf<F>
  now: () => number
}

export interface PhoneCall extends Call {
  session: Session
  device: Device
  /** A fresh access token: the app signs its next call with it. */
  newToken: () => string
}

export interface UserCall extends PhoneCall {
  user: User
}

/** An object is sent as JSON; a `Reply` as it says. */
export type Answer = object
export type Handler<C extends Call> = ((call: C) => Answer | Promise<Answer>) & {
  signedText?: SignedText
  /** Where more may be sent than with other calls. */
  maxBytes?: number
}
type Handlers<C extends Call> = Record<Address, Handler<C>>

/** One text, or each of those that may have been signed. */
type SignedText = (query: Record<string, string>) => string | string[]

/** For calls without a body that sign something else than their query as JSON. */
export const signedOver = <C extends Call>(signedText: SignedText, handler: (call: C) => Answer | Promise<Answer>) =>
  Object.assign((call: C) => handler(call), {signedText})

/** Opens what came in on a channel, and closes what goes out; or refuses it with an answer as it stands. */
export type Envelope = (call: UserCall) => OpenedCall | {refusal: Answer}

interface OpenedCall {
  operation: string
  body: Record<string, unknown>
  seal: (answer: Answer) => Answer
}

/** What `backend/<feature>/index.ts` exports by default, alone or as a list of flows. */
export interface Feature {
  /** Answers anybody. */
  open?: Handlers<Call>
  /** Answers any registered phone, signed in or not. */
  phone?: Handlers<PhoneCall>
  /** Answers a signed-in user. */
  user?: Handlers<UserCall>
  /** Operations of the people API's channels: by path, then by `tipoTransaccion`. The call's body is the inner one. */
  channels?: Record<string, Record<string, Handler<UserCall>>>
  /** Channels whose bodies are not simply `{tipoTransaccion, body}`. */
  envelopes?: Record<string, Envelope>
  /** Live connections, by path; runs when one opens. */
  sockets?: Record<string, (connection: Connection) => void>
  /** The keys that this feature adds to a user, for everyone who has an account; runs before any seed. */
  newUser?: (user: User, world: World) => Partial<User>
  /** The keys that this feature adds to the record that home reads. */
  userRecord?: (call: UserCall) => object
  /** Fills a fresh world; all its people are there already. */
  seed?: (world: World) => void
  /** Takes what leaves people signed in over into a fresh world. */
  keepSessions?: (world: World, former: World) => void
}
