import {makeAutoObservable, observableRef} from 'mobx'
import {OrvelToastController} from '@/design/toast'
import {AmplitudService} from '@/platform/analytics'
import {log} from '@/platform/log'
import type {TermsConditionsStatus} from '@/values/enumerations'
import {hook} from '@/values/hook'
import type {AnyText} from '@/values/records'
import {inboxState} from './inbox/inbox'
import {lastRecord} from './lastRecord'
import {nextSequenceNumber} from './sequenceNumber'
import {dropUser} from './perUser'
import {contactId} from './keys/contactId'
import {clearStoredSessionKeys, clearWalletKeys} from './keys/sessionKeys'
import type {PaymentMethod} from './paymentMethods/paymentMethods'
import {
  availableCoupons,
  emptyUserData,
  unknownList,
  type LegalTerm,
  type readCampaigns,
  type UserData,
} from './userData'

const termStatuses: TermsConditionsStatus[] = ['accepted', 'notify', 'notified', 'blocked']

export type PendingLegalTerm = {
  description: AnyText
  type: string
  version: number
  state: TermsConditionsStatus
  link: string
  legalComment: string | null
  accepted: boolean
}

function toPendingTerm(term: LegalTerm): PendingLegalTerm {
  const state = termStatuses[term.status] ?? 'notified'
  return {
    description: term.descripcion,
    type: term.tipo,
    version: term.version,
    state,
    link: term.link,
    legalComment: term.comentarioLegal,
    accepted: state === 'accepted',
  }
}

/** Keeps the user's tick beside a term when the record is loaded again. */
function withTick(term: PendingLegalTerm, former: PendingLegalTerm[]): PendingLegalTerm {
  const known = former.find(({type, version}) => type === term.type && version === term.version)
  return {...term, accepted: term.accepted || (!!known?.accepted && known.state !== 'accepted')}
}

type Change = (user: UserData) => UserData

/** Keeps the known balance and lists if the new record lacks them or they could not be read. */
function withKnownParts(user: UserData, former: UserData): UserData {
  const known = {...user, saldoPuntosOrvel: user.saldoPuntosOrvel ?? former.saldoPuntosOrvel}
  for (const key of ['formasDePago', 'cupones', 'promociones', 'misiones'] as const) {
    if (user[key] === unknownList) Object.assign(known, {[key]: former[key]})
  }
  // If the record has no `cuponesVigentes`, the coupons are counted, and an unreadable list counts as 0.
  if (user.cupones === unknownList && !user.cuponesVigentes) known.cuponesVigentes = availableCoupons(known.cupones)
  return known
}

/** The user's data, as the back end last sent it. */
class UserDataState {
  current: UserData = emptyUserData()
  legalTerms: PendingLegalTerm[] = []
  /** Sequence number of the newest request that was answered. */
  private answeredAt = 0
  private news = new Map<string, {at: number; change: Change}>()

  constructor() {
    makeAutoObservable<this, 'news'>(
      this,
      // Observed as a whole: nothing inside changes by itself, and the record of a long-time user is large.
      {current: observableRef, news: false},
      {autoBind: true},
    )
  }

  /** Whether the back end has responded. Until then, the record of the last start is shown. */
  get isAnswered() {
    return this.answeredAt > 0
  }

  get isSignedIn() {
    return this.current.usuario.rut !== ''
  }

  /** The user's own number, as requests name it: "56911111111". `undefined` while it is not known. */
  get phone(): string | undefined {
    return this.current.usuario.telefono?.toString()
  }

  /** Name of the loyalty programme for analytics. */
  get loyaltyName() {
    return this.current.fidelidadAsociada.DescripcionTipoFidelidad
  }

  /** Terms that the app still has to show to the user. */
  get termsToShow() {
    return this.legalTerms.filter(term => term.state === 'notified')
  }

  /** The user has to accept these terms before they can use the app. */
  get hasBlockingTerms() {
    return this.legalTerms.some(term => term.state === 'blocked')
  }

  setCurrentUserData(user: UserData) {
    this.current = withKnownParts(user, this.current)
    // An empty list does not change the known terms.
    if (user.TyCConComentarioLegal.length)
      this.legalTerms = user.TyCConComentarioLegal.map(term => withTick(toPendingTerm(term), this.legalTerms))
  }

  /** Returns `false` for a response that a newer one has overtaken. */
  takeAnswer(user: UserData, askedAt: number): boolean {
    if (askedAt < this.answeredAt) return false
    this.answeredAt = askedAt
    for (const [name, {at, change}] of this.news) {
      if (at > askedAt) user = change(user)
      else this.news.delete(name)
    }
    this.setCurrentUserData(user)
    return true
  }

  /** Whether a newer request has already brought this part of the record. */
  private isOvertaken(name: string, at: number) {
    return at < Math.max(this.answeredAt, this.news.get(name)?.at ?? 0)
  }

  private takeNews(name: string, change: Change, at = nextSequenceNumber()) {
    if (this.isOvertaken(name, at)) return
    this.news.set(name, {at, change})
    this.current = change(this.current)
  }

  hasNewerPaymentMethods(askedAt: number) {
    return this.isOvertaken('payment', askedAt)
  }

  /** Ignores a response that a newer one has overtaken. */
  setPaymentMethods(formasDePago: PaymentMethod[], askedAt?: number) {
    this.takeNews('payment', user => ({...user, formasDePago}), askedAt)
  }

  /** Called when the list could not be loaded: an empty one no longer proves that the user has no payment method. */
  doubtPaymentMethods() {
    if (!this.current.formasDePago.length) this.current = {...this.current, formasDePago: unknownList}
  }

  /** Keeps the known list where a new one is missing. Ignores a response that a newer one has overtaken. */
  setCampaigns({cupones, promociones}: ReturnType<typeof readCampaigns>, askedAt?: number) {
    if (cupones) {
      const cuponesVigentes = availableCoupons(cupones)
      this.takeNews('coupons', user => ({...user, cupones, cuponesVigentes}), askedAt)
    }
    if (promociones) this.takeNews('promotions', user => ({...user, promociones}), askedAt)
  }

  /** Ignores a response that a newer one has overtaken. */
  setPoints(saldoPuntosOrvel: number, askedAt?: number) {
    this.takeNews('points', user => ({...user, saldoPuntosOrvel}), askedAt)
  }

  /** Sets the loyalty programme. The next record tells the rest about it. */
  setProgramme(code: number) {
    const fidelidadAsociada = {
      CodigoTipoFidelidad: code,
      NivelFidelidad: 0,
      ValorFidelidad: '',
      DescripcionTipoFidelidad: '',
    }
    this.takeNews('programme', user =>
      user.fidelidadAsociada.CodigoTipoFidelidad === code ? user : {...user, fidelidadAsociada},
    )
  }

  setProfile(profile: Pick<UserData['usuario'], 'nombre' | 'apellido' | 'fechaNacimiento' | 'genero'>) {
    this.takeNews('profile', user => ({...user, usuario: {...user.usuario, ...profile}}))
  }

  setCarbonCompensation(compensaHuellaCarbono: 0 | 1) {
    this.takeNews('carbon', user => ({...user, usuario: {...user.usuario, compensaHuellaCarbono}}))
  }

  /** Notes that the user has accepted terms, or has seen that they are new. */
  noteTerms(documents: PendingLegalTerm[], state: 'accepted' | 'notified') {
    const isMeant = ({tipo, version}: LegalTerm) =>
      documents.some(term => term.type === tipo && term.version === version)
    const status = termStatuses.indexOf(state)
    this.takeNews('terms', user => ({
      ...user,
      TyCConComentarioLegal: user.TyCConComentarioLegal.map(term => (isMeant(term) ? {...term, status} : term)),
    }))
    this.setCurrentUserData(this.current)
  }

  setValidatedMail(mail: string) {
    this.takeNews('mail', user => ({...user, usuario: {...user.usuario, mail, mailValidado: 1}}))
  }

  forget() {
    this.current = emptyUserData()
    this.legalTerms = []
    this.news.clear()
  }
}

export const userDataState = new UserDataState()

/**
 * Runs when the user signs out or the session ends, so that features delete what they have stored. The argument tells
 * whether a user was signed in.
 */
export const afterLeaving = hook<[wasSignedIn: boolean]>(error => log.error('[afterLeaving] ', error))

/** Ends the session on this phone: deletes keys, PINs, the user's record and all state that belongs to the user. */
export async function forgetUser(): Promise<void> {
  await Promise.all([forgetPerson(), clearStoredSessionKeys()])
}

/**
 * Like `forgetUser`, for a session that has ended by itself: keeps the keys that sign the phone's requests. In a new
 * installation features have stored nothing yet, but some systems keep the secrets of a deleted app.
 */
export async function forgetPerson({isNewInstallation = false} = {}): Promise<void> {
  const wasSignedIn = userDataState.isSignedIn
  dropPerson()
  await Promise.all([
    clearWalletKeys(),
    contactId.forget(),
    lastRecord.forget(),
    !isNewInstallation && afterLeaving.run(wasSignedIn),
  ])
}

/** Clears only the memory, when another tab has signed in or out: that tab deletes the stored data. */
export function dropPerson() {
  userDataState.forget()
  inboxState.forget()
  OrvelToastController.forget()
  dropUser()
  AmplitudService.contactId = undefined
}
