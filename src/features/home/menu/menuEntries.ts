/*
 * Builds the entries of the side menu and holds what happens when they are tapped. Entries that
 * depend on the user, the inbox or the remote settings are functions, so `menuEntries()` reads the
 * current state on each call; the fixed ones are constants. Calling it while an observer renders
 * also lets MobX track those reads. Most handlers combine a change of route with analytics calls,
 * and the tile only runs `open` without knowing where it leads.
 */
import {closeRoute, openRoute, replaceRoute} from '@/design/navigation'
import {kitBlue, kitErrorRed} from '@/design/palette'
import {FirebaseTagEvents} from '@/platform/analytics'
import {userDataState} from '@/session/appState'
import {inboxState} from '@/session/inbox/inbox'
import {appRemoteSettings} from '@/session/remoteSettings'
import type {LoyaltyMembership} from '@/session/userData'
import {openDeviceAdministrator} from '@/features/account'
import {openWalletConfiguration} from '@/features/wallet'
import {logLoyaltyOnly, logSideMenuSelection, logWithDevice, logWithLoyalty} from '../homeEvents'
import {openSubscription} from '@/features/ev'
import type {SideMenuEntry} from './SideMenuEntryTile'

const logView = (id: number, tag: string, title: string) => FirebaseTagEvents.logScreenView(id, tag, title)
/**
 * One object shared by several entries, so it must not be changed in place.
 */
const isNew = {text: 'Nuevo', color: kitBlue}

/**
 * Used by the link under the user's name in `SideMenu`, not by an entry of the list. The profile
 * takes the place of the menu.
 */
export function openProfile() {
  logLoyaltyOnly('mas_perfil_validarcorreo')
  logWithLoyalty('mas_perfil')
  logView(96, '/per_resumen', 'Perfil - Resumen')
  replaceRoute('/profile')
  logSideMenuSelection('Ver perfil')
}

// From a page that opens on top of the menu, back leads to the menu. Entries that close or replace the menu make back
// lead home.

const notifications = (): SideMenuEntry => ({
  icon: 'notification_icon_menu.svg',
  label: 'Notificaciones',
  badge: inboxState.unread ? {text: String(inboxState.unread), color: kitErrorRed} : undefined,
  // The menu has to close before the page opens. In the opposite order, `closeRoute` would act on
  // the new page.
  open() {
    closeRoute()
    openRoute('/notificaciones')
    logWithDevice('home_centroNotificacion')
    logView(100, '/not_resumen', 'Notificaciones  - Resumen de notificaciones')
    logSideMenuSelection('Notificaciones')
  },
})

const benefits = (): SideMenuEntry => ({
  icon: 'brio_orvel_icon.svg',
  label: 'Programa de beneficios',
  detail: programmeText(userDataState.current.fidelidadAsociada),
  open() {
    closeRoute()
    openRoute('/brio')
    logWithLoyalty('mas_programa_beneficios')
    logSideMenuSelection('Programa de Beneficios')
  },
})

/**
 * Codes 1 and 5 show the description that comes with the membership, 4 has a fixed text, and
 * others, such as 2, read "Sin beneficios". A missing code is handled first, because it would
 * otherwise also read "Sin beneficios"; its empty text makes the tile leave out the detail line.
 */
export function programmeText({CodigoTipoFidelidad, DescripcionTipoFidelidad}: LoyaltyMembership): string {
  if (CodigoTipoFidelidad === undefined) return ''
  if (CodigoTipoFidelidad === 4) return 'Socio Conductor'
  return [1, 5].includes(CodigoTipoFidelidad) ? DescripcionTipoFidelidad : 'Sin beneficios'
}

const devices: SideMenuEntry = {
  icon: 'devices_center.svg',
  label: 'Administrador de dispositivos',
  // The menu is neither closed nor replaced here. `void` marks that the result is not awaited, so
  // the selection is logged without waiting for the administrator.
  open() {
    void openDeviceAdministrator()
    logSideMenuSelection('Administrador de dispositivos')
  },
}

const help: SideMenuEntry = {
  icon: 'help_desk_icon.svg',
  label: 'Ayuda',
  open() {
    closeRoute()
    openRoute('/ayuda')
    logWithLoyalty('mas_ayuda')
    logView(101, '/ayu_resumen', 'Ayuda  - Resumen')
    logSideMenuSelection('Ayuda')
  },
}

const cards: SideMenuEntry = {
  icon: 'payment_icon.svg',
  label: 'Tarjetas',
  open() {
    replaceRoute('/tarjetas')
    logWithLoyalty('mas_metodo_pago')
    logView(95, '/tar_resumen', 'Tarjetas - Resumen')
    logSideMenuSelection('Tarjetas')
  },
}

const referrals: SideMenuEntry = {
  icon: 'menu_invita_y_gana.svg',
  label: 'Invita y gana',
  open() {
    replaceRoute('/share_and_win')
    logSideMenuSelection('Invita y Gana')
  },
}

const walletSettings: SideMenuEntry = {
  icon: 'pay_security_icon.svg',
  label: 'Configuración Orvel Pay',
  badge: isNew,
  // Like the device entry, this starts the opening and logs the selection without waiting for it.
  open() {
    void openWalletConfiguration()
    logSideMenuSelection('Configuracion Orvel Pay')
  },
}

const evPlan: SideMenuEntry = {
  icon: 'menu_ambrel.svg',
  label: 'Suscripción Orvel Ambrel',
  badge: isNew,
  open: openSubscription,
}

/**
 * The badge appears while at least one item is left in `termsToShow`. With an empty list it is
 * `undefined`, and the tile draws none.
 */
const terms = (): SideMenuEntry => ({
  icon: 'terms_conditions_icon.svg',
  label: 'Términos y  condiciones',
  badge: userDataState.termsToShow.length ? isNew : undefined,
  open() {
    logView(103, '/tyc_resumen', 'Terminos y condiciones - Resumen')
    replaceRoute('/terminos')
    logSideMenuSelection('Términos y condiciones')
  },
})

/**
 * The label comes from the remote settings, so this entry has to be built on each call to show a
 * changed text.
 */
const carbon = (): SideMenuEntry => ({
  icon: 'menu_huella_de_carbono.svg',
  label: appRemoteSettings.carbonLabel,
  open() {
    replaceRoute('/huella-de-carbono')
    logWithLoyalty('mas_huella')
    logSideMenuSelection('Huella de Carbono')
  },
})

/**
 * The order of the array is the order on screen. Wallet settings need the exact state "open": a
 * wallet in state "withoutPin" is left out. Spreading an empty array adds nothing, whereas a plain
 * `hasWallet && walletSettings` would leave `false` in the list and break the tiles.
 */
export function menuEntries(): SideMenuEntry[] {
  const hasWallet = userDataState.current.usuario.estadoBilletera === 'open'
  return [
    notifications(),
    benefits(),
    devices,
    help,
    cards,
    referrals,
    ...(hasWallet ? [walletSettings] : []),
    ...(appRemoteSettings.evSubscriptionEntry ? [evPlan] : []),
    terms(),
    carbon(),
  ]
}
