import {makeAutoObservable, runInAction} from 'mobx'
import {openRoute, replaceRoute} from '../../../../design/navigation'
import {poll, type Poll} from '../../../../network/poll'
import {AmplitudService} from '../../../../platform/analytics'
import {perUser} from '../../../../session/perUser'
import {requestPinFromUser} from '../../../pin'
import {wallet} from '../../WalletStore'
import {logCardView, logNamedControl} from '../cardEvents'
import {defaultDigitalIntroduction, type DigitalCardIntroduction} from '../cardRecords'
import {createDigitalCard, fetchCard, fetchDigitalIntroduction, type CardIds} from '../cardsApi'
import {findNewCard} from '../ownCards'

/** The way of a new digital card from the request to its first use. */
class CardActivation {
  /** "lost" tells that the card exists, but nobody knows how far it is. */
  status: 'preparing' | 'refused' | 'lost' | 'ready' = 'preparing'
  takesLonger = false
  card: CardIds = {cuentaId: '', tarjetaId: ''}
  /** Greets the owner. */
  introduction: DigitalCardIntroduction = defaultDigitalIntroduction
  private following: Poll | undefined

  constructor() {
    makeAutoObservable<this, 'following'>(this, {following: false}, {autoBind: true})
  }

  /** The person has accepted the terms and wants the card; after a refusal they are on the page already. */
  async create({isRetry = false} = {}): Promise<void> {
    const {pinStatus} = await requestPinFromUser()
    const {home, personalAccount} = wallet()
    if (pinStatus !== 'valid' || !home || !personalAccount) return
    this.start()
    if (!isRetry) {
      logCardView('activation')
      logActivateDigitalCardClick()
      replaceRoute('/orvelpay/tarjetas/digital/activacion')
    }
    const {cuentaId} = personalAccount
    const {version} = home.configuracion.terminosCondicionesTarjetaDigital
    const {code, isAnswered, tarjetaId} = await createDigitalCard(cuentaId, version)
    if (tarjetaId) return this.ask({cuentaId, tarjetaId})
    logResult(code, `${isAnswered ? '' : '[API-ERROR] '}Error al crear tarjeta`)
    const card = isAnswered ? undefined : await findNewCard('D')
    if (card) return this.ask(card)
    runInAction(() => (this.status = 'refused'))
  }

  /** A card that was issued earlier. */
  follow(card: CardIds) {
    openRoute('/orvelpay/tarjetas/digital/activacion')
    this.start()
    this.ask(card)
  }

  /** The page is open already. */
  followAgain() {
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
    if (answer.kind === 'notYet') return 'again'
    if (answer.kind === 'ready') {
      await this.welcome(answer.message)
    } else {
      if (answer.kind === 'refused') logResult(answer.code, '[POLLING-ERROR] Error en activar la tarjeta.')
      if (answer.kind === 'unanswered') logResult(answer.code, '[API-ERROR] Error en _pollingGetCardInformation')
      runInAction(() => (this.status = 'lost'))
    }
    return 'done'
  }

  private async welcome(message?: string) {
    const introduction = await fetchDigitalIntroduction(this.card.cuentaId)
    if (introduction) {
      runInAction(() => (this.introduction = introduction))
      void wallet().refresh()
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

const logResult = (status_code: string, respuesta_asignacion: string) =>
  void AmplitudService.logEvent('resultadoAsignacionTarjetaDigital', {status_code, respuesta_asignacion})
