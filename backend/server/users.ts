/** A person with an account. A feature adds its own keys by merging into this interface. */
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
  gender: number
  password: string
  /** May not sign in or recover anything. */
  blocked: boolean
}

export type Person = Pick<User, 'phone' | 'name' | 'surname' | 'mail' | 'rut' | 'password'> & Partial<User>

export class Users {
  private byId = new Map<string, User>()

  constructor(private startingState: (user: User) => Partial<User>) {}

  add(person: Person): User {
    const defaults = {id: `user-${person.phone}`, mailValidated: false, birthDate: '', gender: 0, blocked: false}
    const user = {...defaults, ...person} as User
    Object.assign(user, this.startingState(user))
    this.byId.set(user.id, user)
    return user
  }

  /** A number belongs to one account: whoever had it loses it. */
  freeNumber(phone: number) {
    const holder = this.withPhone(phone)
    if (holder) holder.phone = 0
  }

  remove = (user: User) => this.byId.delete(user.id)
  all = () => [...this.byId.values()]
  find = (id: string | undefined) => (id === undefined ? undefined : this.byId.get(id))
  withPhone = (phone: number | undefined) => this.all().find(user => user.phone === phone)
  withMail = (mail: string) => this.all().find(user => user.mail === mail.trim().toLowerCase())
  withRut = (rut: string) => this.all().find(user => user.rut === plainRut(rut))
}

export const plainRut = (rut: string) => rut.replace(/[.-]/g, '').toUpperCase()
