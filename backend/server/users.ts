import {createHmac, randomBytes} from 'node:crypto'

/** A user with an account. Features add their own keys by merging into this interface. */
export interface User {
  id: string
  /** With the country code: 56911111111. */
  phone: number
  name: string
  surname: string
  mail: string
  mailValidated: boolean
  /** Digits and check character, without punctuation. */
  rut: string
  /** yyyy-MM-dd, or empty. */
  birthDate: string
  /** 0 male, 1 female, 2 not specified, 3 not asked yet. */
  gender: number
  password: string
  /** Blocked users can neither sign in nor recover anything. */
  blocked: boolean
}

export type Person = Pick<User, 'phone' | 'name' | 'surname' | 'mail' | 'rut' | 'password'> & Partial<User>

const secret = randomBytes(16)
/** Stays the same after a reset, which may keep sessions, and does not reveal the phone number. */
const idFor = (phone: number) => createHmac('sha256', secret).update(String(phone)).digest('hex').slice(0, 24)

export class Users {
  private byId = new Map<string, User>()
  /** Includes deleted accounts, so that no id is used again. */
  private usedIds = new Set<string>()

  constructor(private startingState: (user: User) => Partial<User>) {}

  add(person: Person): User {
    const usual = idFor(person.phone)
    const id = this.usedIds.has(usual) ? randomBytes(12).toString('hex') : usual
    this.usedIds.add(id)
    const user = {id, mailValidated: false, birthDate: '', gender: 3, blocked: false, ...person} as User
    Object.assign(user, this.startingState(user))
    this.byId.set(user.id, user)
    return user
  }

  /** Assigns a number to one account, and removes it from the previous one. */
  freeNumber(phone: number) {
    const holder = this.withPhone(phone)
    if (holder) holder.phone = 0
  }

  remove = (user: User) => this.byId.delete(user.id)
  all = () => [...this.byId.values()]
  find = (id: string | undefined) => (id === undefined ? undefined : this.byId.get(id))
  /** Users who have lost their number can't be found by it. */
  withPhone = (phone: number | undefined) => (phone ? this.all().find(user => user.phone === phone) : undefined)
  withMail = (mail: string) => this.all().find(user => user.mail === mail.trim().toLowerCase())
  withRut = (rut: string) => this.all().find(user => user.rut === plainRut(rut))
}

export const plainRut = (rut: string) => rut.replace(/[.-]/g, '').toUpperCase()
