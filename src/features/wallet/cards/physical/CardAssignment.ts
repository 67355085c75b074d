import {makeAutoObservable, runInAction} from 'mobx'
import {currentPageName, openRoute, openRoutes, replaceRoute, replaceScreen} from '@/design/navigation'
import {isSignedOutOrCancelled, tellUnknown} from '@/network/change'
import {poll, type Poll} from '@/network/poll'
import {AmplitudService} from '@/platform/analytics'
import {perUser} from '@/session/perUser'
import {wallet} from '../../WalletStore'
import {logCardView, logNamedControl} from '../cardEvents'
import {assignPhysicalCard, fetchCard, type CardIds} from '../cardsApi'
import {findNewCard} from '../ownCards'

type Step =
  | {kind: 'terms'}
  /** The issuer prepares the card. After some time the user can leave. */
  | {kind: 'waiting'; canLeave: boolean}
  | {kind: 'refused'; errorCode: number; /** In the issuer's words. */ reason: string}

/** Links a physical card to the account, from its QR code to the choice of its PIN. */
export class CardAssignment {
  step: Step = {kind: 'terms'}
  /** The wallet was opened for this card, and the user has not seen its home yet. */
  isNewAccount = false
  private code = ''
  private following: Poll | undefined

  constructor() {
    makeAutoObservable<this, 'code' | 'following'>(this, {code: false, following: false}, {autoBind: true})
  }

  begin(code: string, isNewAccount = false) {
    this.following?.stop()
    this.code = code
    this.isNewAccount = isNewAccount
    this.step = {kind: 'terms'}
  }

  async assign(): Promise<void> {
    AmplitudService.logEvent('aceptaTerminosCondiciones', {producto: 'Tarjeta física'})
    const {home, personalAccount} = wallet()
    const version = home?.configuracion.terminosCondiciones.version
    if (!personalAccount || version === undefined) return this.refuse({errorCode: 0, reason: '', statusCode: ''})
    const {cuentaId} = personalAccount
    const answer = await assignPhysicalCard(cuentaId, this.code, version)
    if (answer.kind === 'answer') {
      if ('errorCode' in answer.data) return this.refuse({...answer.data, statusCode: '200'})
      return this.prepare({cuentaId, tarjetaId: answer.data.tarjetaId})
    }
    if (answer.kind === 'refused') {
      if (isSignedOutOrCancelled(answer)) return
      return this.refuse({errorCode: 0, reason: answer.message, statusCode: answer.code})
    }
    // The terms stay open: linking the same card again is safe.
    await tellUnknown(answer, {
      whether: 'tu tarjeta quedó asociada a tu cuenta',
      next: 'Toca de nuevo el botón para comprobarlo.',
    })
  }

  private prepare(card: CardIds) {
    logCardView('assigning')
    logNamedControl('oPayTarFisAsi_boton_comenzar')
    this.follow(card, false)
  }

  private refuse({errorCode, reason, statusCode}: {errorCode: number; reason: string; statusCode: string}) {
    const views = {2: 'assignmentSecond', 3: 'assignmentActive'} as const
    logCardView(views[errorCode as 2 | 3] ?? 'assignmentFailed')
    logResult({errorCode, errorMsg: reason, statusCode})
    runInAction(() => (this.step = {kind: 'refused', errorCode, reason}))
  }

  /** Shows the progress of a card that was linked earlier. */
  resume(card: CardIds) {
    this.isNewAccount = false
    const open = currentPageName() === '/orvelpay/tarjetas' ? replaceRoute : openRoute
    open('/orvelpay/tarjetas/activar')
    this.follow(card, true)
  }

  private follow(card: CardIds, canLeave: boolean) {
    this.following?.stop()
    this.step = {kind: 'waiting', canLeave}
    let asked = 0
    const ask = async () => {
      if (++asked > 20) this.letLeave()
      // The response that assigned the card may have left out its id.
      const own = card.tarjetaId ? card : await findNewCard('F')
      if (!own) return 'again'
      const answer = await fetchCard(own)
      const isReady = answer.kind === 'answer' && !!answer.data.card
      if (isReady) this.choosePin(own)
      if (!isReady && !(answer.kind === 'refused' && answer.isCancelled)) return 'again'
      this.letLeave()
      return 'done'
    }
    // One request per second at most: the issuer is not faster.
    this.following = poll(ask, {every: 1000, isSteady: true, times: 31, onLimit: this.letLeave})
  }

  private letLeave() {
    if (this.step.kind === 'waiting') this.step = {kind: 'waiting', canLeave: true}
  }

  /**
   * Opens the choice of the PIN in place of the waiting page, over the list of cards or over the wallet's home. If the
   * user is on another page, it waits below until they are back.
   */
  private choosePin({tarjetaId}: CardIds) {
    void wallet().refreshQuietly()
    const top = openRoutes().at(-1)
    const waiting = openRoutes().findLast(({name}) => name === '/orvelpay/tarjetas/activar')
    if (waiting) {
      const purpose = waiting === top ? 'first' : 'setUp'
      replaceScreen(waiting.key, '/orvelpay/tarjetas/clave', {tarjetaId, purpose, isNewAccount: this.isNewAccount})
    } else if (top?.name === '/orvelpay/tarjetas' || top?.name === '/orvelpay') {
      openRoute('/orvelpay/tarjetas/clave', {tarjetaId, purpose: 'first'})
    }
  }

  dispose() {
    this.following?.stop()
  }
}

export const cardAssignment = perUser(() => new CardAssignment())

export const logResult = (respuesta_asignacion: object) =>
  AmplitudService.logEvent('resultadoAsignacionTarjetaFisica', {respuesta_asignacion})
