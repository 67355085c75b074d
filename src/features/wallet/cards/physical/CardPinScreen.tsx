/*
 * Lets the user choose a PIN for the physical card, sends it and shows the outcome. The local
 * `step` drives the page: from the introduction through saving to a failure or to one of three
 * endings, for a changed PIN, a new wallet or a newly assigned card. `choose` and `retry` both end
 * in `save`, which alone talks to the server. A failure carries the PIN along, so that a retry
 * doesn't ask for it again.
 */
import {useEffect, useState} from 'react'
import {closeRoute} from '@/design/navigation'
import {OrvelButton} from '@/design/OrvelButton'
import {OrvelButtonStyle} from '@/design/OrvelButtonStyle'
import {useContentName} from '@/design/pageContent'
import {PicturePage} from '@/design/PicturePage'
import {useBusyGuard} from '@/design/useBusyGuard'
import {afterUnknown, withResponse, type Unmade} from '@/network/change'
import {FBAppEvents} from '@/platform/analytics'
import {useEffectEvent} from '@/platform/useEffectEvent'
import {userDataState} from '@/session/appState'
import {greeting} from '@/values/words'
import {createCardPin, requestPinIfExpired} from '@/features/pin'
import {openFirstHome} from '../../openFirstHome'
import {returnToWalletHome, wallet} from '../../WalletStore'
import {logCardButton, logCardView} from '../cardEvents'
import {CardReadyPage} from '../CardReadyPage'
import {defaultPhysicalIntroduction, type PhysicalCardIntroduction} from '../cardRecords'
import {fetchPhysicalIntroduction, maxTextSeconds, sendCardPin} from '../cardsApi'
import {openCardLink, openCardPage} from '../entries'
import {logResult} from './CardAssignment'
import {CardWaitPage} from './CardWaitPage'

export type CardPinParams = {
  tarjetaId: string
  /** "first": the card has just been assigned; "setUp": it was assigned earlier. */
  purpose: 'first' | 'setUp' | 'change'
  /** The wallet was opened for this card. */
  isNewAccount?: boolean
}

/** Keeps the PIN for another attempt, only as long as the page is open. */
type Failure = {kind: 'failed'; cardPin: string; answer: Unmade}
/**
 * `introduction` is missing when its texts could not be fetched; the page then uses the default
 * ones.
 */
type Step =
  | {kind: 'intro' | 'saving' | 'changed' | 'opened'}
  | Failure
  | {kind: 'assigned'; introduction?: PhysicalCardIntroduction}

/** Sets or changes the PIN of the physical card. */
export function CardPinScreen({route: {params}}: {route: {params: CardPinParams}}) {
  // "first" and "setUp" differ in one thing: with "first" the choice of the PIN opens by itself.
  // Texts, events and endings depend on whether the purpose is "change".
  const {tarjetaId, purpose, isNewAccount = false} = params
  const isChange = purpose === 'change'
  const [step, setStep] = useState<Step>({kind: 'intro'})
  useContentName(step.kind)

  // Not guarded against double taps itself; its callers `choose` and `retry` are wrapped for that.
  // `isUnknown` tells that an earlier attempt with this PIN may have gone through.
  const save = async (cardPin: string, isUnknown = false) => {
    // Without a valid session PIN the step stays as it was, so the introduction or the failure
    // remains and the user can try again.
    if ((await requestPinIfExpired()).pinStatus !== 'valid') return
    logCardView('savingPin')
    setStep({kind: 'saving'})
    const response = await sendCardPin(tarjetaId, cardPin)
    // After a lost attempt the card may already have this PIN, so the answer to the repeated
    // request has to be read in that light.
    const answer = isUnknown ? afterUnknown(response) : response
    if (answer.kind !== 'answer') {
      logCardView('pinFailed')
      return setStep({kind: 'failed', cardPin, answer})
    }
    // Not awaited: the PIN is saved, and the outcome needn't wait for fresh wallet data.
    void wallet().refreshQuietly()
    if (isChange) {
      logCardView('pinChanged')
      return setStep({kind: 'changed'})
    }
    FBAppEvents.tagEvent('oPayTarFisAsi_tarjetaAsignada')
    logCardView('assigned')
    logResult({success: true, userMsg: 'Tarjeta física asignada correctamente'})
    // A new wallet has its own ending, so the introduction of the card isn't fetched for it.
    if (isNewAccount) return setStep({kind: 'opened'})
    const {cuentaId = ''} = wallet().personalAccount ?? {}
    // The waiting page stays up during this request, which is why it has a time limit. The PIN is
    // already saved by then, so missing texts don't turn the result into a failure.
    const introduction = await fetchPhysicalIntroduction(cuentaId, {timeout: maxTextSeconds})
    return setStep({kind: 'assigned', introduction})
  }
  const choose = useBusyGuard(async () => {
    if (isChange) logCardButton('oPayTarFisCla_boton_continuar')
    const cardPin = await createCardPin({isChange})
    // Leaving the choice without a PIN changes nothing, and the introduction is still there to
    // start again.
    if (cardPin) await save(cardPin)
  })
  const retry = useBusyGuard(({cardPin, answer}: Failure) => {
    logCardButton('oPayTarFisAsi_boton_reintentar_servicioCreacionClave')
    // Only a lost answer leaves the outcome open; after any other failure the repeat counts as a
    // fresh attempt.
    return save(cardPin, answer.kind === 'lost')
  })
  const openCard = useBusyGuard(() => {
    const cuentaId = wallet().personalAccount?.cuentaId ?? ''
    if (!isChange) logCardButton('oPayTarFisAsi_boton_irATarjetaFisicaTarjetaAsignada')
    // Tips are meant for a card that has just got its first PIN, not for one whose PIN was
    // changed.
    return openCardPage('F', {tarjetaId, cuentaId}, {replaces: true, showsTips: !isChange})
  })
  // Right after a card was assigned, the choice of the PIN opens without an introduction.
  const startAtOnce = useEffectEvent(() => purpose === 'first' && choose())
  // Runs once, when the page opens. `void` keeps the result from React, which would take a
  // returned value for a cleanup function.
  useEffect(() => void startAtOnce(), [])

  switch (step.kind) {
    case 'intro':
      return <PinIntro isChange={isChange} onContinue={choose} />
    case 'saving':
      return <CardWaitPage />
    case 'failed':
      return <PinError answer={step.answer} onRetry={() => retry(step)} />
    case 'changed':
      return <PinChanged onContinue={openCard} />
    case 'opened':
      return <WalletActivated />
    case 'assigned':
      return (
        <CardReadyPage
          introduction={step.introduction ?? defaultPhysicalIntroduction}
          instead="physical_card_onboarding.svg"
          onDiscounts={() => openCardLink(wallet().personalAccount?.banners.urlDescuento ?? '', 'Descuentos')}
          onContinue={openCard}
        />
      )
  }
}

function PinIntro({isChange, onContinue}: {isChange: boolean; onContinue: () => unknown}) {
  // A change is left by closing this page alone, while a first PIN is left for the wallet's home.
  const close = isChange ? closeRoute : returnToWalletHome
  return (
    <PicturePage
      picture="physical_card_password_onboarding.svg"
      title={isChange ? 'Cambia la clave de tu tarjeta física' : 'Crea una clave para tu tarjeta física 🔒'}
      text="Autoriza pagos presenciales de forma segura"
      hasCross
      onBack={close}
      bottom={<OrvelButton label={isChange ? 'Continuar' : 'Comenzar'} wide onPressed={onContinue} />}
    />
  )
}

/**
 * A lost answer must not be shown as a failure, since the PIN may be in use already. Retrying
 * sends the same PIN, so the card ends up with the chosen one either way. Other failures show the
 * message of the answer, or a general text if it is empty.
 */
const PinError = ({answer, onRetry}: {answer: Unmade; onRetry: () => unknown}) => (
  <PicturePage
    {...(answer.kind === 'lost'
      ? {
          picture: 'time_quarter.svg',
          title: 'No pudimos saber si tu clave quedó guardada',
          text: withResponse('Toca “Reintentar” para que valga la que acabas de elegir.', answer.message),
        }
      : {
          picture: 'state_rejected_transaction.svg',
          title: 'No fue posible crear tu clave de tarjeta física',
          text: answer.message || 'Vuelve a intentarlo nuevamente.',
        })}
    onBack={returnToWalletHome}
    bottom={
      <>
        <OrvelButton label="Ir a Orvel Pay" wide style={OrvelButtonStyle.outlined} onPressed={returnToWalletHome} />
        <OrvelButton label="Reintentar" wide onPressed={onRetry} />
      </>
    }
  />
)

const PinChanged = ({onContinue}: {onContinue: () => unknown}) => (
  <PicturePage
    picture="state_success.svg"
    title="¡Listo! tu clave fue actualizada con éxito 🙌"
    text="Recuérdala y úsala para realizar compras en comercios presenciales."
    onBack={returnToWalletHome}
    bottom={<OrvelButton label="Continuar" wide onPressed={onContinue} />}
  />
)

/**
 * The ending for a wallet opened for this card. Its button leads to `openFirstHome`, while going
 * back takes the usual way to the wallet's home.
 */
const WalletActivated = () => (
  <PicturePage
    picture="exito_creacion_cuenta_TF.svg"
    title={`${greeting(userDataState.current.usuario.nombre, 'Listo')}\nActivaste tu cuenta`}
    text="Comencemos con los primeros pasos para utilizar tu cuenta"
    onBack={returnToWalletHome}
    bottom={<OrvelButton label="Ir a Orvel Pay" wide onPressed={openFirstHome} />}
  />
)
