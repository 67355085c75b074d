/*
 * Composes the initial remote configuration. The constants hold the nested lists for single keys,
 * `values` gathers everything by key in its natural type, and `seededValues` turns it into texts.
 * Each call returns a new object, so later changes to a world's table don't reach `values`, and
 * another seeding starts from the same state. The links and pictures are made when the module
 * loads, not for each call.
 */
import {link, picture} from '../server/links'

/**
 * Fills in the fields that a caller leaves out, so that each button has all three.
 * `button('remesas_acceso', {badget: true})` gives that id, `badget: true` and an empty `name`.
 * The `= {}` allows a call with the id alone. The parameter names become keys of the JSON, so
 * renaming one, even `badget`, changes what the app receives.
 */
const button = (id_btn: string, {badget = false, name = ''} = {}) => ({id_btn, badget, name})
/**
 * Like `button`, with the group in `fidelidad` as an additional field. The group comes first in
 * the arguments because it is required, while the options may be left out.
 */
const service = (fidelidad: string, id_btn: string, {badget = false, name = ''} = {}) => ({
  id_btn,
  badget,
  name,
  fidelidad,
})

/**
 * One row of two buttons, then the long list. The key of each row, `btn_two` or `btn_full`, tells
 * the two layouts apart. The 14 ids here are the same as in `modalLauncherButtons`, with the same
 * badges and names, so a new button or badge usually belongs in both lists.
 */
const launcherButtons = [
  {btn_two: [button('orvelPay_acceso'), button('cuponesBrio_acceso')]},
  {
    btn_full: [
      button('tindra_acceso'),
      button('pagoServicios_acceso'),
      button('parking_acceso'),
      button('zez_acceso'),
      button('orvelAmbrel_acceso'),
      button('nimboTracking_acceso', {name: 'Nimbo Express'}),
      button('remesas_acceso', {badget: true}),
      button('catalogoBrio_acceso'),
      button('misionesBrio_acceso'),
      button('invitaGana_acceso'),
      button('huellaCarbono_acceso'),
      button('energiaSolar_acceso', {badget: true}),
    ],
  },
]

/**
 * The same buttons, sorted into five groups. A row has no title of its own: its group is known
 * only from `fidelidad`, which each service in the row repeats. A service added to a row therefore
 * needs the value of its neighbours.
 */
const modalLauncherButtons = [
  {
    btn_full: [
      service('beneficios', 'catalogoBrio_acceso'),
      service('beneficios', 'cuponesBrio_acceso'),
      service('beneficios', 'misionesBrio_acceso'),
      service('beneficios', 'invitaGana_acceso'),
    ],
  },
  {
    btn_full: [
      service('finanzas', 'orvelPay_acceso'),
      service('finanzas', 'pagoServicios_acceso'),
      service('finanzas', 'remesas_acceso', {badget: true}),
    ],
  },
  {
    btn_full: [
      service('conveniencia', 'tindra_acceso'),
      service('conveniencia', 'nimboTracking_acceso', {name: 'Nimbo Express'}),
    ],
  },
  {btn_full: [service('movilidad', 'parking_acceso'), service('movilidad', 'zez_acceso')]},
  {
    btn_full: [
      service('sostenibilidad_y_nuevas_energias', 'orvelAmbrel_acceso'),
      service('sostenibilidad_y_nuevas_energias', 'huellaCarbono_acceso'),
      service('sostenibilidad_y_nuevas_energias', 'energiaSolar_acceso', {badget: true}),
    ],
  },
]

/**
 * A flat list, in which each category is itself the choice. It is sent under
 * `config_pantalla_preferencias_card_categorias`, and its images come from `picture`, unlike those
 * of the chips below.
 */
const interests = {
  categorias: [
    {id: 'viajes', imagen: picture('plane'), titulo: 'Viajes', descripcion: 'Compra en el extranjero'},
    {id: 'auto', imagen: picture('car'), titulo: 'Mi auto', descripcion: 'Combustible y servicios'},
    {id: 'compras', imagen: picture('shopping-bag'), titulo: 'Compras', descripcion: 'En línea y en tienda'},
    {id: 'cuentas', imagen: picture('receipt'), titulo: 'Cuentas', descripcion: 'Todas en un solo lugar'},
  ],
}

/**
 * Here the categories are only headings, and the choices are their `items`. `imagen` holds an
 * emoji instead of a link. The ids are separate from those in `interests`: `cuentas` occurs in
 * both lists, with different texts.
 */
const interestChips = {
  categorias: [
    {
      id: 'dia-a-dia',
      titulo: 'Tu día a día',
      items: [
        {id: 'combustible', imagen: '⛽', texto: 'Combustible'},
        {id: 'cafe', imagen: '☕', texto: 'Café y snacks'},
        {id: 'estacionar', imagen: '🅿️', texto: 'Estacionamiento'},
      ],
    },
    {
      id: 'dinero',
      titulo: 'Tu dinero',
      items: [
        {id: 'transferir', imagen: '💸', texto: 'Transferir'},
        {id: 'cuentas', imagen: '🧾', texto: 'Pagar cuentas'},
        {id: 'dividir', imagen: '🤝', texto: 'Dividir gastos'},
      ],
    },
  ],
}

/**
 * Several categories share a `tipo`, so it sorts them but can't identify one. Only `nombre`
 * differs in each entry.
 */
const storeCategories = [
  {nombre: 'Promociones exclusivas', imagen: picture('badge-percent'), tipo: 'Cocina'},
  {nombre: 'Desayunos', imagen: picture('croissant'), tipo: 'Dinamica'},
  {nombre: 'Cafés y té', imagen: picture('coffee'), tipo: 'Cocina'},
  {nombre: 'Hotdog', imagen: picture('hotdog'), tipo: 'Cocina'},
  {nombre: 'Hamburguesas', imagen: picture('hamburger'), tipo: 'Cocina'},
  {nombre: 'Bebidas ', imagen: picture('cup-soda'), tipo: 'Gondola'},
  {nombre: 'Snacks', imagen: picture('cookie'), tipo: 'Gondola'},
]

/**
 * `values` turns each name into an object such as `{contenido: 'Launcher', visible: true}` and
 * keeps the order of this list. A name added here is therefore visible at once, and hiding a
 * single section takes more than this list of names.
 */
const storeSections = ['Launcher', 'Categorias', 'Recomendaciones', 'Promociones', 'Cupones', 'Preguntas Frecuentes']

/**
 * Write numbers, booleans and lists as they are, because `seededValues` converts them: 200 becomes
 * the text 200, `true` the text true, and `propinaAtendedor` the text [0,1000,2000,3000]. Texts
 * stay unchanged and get no quotes. Don't use `undefined` as a value, since `JSON.stringify`
 * returns no text for it. The largest tip offered in `propinaAtendedor` equals
 * `limite_max_propina`, so change these two together.
 */
const values = {
  bannerOrder: ['invierno', 'ambrel', 'orvel-pay', 'tindra'],
  radio_tindra: 200,
  codigo_promocional: '',
  url_imagen: '',
  app_orvel_launcherButtons: launcherButtons,
  app_orvel_modalLauncherButtons: modalLauncherButtons,
  app_orvel_promocion_cupones: true,
  app_orvel_orden_promociones: [],
  app_orvel_onboarding: [],
  app_orvel_recuperacion_activa: 1,
  ambrel_map: true,
  ambrel_suscripcion: true,
  ambrel_chip_historial: true,
  ambrel_suscripcion_banner: true,
  lista_tiendas: [{cod_eds: '60001', cod_tienda: '50170015'}, {cod_eds: '60002'}],
  ecommerce_subhome_categorias: storeCategories,
  ecommerce_imagen_productos_gondola: link('/store-resources/imagenes-pr/bebida.svg'),
  ecommerce_subhome_imagen_catalogo: link('/store-resources/imagenes-pr/hamburguesa.svg'),
  ecommerce_subhome_imagen_promociones_brio: link('/store-resources/imagenes-pr/promociones.svg'),
  ecommerce_subhome_config: storeSections.map(contenido => ({contenido, visible: true})),
  ecommerce_subhome_on_off: true,
  ecommerce_landing_video_url: '',
  ecommerce_modal_cupon_on_off: true,
  ecommerce_modal_cupon_aplica_carro: true,
  ecommerce_ctapromo_on_off: true,
  ecommerce_ctacupon_on_off: true,
  orvel_pay_onboarding_config: true,
  orvel_pay_national_payments: true,
  orvel_pay_awareness_config: true,
  orvel_pay_widget_valida_mdp: true,
  orvel_pay_cobro_qr_dinamico: true,
  config_pantalla_preferencias_card_categorias: interests,
  config_pantalla_preferencias_chip_opciones: interestChips,
  // With "chip_opciones" or "card_categorias" the wallet asks for interests each time it opens.
  orvel_pay_pantalla_preferencias: '',
  orvel_pay_onboarding_cedula: true,
  orvel_pay_onboarding_new: true,
  orvel_pay_onboarding_ftu_abono: true,
  orvel_pay_launcher_mis_datos: true,
  orvel_pay_remesas: true,
  orvel_pay_pdc: true,
  orvel_pay_benefits_button: 'Beneficios',
  orvel_pay_cards_banners: [
    {
      id: 'compra-segura',
      place: 'above',
      text: 'Compra en línea con tu tarjeta digital',
      image: 'default_hand_banner_logo.svg',
      cardType: 'D',
      visible: true,
      url: link('/resources/terminos/tarjeta.html'),
    },
  ],
  parking_onboarding_medioPago: true,
  pdc_busqueda_rut: true,
  pdc_activacion_orvelpay: true,
  pdc_transbank: true,
  pdc_activacion_tagtotalnuevo: true,
  pdc_activacion_tagtotal: true,
  pdc_copydcto: 'Dscto. promoción tarifa de servicio',
  pdc_activacion_tarifa: true,
  propinaAtendedor: [0, 1000, 2000, 3000],
  botonAgregarProductos: true,
  widget_saldo_orvel_pay: true,
  limite_max_propina: 3000,
  cta_cuponPromocional: '¡Lo quiero!',
  testeo_tipo_evaluacion: 'categories_case',
  nombre_seccion_huellaCarbono: 'Huella de carbono',
  experimentoHuella: true,
  iconoExperimentoHuella: link('/resources/icon_huella_de_carbono.svg'),
  tituloExperimentoHuella: '¡Reduce tu impacto ambiental!',
  bajadaExperimentoHuella: 'Compensa tu huella de carbono y contribuye a un futuro más verde',
  enrolamientos: [],
  enrolamiento_BE: true,
  boton_bot: true,
}

/** Returns the values with which all features are enabled. All of them are texts, as in Firebase Remote Config. */
export const seededValues = (): Record<string, string> =>
  Object.fromEntries(
    Object.entries(values).map(([key, value]) => [key, typeof value === 'string' ? value : JSON.stringify(value)]),
  )
