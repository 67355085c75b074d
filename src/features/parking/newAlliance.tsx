/*
 * Asks the user to accept a new partner's terms, with an optional privacy consent, and acts on the
 * answer. showNewAlliance opens the dialog and waits; meanwhile the checkbox writes to a per-user
 * store, which the function reads after the answer. The choice is logged, then an acceptance is
 * sent, and its result decides whether parking is left, the user is told of the uncertainty, or
 * the account is reloaded. The store outlives the dialog, so a declined offer has to be unticked
 * explicitly.
 */
import {makeAutoObservable} from 'mobx'
import {observer} from 'mobx-react-lite'
import {StyleSheet, Text, View} from 'react-native'
import {CheckBox} from '@/design/controls/CheckBox'
import {documentLink} from '@/design/controls/documentLink'
import {InlineLink} from '@/design/controls/InlineLink'
import {DialogCard} from '@/design/overlays/DialogCard'
import {DialogTitle} from '@/design/overlays/dialogParts'
import {brokenImage, NetworkImage} from '@/design/NetworkImage'
import {OrvelButton} from '@/design/OrvelButton'
import {OrvelButtonStyle} from '@/design/OrvelButtonStyle'
import {kitGreyText} from '@/design/palette'
import {ask} from '@/design/questions'
import {bodyTextStyle14} from '@/design/text'
import {useArrivalPause} from '@/design/useArrivalPause'
import {tellUnknown} from '@/network/change'
import {AmplitudService} from '@/platform/analytics'
import {perUser} from '@/session/perUser'
import type {AnyText} from '@/values/records'
import {acceptAlliance} from './parkingChanges'
import {parkingHome} from './ParkingHome'
import {leaveParking} from './start/leaveParking'

type AllianceConsent = {
  version: number
  /** Address of the partner's privacy policy. */
  url: string | undefined
  tipo: string
  partner: string
  checked: boolean
}
type AllianceTerms = {imageUrl: AnyText; partner: string; termsUrl: string | undefined; consent?: AllianceConsent}

/** The optional consent, once the user has changed it: from then on the offer's own value no longer counts. */
class AllianceConsentState {
  /**
   * One slot for all partners: changing the consent of a second partner replaces the first one's.
   */
  given: AllianceConsent | undefined = undefined

  constructor() {
    makeAutoObservable(this, {}, {autoBind: true})
  }

  /**
   * Compares partners so that a choice made for one is not sent or shown for another; undefined
   * means that no choice is held for this partner.
   */
  of({partner}: AllianceTerms) {
    return this.given?.partner === partner ? this.given : undefined
  }

  /**
   * Stores a copy, so the offer passed in by the caller keeps its own checked value.
   */
  tick(consent: AllianceConsent, checked: boolean) {
    this.given = {...consent, checked}
  }
}

const allianceConsent = perUser(() => new AllianceConsentState())

/** Shows the terms of a new partner and sends the user's acceptance. */
export async function showNewAlliance(terms: AllianceTerms, onAccepted?: () => unknown): Promise<void> {
  const accepts = await ask<boolean>(answer => (
    <DialogCard onClose={answer}>
      <NewAllianceTermsDialog terms={terms} onAnswer={answer} />
    </DialogCard>
  )).answered
  // Undefined is neither button: nothing is logged or sent, and a ticked consent stays in the
  // store.
  if (accepts === undefined) return
  const given = allianceConsent().of(terms)
  logAllianceConsent(accepts, given)
  if (accepts) return acceptParkingAlliance(terms.partner, given, onAccepted)
  // Without this the tick would still be there when the same partner's offer is opened again.
  if (given) allianceConsent().tick(given, false)
}

async function acceptParkingAlliance(
  partner: string,
  consent: AllianceConsent | undefined,
  onAccepted?: () => unknown,
) {
  // An unticked consent is passed as undefined, which acceptAlliance turns into an empty body, and
  // not as an empty list.
  const agreed = consent?.checked ? [{version: consent.version, tipo: consent.tipo}] : undefined
  const answer = await acceptAlliance(partner, agreed)
  if (answer.kind === 'refused') return leaveParking()
  // Whether the acceptance was registered is unknown here, so onAccepted is not run.
  if (answer.kind === 'lost') {
    return tellUnknown(answer, {
      whether: 'quedó registrada tu aceptación',
      next: 'Vuelve a entrar: si falta, te la pediremos de nuevo.',
    })
  }
  // Not awaited, so onAccepted can run before the reloaded account arrives.
  void parkingHome().account.load()
  await onAccepted?.()
}

/**
 * given is undefined until the checkbox is used. After two taps on an unticked box it exists with
 * checked false, so aceptacion_pp_nueva_alianza is false but mall still names the document's
 * version and tipo.
 */
function logAllianceConsent(accepted: boolean, given: AllianceConsent | undefined) {
  AmplitudService.logEvent('aceptaTerminosCondicionesUsuarioStock', {
    funnel: 'Parking',
    aceptacion_pp_nueva_alianza: !!given?.checked,
    consentimiento_tyc_usuario_stock: accepted,
    mall: given ? [{version: given.version, tipo: given.tipo}] : [],
  })
}

type NewAllianceTermsDialogProps = {terms: AllianceTerms; onAnswer: (accepts: boolean) => void}

const NewAllianceTermsDialog = observer(function NewAllianceTermsDialog({
  terms,
  onAnswer,
}: NewAllianceTermsDialogProps) {
  // Reading the store inside an observer redraws the checkbox after each tick; the first tap
  // starts from the offer's value, later ones from the stored copy.
  const consent = allianceConsent().of(terms) ?? terms.consent
  const text = bodyTextStyle14(kitGreyText)
  const arrivalPause = useArrivalPause()
  return (
    <View style={styles.content}>
      <NetworkImage
        url={terms.imageUrl}
        placeholder="banner_placeholder.svg"
        failure={brokenImage}
        fit="contain"
        style={styles.image}
      />
      <DialogTitle text={`Nueva alianza con ${terms.partner}`} />
      <Text style={text}>
        Al aceptar, inscribiremos tus vehículos registrados. Para más información, revisa{' '}
        <InlineLink isUnderlined text="nuestros Términos y condiciones" {...documentLink(terms.termsUrl)} />
      </Text>
      {consent && (
        <View style={styles.consent}>
          <CheckBox
            checked={consent.checked}
            label={`Políticas de privacidad de ${terms.partner}`}
            onToggle={() => allianceConsent().tick(consent, !consent.checked)}
          />
          <Text style={[text, styles.consentText]}>
            (Opcional) Autorizo a que utilicen mis datos con fines comerciales y de marketing conforme a las{' '}
            <InlineLink text={`Políticas de privacidad de ${consent.partner}`} {...documentLink(consent.url)} />
          </Text>
        </View>
      )}
      <View {...arrivalPause} style={styles.buttons}>
        <OrvelButton label="En otro momento" style={OrvelButtonStyle.text} wide onPressed={() => onAnswer(false)} />
        <OrvelButton label="Aceptar" wide onPressed={() => onAnswer(true)} />
      </View>
    </View>
  )
})

const styles = StyleSheet.create({
  content: {padding: 24, rowGap: 12},
  image: {width: 64, height: 64, alignSelf: 'center'},
  consent: {flexDirection: 'row', columnGap: 12},
  consentText: {flex: 1},
  buttons: {marginTop: 12, rowGap: 8},
})
