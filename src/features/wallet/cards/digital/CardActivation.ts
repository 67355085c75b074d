import {makeAutoObservable, runInAction} from 'mobx'
import {openRoute, replaceRoute} from '@/design/navigation'
import {codeOf} from '@/network/operation'
import {poll, type Poll} from '@/network/poll'
import {AmplitudService} from '@/platform/analytics'
import {perUser} from '@/session/perUser'
import {requestPinFromUser} from '@/features/pin'
import type {WalletHomeInfo} from '../../walletData'
import {wallet} from '../../WalletStore'
import {logCardView, logNamedControl} from '../cardEvents'
import {defaultDigitalIntroduction, type DigitalCardIntroduction} from '../cardRecords'
import {createDigitalCard, fetchCard, fetchDigitalIntroduction, maxTextSeconds, type CardIds} from '../cardsApi'
import {findNewCard} from '../ownCards'

/** Creates a digital card and waits until it can be used. */
class CardActivation {
  /** "lost": it is unknown whether the card exists or can be used. */
  status: 'preparing' | 'refused' | 'lost' | 'ready' = 'preparing'
  takesLonger = false
  card: CardIds = {cuentaId: '', tarjetaId: ''}
  /** Texts for the page of the finished card. */
  introduction: DigitalCardIntroduction = defaultDigitalIntroduction
  private following: Poll | undefined
  /** The wallet's data before the first request for the card. */
  private before: WalletHomeInfo | undefined

  constructor() {
    makeAutoObservable<this, 'following' | 'before'>(this, {following: false, before: false}, {autoBind: true})
  }

  /** Requests the card after the user has accepted its terms. With `isRetry` the page is open already. */
  async create({isRetry = false} = {}): Promise<void> {
    const {pinStatus} = await requestPinFromUser()
    const {home, personalAccount} = wallet()
    if (pinStatus !== 'valid' || !home || !personalAccount) return
    this.start()
    this.card = {cuentaId: '', tarjetaId: ''}
    if (!isRetry) {
      this.before = home
      logCardView('activation')
      logActivateDigitalCardClick()
      replaceRoute('/orvelpay/tarjetas/digital/activacion')
    }
    // An earlier request without a response may have created the card.
    const card = isRetry && (await findNewCard('D', this.before))
    if (card) return this.ask(card)
    const {cuentaId} = personalAccount
    // The search for that card has loaded the wallet's data again.
    const version = wallet().home?.configuracion.terminosCondicionesTarjetaDigital.version
    // The user can't accept terms of an unknown version.
    if (version === undefined) return runInAction(() => void (this.status = 'refused'))
    const answer = await createDigitalCard(cuentaId, version)
    if (answer.kind === 'answer') return this.ask({cuentaId, tarjetaId: answer.data})
    const isLost = answer.kind === 'lost'
    logResult(codeOf(answer), `${isLost ? '[API-ERROR] ' : ''}Error al crear tarjeta`)
    runInAction(() => (this.status = isLost ? 'lost' : 'refused'))
  }

  /** Waits for a card that was requested earlier. */
  follow(card: CardIds) {
    openRoute('/orvelpay/tarjetas/digital/activacion')
    this.start()
    this.ask(card)
  }

  async retry(): Promise<void> {
    if (!this.card.tarjetaId) return this.create({isRetry: true})
    this.start()
    this.ask(this.card)
  }

  private start() {
    this.following?.stop()
    this.status = 'preparing'
    this.takesLonger = false
  }

  private ask({cuentaId, tarjetaId}: CardIds) {
    this.card = {cuentaId, tarjetaId}
    this.following = poll(this.look, {every: 2000, times: 30, onLimit: this.giveUp})
  }

  private async look() {
    const answer = await fetchCard(this.card)
    if (answer.kind === 'answer') {
      if (!answer.data.card) return 'again'
      await this.welcome(answer.data.message)
      return 'done'
    }
    const reason = answer.kind === 'refused' ? '[POLLING-ERROR] Error en activar la tarjeta.' : silence
    logResult(codeOf(answer), reason)
    runInAction(() => (this.status = 'lost'))
    return 'done'
  }

  private async welcome(message?: string) {
    const introduction = await fetchDigitalIntroduction(this.card.cuentaId, {timeout: maxTextSeconds})
    if (introduction) {
      runInAction(() => (this.introduction = introduction))
      void wallet().refreshQuietly()
    }
    logResult('200', message || 'Tarjeta activada correctamente')
    runInAction(() => (this.status = 'ready'))
  }

  private giveUp() {
    logResult('', '[TIMEOUT] Error en activar la tarjeta.')
    this.takesLonger = true
  }

  dispose() {
    this.following?.stop()
  }
}

export const cardActivation = perUser(() => new CardActivation())

export const logActivateDigitalCardClick = () => logNamedControl('oPayTarDigCre_boton_activarTarjetaDigital')

const silence = '[API-ERROR] Error en _pollingGetCardInformation'

const logResult = (status_code: string, respuesta_asignacion: string) =>
  AmplitudService.logEvent('resultadoAsignacionTarjetaDigital', {status_code, respuesta_asignacion})
