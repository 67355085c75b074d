/*
 * Holds the texts, pictures, steps and analytics names of the partners in one table keyed by
 * `Alliances`. The list, the home section and the detail screen look a partner up here by its kind
 * and contain no partner-specific code. The tabs are functions because they read site addresses
 * from the settings. Each tab is put together from its own steps, some shared step texts, and
 * `toCatalogue` or `toSite`, which supply the label and action of its button.
 */
import type {ReactNode} from 'react'
import {Text} from 'react-native'
import {InlineLink} from '@/design/controls/InlineLink'
import {openRoute} from '@/design/navigation'
import {kitGreyText} from '@/design/palette'
import {mediumTextStyle} from '@/design/text'
import {launchURL} from '@/platform/launchURL'
import {setting} from '@/platform/settings'
import {logBrioButtonClick} from '../brioEvents'
import type {Alliances} from '@/values/enumerations'

/**
 * The place of an entry in `steps` becomes its number on the screen, so a step that mixes text and
 * links must stay one fragment.
 */
type AllianceTab = {label: string; steps: ReactNode[]; buttonLabel: string; buttonAction: () => unknown}

type Alliance = {
  title: string
  /** `teaser` is the small card on the home of Brio, and `card` the large one in the list. */
  teaser: {picture: string; description: string; tag: string; click?: string}
  card: {picture: string; description: string; tag: string; click?: string}
  /**
   * The detail screen calls `tabs` at each render and remembers only an index, so the function
   * must stay cheap and keep the order of its tabs.
   */
  detail: {picture: string; description: string; tabs: () => AllianceTab[]}
  /**
   * Spread into the first three arguments of `logScreenView`, so the order matters. Without it,
   * opening the partner from the home of Brio reports no view.
   */
  screenView?: [id: number, screenClass: string, screenName: string]
}

/**
 * Shared by the teaser, the card and the detail of `sky`, so a change here shows in all three.
 */
const newOffer = 'Ahora puedes convertir tus puntos Brio Orvel a Puntos SKY Plus y viceversa. ¡Pruébalo!'

/**
 * Nested inside the `Text` of a step, it restyles its own words and flows with the rest of the
 * line.
 */
const Strong = ({text}: {text: string}) => <Text style={mediumTextStyle(kitGreyText)}>{text}</Text>

/** A link whose text is the URL of the site. */
const SiteLink = ({site, path = '', end = ''}: {site: string; path?: string; end?: string}) => (
  <InlineLink text={site.replace(/^https?:\/\//, '') + end} link={site + path} />
)

/**
 * Returns the part of a tab that concerns its button, to be spread beside `label` and `steps`.
 * Without a component, as for `sky`, the catalogue opens and no click is reported.
 */
const toCatalogue = (component?: string) => ({
  buttonLabel: 'Ir a Catálogo Brio',
  buttonAction: () => {
    openRoute('/catalog')
    if (component) logBrioButtonClick(component, 'brioAli')
  },
})

const toSite = (buttonLabel: string, address: string, component?: string) => ({
  buttonLabel,
  // The click is reported before the user leaves for the site. The result of `launchURL` is
  // returned, so the caller of the action receives it.
  buttonAction: () => {
    if (component) logBrioButtonClick(component, 'brioAli')
    return launchURL(address)
  },
})

/**
 * The bold text ends in a space because the next word follows the tag directly. `end` is added
 * after the full stop.
 */
const fromCatalogue = (what: string, end = '') => (
  <>
    Entra al <Strong text="Catálogo Brio " />y selecciona la cantidad de {what} que quieres canjear.{end}
  </>
)

/**
 * The last step of the exchanges into Brio for `latam` and `cencosud`; `sky` has its own wording.
 */
const pointsArrived =
  'Confirma tu canje. ¡Y listo! Ya tienes tus Puntos Brio cargados en tu cuenta asociada en Brio Orvel.'

/**
 * The link in the first step shows the site without its scheme or path but opens the registration
 * page, since `path` goes only into the address. The button of the second tab leads to another
 * page of the same site.
 */
function latamTabs(): AllianceTab[] {
  // Read inside the function, so the setting is looked up when the tabs are built and not when the
  // module loads.
  const site = setting('LATAM_PASS_URL')
  return [
    {
      label: 'Brio a Millas',
      steps: [
        <>
          InscrÍbete en <SiteLink site={site} path="/cl/es/registro" end="." />
        </>,
        fromCatalogue('Millas'),
        'Confirma tu canje. ¡Y listo! Ya tienes tu bolsa de Millas LATAM Pass cargadas en tu cuenta asociada.',
      ],
      ...toCatalogue('brioAli_boton_latam_irACatalogo'),
    },
    {
      label: 'Millas a Brio',
      steps: [
        <>
          {'Ingresa haciendo click en el botón de \n'}
          <Strong text="“Ir a Latam Pass“" />
        </>,
        'Selecciona la cantidad de puntos Brio que quieres canjear',
        'Inicia sesión con tu cuenta Latam Pass (si ya tienes tu sesión abierta pasara de forma automática al paso 4)',
        pointsArrived,
      ],
      ...toSite('Ir a Latam Pass', `${site}/orvel`, 'brioAli_boton_latam_irALatamPass'),
    },
  ]
}

/**
 * One setting feeds both links and the button. The category in the button's address is already
 * percent-encoded, with `%20` for the space, so encoding it again would change the address.
 */
function cencosudTabs(): AllianceTab[] {
  const site = setting('CENCOSUD_POINTS_URL')
  return [
    {
      label: 'Brio a Cencosud',
      steps: [
        <>
          InscrÍbete en <SiteLink site={site} path="/puntos/inscribir" end="." />
        </>,
        fromCatalogue('Puntos Cencosud', ' '),
        'Confirma tu canje. ¡Y listo! Ya tienes tu bolsa de Puntos Cencosud cargados en tu cuenta asociada.',
      ],
      ...toCatalogue('brioAli_boton_cencosud_irACatalogo'),
    },
    {
      label: 'Cencosud a Brio',
      steps: [
        'Tienes que estar Inscrito en Brio Orvel',
        <>
          Inicia sesión en <SiteLink site={site} path="/puntos/" end="." />
        </>,
        'Elige la categoría Brio Orvel y selecciona la cantidad de Puntos Cencosud que quieres canjear. ',
        pointsArrived,
      ],
      ...toSite(
        'Ir a Puntos Cencosud',
        `${site}/puntos/categorias/servicios/brio%20orvel`,
        'brioAli_boton_cencosud_irAPuntosCencosud',
      ),
    },
  ]
}

function skyTabs(): AllianceTab[] {
  // The path is part of this value, so the link shows it in its text too, unlike those of the
  // other partners, which pass `path` separately. The button opens the same address.
  const programme = `${setting('SKY_PLUS_URL')}/es/chile/skyplus`
  return [
    {
      label: 'Brio a SKY Plus',
      steps: [
        'Asegúrate de estar inscrito en SKY Plus',
        <>
          Entra a <SiteLink site={setting('BRIO_URL')} /> o abre la app Orvel.
        </>,
        'Ve al catálogo y selecciona “canje por puntos SKY Plus”.',
        'Confirma y ¡preparate!',
      ],
      ...toCatalogue(),
    },
    {
      label: 'SKY Plus a Brio',
      steps: [
        <>
          Ingresa a la sección Alianzas en SKY Plus. <SiteLink site={programme} />
        </>,
        'Elige cuántos puntos SKY Plus quieres cambiar.',
        'Confirma el canje por puntos Brio.',
        '¡Listo! Tus puntos Brio se suman automáticamente.',
      ],
      ...toSite('Ir a Catálogo SKY Plus', programme),
    },
  ]
}

/**
 * The `Record` type makes the compiler demand an entry for each member of `Alliances`. A new
 * partner must also join `known` in the alliances store, or its name in the response is dropped
 * and its card does not appear. An entry without `click` or `screenView` still works, but the
 * matching events are not sent.
 */
export const partners: Record<Alliances, Alliance> = {
  latam: {
    title: 'LATAM Pass',
    teaser: {
      picture: 'apporvel_brio_latam_pass.png',
      description: 'Convierte tus puntos Brio a \nMillas LATAM y viceversa',
      tag: '¡Aprovéchalo!',
      click: 'brio_card_alianzas_latam',
    },
    card: {
      picture: 'apporvel_brio_aliance_card_latam_pass.png',
      description: 'Convierte tus puntos a Brio a Millas LATAM Pass y viceversa.',
      tag: 'Brio Orvel',
      click: 'brioAli_card_latam',
    },
    detail: {
      picture: 'apporvel_brio_detail_latam_pass.png',
      description: 'Desde ahora podrás canjear tus puntos Brio por Millas LATAM Pass y viceversa.',
      tabs: latamTabs,
    },
    screenView: [303, '/brioAli_detalleLatam', 'Brio Alianzas - Detalle Latam'],
  },
  cencosud: {
    title: 'Puntos Cencosud',
    teaser: {
      picture: 'apporvel_brio_cencosud_points.png',
      description: 'Convierte tus puntos a Brio a \nPuntos Cencosud y viceversa',
      tag: '¡Aprovéchalo!',
      click: 'brio_card_alianzas_cencosud',
    },
    card: {
      picture: 'apporvel_brio_aliance_card_cencosud.png',
      description: 'Convierte tus puntos a Brio a Puntos Cencosud y viceversa.',
      tag: 'Brio Orvel',
      click: 'brioAli_card_cencosud',
    },
    detail: {
      picture: 'apporvel_brio_detail_sencosud.png',
      description: 'Desde ahora podrás canjear tus puntos Brio por puntos Cencosud y viceversa.',
      tabs: cencosudTabs,
    },
    screenView: [304, '/brioAli_detalleCencosud', 'Name: Brio Alianzas - Detalle Cencosud'],
  },
  sky: {
    title: 'Puntos SKY Plus',
    teaser: {picture: 'apporvel_brio_sky_plus.png', description: newOffer, tag: '¡Nuevo!'},
    card: {picture: 'apporvel_brio_aliance_card_sky_plus.png', description: newOffer, tag: '¡Nuevo!'},
    detail: {picture: 'apporvel_brio_detail_sky_plus.png', description: newOffer, tabs: skyTabs},
  },
}
