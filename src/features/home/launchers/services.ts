/*
 * Holds the table of services that home and its sheet can start, and the one function that starts
 * them. Cards, tiles and sheet buttons look up a service by id, show its icon and name, and pass
 * it to startService with their place. That opens the service and reports the press to up to two
 * analytics services, depending on which names the entry has. Texts that depend on the user or the
 * settings are functions, evaluated when they are needed.
 */
import {openOver, openRoute} from '@/design/navigation'
import {firebaseGenericTag} from '@/platform/analytics'
import {userDataState} from '@/session/appState'
import {appRemoteSettings, type LauncherButton} from '@/session/remoteSettings'
import {withThousandsDots} from '@/values/thousands'
import {openBillPayment} from '@/features/bills'
import {loadParkingHome} from '@/features/parking'
import {openRemittancesModule} from '@/features/remittances'
import {enterStore} from '@/features/store'
import {openWallet} from '@/features/wallet'
import {
  logDrawerSelection,
  logEvClick,
  logLauncherClick,
  logLauncherSelection,
  logSheetButtonClick,
} from './launcherEvents'

/** Where a service can be started: a large card or a small tile on home, or the sheet with all services. */
type Place = 'card' | 'tile' | 'sheet'

/**
 * An entry without line can't be a card on home. Leaving out click or selection means that the
 * event concerned isn't sent.
 */
export type Service = {
  icon: string
  name: string | ((place: Place) => string)
  open: (place: Place) => unknown
  /** The second line of the card. */
  line?: () => string
  /** Name of the click in analytics, after "gen_boton_launcher_" or "gen_modalBoton_launcher_". */
  click?: string
  /** Name for the second analytics service, by place. */
  selection?: Partial<Record<Place, string>>
  /** The sheet with all services stays open below the service. */
  keepsSheet?: boolean
}

/**
 * Reads the current user on each call; a value kept from loading would go stale when the user data
 * is replaced.
 */
const user = () => userDataState.current

/**
 * Shared by two ids. The second has a fixed line and no selection, so it sends only the click
 * event.
 */
const catalogue = {
  icon: 'icon_catalogo_brio.svg',
  name: 'Catálogo Brio',
  click: 'catalogoBrio',
  open: () => openRoute('/catalog'),
}

/** All services of home and its sheet, by the ids of the remote configuration. */
export const services: Partial<Record<string, Service>> = {
  orvelPay_acceso: {
    icon: 'icon_orvel_pay.svg',
    name: 'Orvel Pay',
    // Any state other than 'open' invites to activate, including a wallet without a PIN.
    line: () => (user().usuario.estadoBilletera === 'open' ? 'Revisa tu saldo' : '¡Activa tu cuenta!'),
    click: 'orvelPay',
    selection: {card: 'Orvel Pay', sheet: 'Orvel Pay'},
    // The arrow drops the place, which would otherwise reach openWallet as an argument.
    open: () => openWallet(),
  },
  tindra_acceso: {
    icon: 'icon_tindra.svg',
    // A tile has no second line, so its name carries the invitation that a card shows below the
    // name.
    name: place => (place === 'tile' ? 'Compra aquí' : 'Tindra'),
    line: () => 'Compra aquí',
    click: 'tindra',
    selection: {tile: 'Tindra', sheet: 'Tindra'},
    open: () => enterStore('LAUNCHER'),
  },
  cuponesBrio_acceso: {
    icon: 'icon_cupones_brio.svg',
    name: 'Cupones Brio',
    line: () => couponLine(user().cuponesVigentes),
    click: 'cuponesBrio',
    selection: {card: 'Cupones Brio', sheet: 'Cupones Brio'},
    open: () => openRoute('/coupons'),
  },
  catalogoBrio_acceso: {
    ...catalogue,
    line() {
      const points = user().saldoPuntosOrvel
      // Only an unknown balance gets the general text; 0 is shown as a number, and 1250 reads
      // "Tienes 1.250 pts."
      return points === undefined ? 'Canjea aquí' : `Tienes ${withThousandsDots(points)} pts.`
    },
    selection: {tile: 'Catálogo Brio', sheet: 'Catalogo Brio'},
  },
  catalogoBrio2_acceso: {...catalogue, line: () => 'Canjea aquí'},
  misionesBrio_acceso: {
    icon: 'icon_misiones.svg',
    name: 'Misiones Brio',
    click: 'misionesBrio',
    selection: {tile: 'Misiones Brio', sheet: 'Misiones Brio'},
    open: () => openRoute('/missions'),
  },
  invitaGana_acceso: {
    icon: 'icon_invita_y_gana.svg',
    name: 'Invita y gana',
    click: 'referidos',
    selection: {sheet: 'Invita Y Gana'},
    open: () => openRoute('/share_and_win'),
  },
  pagoServicios_acceso: {
    icon: 'pago-cuentas-icon.svg',
    name: 'Pagar cuentas',
    click: 'pagoCuentas',
    selection: {tile: 'Pagar cuentas', sheet: 'Pagar Cuentas'},
    open: () => openBillPayment(),
  },
  nimboTracking_acceso: {
    icon: 'icon_nimbo_express.svg',
    // Home and sheet have separate configurations, so the label may differ between them.
    name: place => courierLabel(place === 'sheet' ? 'modalLauncherButtons' : 'launcherButtons'),
    click: 'nimboExpress',
    selection: {tile: 'Nimbo Express', sheet: 'Envíos Nimbo'},
    open: () => openRoute('/nimbo'),
  },
  parking_acceso: {
    icon: 'icon_parking_bar_open.svg',
    name: 'Parking digital',
    click: 'parkingDigital',
    selection: {tile: 'Parking digital', sheet: 'Parking'},
    open: () => loadParkingHome(),
  },
  zez_acceso: {
    icon: 'icon_zez.svg',
    name: 'Carga zez!',
    click: 'zez',
    selection: {tile: 'Carga zez!', sheet: 'Carga Zez'},
    open: () => {
      firebaseGenericTag('Home_Zez')
      openRoute('/zez')
    },
  },
  orvelAmbrel_acceso: {
    icon: 'icon_ambrel.svg',
    name: 'Orvel Ambrel',
    selection: {sheet: 'Ambrel'},
    keepsSheet: true,
    // This entry has no click, so startService sends no click event; this one is sent instead,
    // from whatever place.
    open: () => {
      logEvClick()
      openRoute('/ambrel')
    },
  },
  huellaCarbono_acceso: {
    icon: 'icon_huella_de_carbono.svg',
    // A function, because the label may arrive from the remote configuration after this module has
    // loaded.
    name: () => appRemoteSettings.carbonLabel,
    click: 'huellaCarbono',
    selection: {sheet: 'Huella De Carbono'},
    open: () => openRoute('/huella-de-carbono'),
  },
  remesas_acceso: {
    icon: 'remesas-icon.svg',
    name: 'Transferir al extranjero',
    selection: {tile: 'Transferencia al extranjero', sheet: 'Transferencias Al Extranjero'},
    keepsSheet: true,
    open: () => openRemittancesModule(),
  },
  energiaSolar_acceso: {
    icon: 'solar-energy-icon.svg',
    name: 'Energía Solar',
    selection: {sheet: 'Energía Solar'},
    keepsSheet: true,
    open: place => {
      openRoute('/energia-solar')
      // The selection above names only the sheet, so a start from a tile is logged here; logging
      // the sheet here too would count it twice.
      if (place === 'tile') logDrawerSelection('Energía Solar')
    },
  },
}

export const nameOf = ({name}: Service, place: Place) => (typeof name === 'string' ? name : name(place))

/**
 * Opening isn't awaited, so the press is logged even while the service is still loading. For
 * Tindra, the sheet sends "gen_modalBoton_launcher_tindra" and a drawer selection, a tile
 * "gen_boton_launcher_tindra" and a launcher selection. A card sends only the click, as the entry
 * has no selection for cards.
 */
export function startService(service: Service, place: Place): void {
  const {click, selection} = service
  void openOver(() => service.open(place))
  if (click && place === 'sheet') logSheetButtonClick(`gen_modalBoton_launcher_${click}`)
  else if (click) logLauncherClick(`gen_boton_launcher_${click}`)
  const selected = selection?.[place]
  if (selected) (place === 'sheet' ? logDrawerSelection : logLauncherSelection)(selected)
}

function couponLine(count: number) {
  // Covers negative counts as well as 0.
  if (count < 1) return '¿Tienes un código?'
  return count === 1 ? '1 disponible' : `${count} disponibles`
}

/** The remote configuration can change the courier's label, as long as it fits. */
function courierLabel(key: 'launcherButtons' | 'modalLauncherButtons') {
  // Only the first button with the id counts: if its name is empty or longer than 24 characters,
  // the default is used, even when a later button has a fitting name.
  const name = findButton(appRemoteSettings[key], 'btn_full', 'nimboTracking_acceso')?.name ?? ''
  return name.length >= 1 && name.length <= 24 ? name : 'Nimbo Express'
}

type Groups = typeof appRemoteSettings.launcherButtons

/** Returns the first button with this id, which decides about badge and label. */
export function findButton(groups: Groups, list: 'btn_two' | 'btn_full', id: string): LauncherButton | undefined {
  // Groups are joined in their order before the search, so a button in an earlier group wins over
  // one in a later group.
  return groups.flatMap(group => group[list]).find(({id_btn}) => id_btn === id)
}
