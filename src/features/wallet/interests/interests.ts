import {observable, runInAction} from 'mobx'
import {closeRoute, openRoute} from '@/design/navigation'
import {AmplitudService} from '@/platform/analytics'
import {PendingWalletAction} from '@/session/links'
import {perUser} from '@/session/perUser'
import {orvelPayRemoteSettings} from '@/session/remoteSettings'
import {pause} from '@/values/pause'
import {toggled} from '@/values/toggled'
import {isAtHome} from '../home/isAtHome'
import {logButton} from '../walletEvents'
import {returnToWalletHome} from '../WalletStore'

const chosen = perUser(() => observable({ids: [] as string[]}))

export const selectedInterests = () => chosen().ids

/** Adds or removes an interest, up to the limit. */
export function toggleInterest(id: string, limit: number): void {
  const {ids} = chosen()
  if (ids.includes(id) || ids.length < limit) runInAction(() => (chosen().ids = toggled(ids, id)))
}

/** The remote configuration chooses one of two designs. Any other value hides the page. */
const asksForInterests = () => ['chip_opciones', 'card_categorias'].includes(orvelPayRemoteSettings.preferencesScreen)

/** Asks the owner of a new wallet for their interests once its home is open. */
export function askForInterestsAtHome(): void {
  const pending = PendingWalletAction()
  if (!asksForInterests() || !pending.isEmpty) return
  pending.hold(async () => {
    await pause(800)
    // The user may have gone on to another page.
    if (isAtHome()) openRoute('/orvelpay/intereses')
  })
}

export function saveInterests(): void {
  logButton('oPayPref_boton_guardar', 'oPayPref')
  AmplitudService.identify({preferencias_orvel_pay: [...selectedInterests()]})
  AmplitudService.logEvent('guardarPreferenciasOrvelPay', {nombre_cta: 'Guardar'})
  returnToWalletHome()
}

export function skipInterests(): void {
  AmplitudService.logEvent('saltarPreferenciasOrvelPay')
  closeRoute()
}
