/**
 * Holds the sections and articles of the help desk as plain data, which the handlers of the help
 * API filter, number and split into pages. Sections form a tree through `parent`, which is absent
 * for the top one. Articles point to their section by id and carry no id of their own: it is
 * derived from the section and the article's place among its siblings.
 */
interface Section {
  id: number
  parent?: number
  name: string
  description: string
}

/** The section that contains all others. The app opens it first. */
const top = 360007025134
/**
 * The test of the help desk requests this section by its number, so the two must change together.
 */
const account = 360007025135
const payments = 360007025136
const benefits = 360007025137
/**
 * This section is a parent itself: transfers and cards lie inside it. It has no articles of its
 * own.
 */
const wallet = 360007025138
const transfers = 360007025139
const cards = 360007025140
const services = 360007025141

/**
 * The order counts: the index in this list is sent as the section's position and decides on which
 * page it appears. An article whose section isn't listed here can't be reached, as its list
 * answers 404.
 */
export const sections: Section[] = [
  {id: top, name: 'App Orvel', description: 'Todo sobre la app'},
  {id: account, parent: top, name: 'Mi cuenta', description: 'Ingreso, datos y seguridad'},
  {id: payments, parent: top, name: 'Pagar en estaciones', description: 'Combustible y tiendas'},
  {id: benefits, parent: top, name: 'Brio y cupones', description: 'Puntos, misiones y canjes'},
  {id: wallet, parent: top, name: 'Orvel Pay', description: 'La cuenta digital'},
  {id: transfers, parent: wallet, name: 'Transferencias y cobros', description: 'Enviar y pedir dinero'},
  {id: cards, parent: wallet, name: 'Tarjetas', description: 'Digital y física'},
  {id: services, parent: top, name: 'Otros servicios', description: 'Cuentas, estacionamiento y envíos'},
]

/**
 * Wraps each paragraph in its own `<p>` and joins them without a separator. The text is inserted
 * as HTML, which is why paragraphs can contain `<b>` or links, and why a literal `<` or `&` has to
 * be written as an entity. The title isn't wrapped.
 */
const article = (section: number, title: string, ...paragraphs: string[]) => ({
  section,
  title,
  body: paragraphs.map(text => `<p>${text}</p>`).join(''),
})

/**
 * Inserting an article in the middle of its section shifts the ids of those after it. A section
 * has room for ten: the eleventh would get the id of the first article in the section with the
 * next number.
 */
export const articles = [
  article(
    account,
    '¿Cómo recupero mi contraseña?',
    'En la pantalla donde escribes tu contraseña, toca <b>Recuperar contraseña</b>.',
    'Te enviaremos una contraseña provisoria a tu correo. Si no tienes acceso a él, puedes continuar con tu RUT.',
  ),
  article(
    account,
    '¿Cómo cambio mi correo?',
    'Abre tu perfil, escribe el nuevo correo y toca <b>Validar</b>. Luego ingresa el código que te enviamos.',
  ),
  article(
    account,
    '¿Cómo cierro la sesión en otro dispositivo?',
    'En el menú, abre <b>Administrador de dispositivos</b>, elige la sesión y toca <b>Cerrar sesión</b>.',
  ),
  article(
    payments,
    '¿Cómo pago combustible con la app?',
    'Escanea el código QR del surtidor, elige tu forma de pago y sigue los pasos.',
    'Si un atendedor carga por ti, escanea el mismo código y paga cuando termine.',
  ),
  article(
    payments,
    'Mi pago quedó pendiente',
    'La app sigue preguntando hasta saber el resultado. No pagues otra vez.',
  ),
  article(
    benefits,
    '¿Cómo gano puntos Brio?',
    'Cada compra con la app suma puntos. Las misiones suman puntos adicionales.',
  ),
  article(
    benefits,
    '¿Dónde uso mis cupones?',
    'Cada cupón dice en qué negocio vale. Elígelo en la app antes de pagar.',
    '<a href="https://www.orvel.example/cupones">Ver las bases</a>',
  ),
  article(
    transfers,
    '¿Cuánto demora una transferencia?',
    'Entre cuentas Orvel Pay es inmediata. A otros bancos, unos minutos.',
  ),
  article(
    transfers,
    '¿Cómo cobro a varias personas?',
    'Toca <b>Cobrar</b>, elige los contactos y la app divide el monto.',
  ),
  article(
    cards,
    '¿Cómo bloqueo mi tarjeta?',
    'Abre la tarjeta y activa <b>Bloquear temporalmente</b>. Puedes desbloquearla cuando quieras.',
  ),
  article(
    services,
    '¿Qué cuentas puedo pagar?',
    'Luz, agua, gas, telefonía, autopistas y más. Busca la empresa por su nombre.',
  ),
  article(
    services,
    '¿Cómo sigo un envío?',
    'Abre Nimbo Express e ingresa el número de seguimiento, o búscalo en tu lista.',
  ),
]
