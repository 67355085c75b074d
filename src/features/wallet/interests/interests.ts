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

/** Beyond the limit nothing more can be chosen. */
export function toggleInterest(id: string, limit: number): void {
  const {ids} = chosen()
  if (ids.includes(id) || ids.length < limit) runInAction(() => (chosen().ids = toggled(ids, id)))
}

/** Two ways to ask the same, chosen from afar; any other word asks nothing. */
const asksForInterests = () => ['chip_opciones', 'card_categorias'].includes(orvelPayRemoteSettings.preferencesScreen)

/** For who has just opened a wallet: asks what they like as soon as its home is there. */
export function askForInterestsAtHome(): void {
  const pending = PendingWalletAction()
  if (!asksForInterests() || !pending.isEmpty) return
  pending.hold(async () => {
    await pause(800)
    // Who has gone on by then came for something else.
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
