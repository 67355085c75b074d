/* The products of all stores. A line is "name|price|text"; for products of the shelves the third part is the barcode. */

export interface Item {
  /**
   * A letter and a number, as in "C101" or "M402". `itemsIn` reads the section back from the
   * digits, so the prefix must stay one letter long.
   */
  code: string
  /**
   * Text of six digits. Products of the sections count from 200,000 and those of the shelves from
   * 300,001, so the two ranges stay apart. Promotions and coupons refer to goods by this and not
   * by `code`.
   */
  sku: string
  name: string
  /**
   * Whole pesos, without options: a latte at 2290 with the large size at 500 comes to 2790.
   */
  price: number
  text: string
  /**
   * The long `id` of the section, not its short number; `sectionOf` finds the name from it.
   */
  category: string
  /**
   * Keys of `optionLists`, the same for all products of a section. Empty when there is nothing to
   * choose.
   */
  lists: string[]
  isPrepared: boolean
}

/**
 * The source from which `items` and `categories` are derived. What is set here, such as `lists` or
 * `isPrepared`, holds for each product of the section; a product that needs other options has to
 * go into another section.
 */
interface Section {
  /**
   * Also the hundreds of the product numbers: section 4 has the numbers from 401 on. It must be
   * unique, or codes and SKUs would repeat.
   */
  code: number
  name: string
  /** The category id in orders. */
  id: string
  /**
   * Has to equal the code of a menu in the catalogue file, which collects its categories by this
   * value. A section belongs to one menu only.
   */
  menu: 'TODO' | 'DESAYUNO'
  lists?: string[]
  isPrepared?: boolean
  /**
   * One product per line, without blank lines: a blank one would become a product with no name and
   * price 0.
   */
  goods: string
}

/** Category of drinks that customers prepare themselves at a machine. */
export const selfServiceCategory = '2344ffd894664e039e696292d39c3a546857274c'
/** Category of options that have flavours. */
const drinksCategory = '9a1f0c62d47be3580f6a2c91b7d4e8035c6f1ad9'

/**
 * Makes an id of 40 characters, as long as the written-out ones: 5 becomes "05" twenty times, 12
 * becomes "12" twenty times. From 100 on the ids would be longer.
 */
const idOf = (code: number) => String(code).padStart(2, '0').repeat(20)

/**
 * The position of a line within `goods` decides the product's code and SKU. Add new products at
 * the end of a section, since a line inserted or removed higher up renumbers those below it, and
 * stored orders or coupons could then mean something else. Changing the order of the sections
 * moves them in the lists but leaves the codes alone.
 */
const sections: Section[] = [
  {
    code: 1,
    name: 'Promociones exclusivas',
    id: idOf(1),
    menu: 'TODO',
    isPrepared: true,
    lists: ['PLATO', 'ACOMPANAMIENTO', 'BEBIDA'],
    goods: `Combo hamburguesa clásica|4990|Hamburguesa, papas y bebida
      Combo doble queso|6290|Doble carne, doble queso, papas y bebida
      Combo vampiro|5490|Hamburguesa con ajo asado, papas y bebida
      Combo familiar|16990|Cuatro combos iguales: hamburguesa, papas y bebida`,
  },
  {
    code: 2,
    name: 'Desayunos',
    id: idOf(2),
    menu: 'DESAYUNO',
    isPrepared: true,
    lists: ['LECHE'],
    goods: `Desayuno campesino|4290|Huevos revueltos, pan amasado y café
      Desayuno continental|3490|Café, jugo y medialuna
      Tostadas con palta|2990|Pan de masa madre, palta y aceite de oliva
      Avena con fruta|2490|Con plátano, arándanos y miel
      Huevos revueltos con jamón|2790|Con pan amasado tostado`,
  },
  {
    code: 3,
    name: 'Cafés y té',
    id: selfServiceCategory,
    menu: 'TODO',
    lists: ['TAMANO', 'LECHE', 'EXTRAS'],
    goods: `Café latte|2290|Espresso con leche cremosa
      Capuchino|2290|Con espuma de leche y cacao
      Café americano|1790|Espresso con agua caliente
      Café cortado|1690|Espresso con un toque de leche
      Café mocha|2590|Con chocolate y crema
      Caramel latte|2690|Café latte con caramelo
      Chocolate caliente|2190|Con leche entera
      Té verde|1290|En bolsita, con limón
      Té negro|1290|Ceylán, con leche si quieres
      Té chai latte|2490|Especiado, con leche
      Café helado|2790|Con helado de vainilla`,
  },
  {
    code: 4,
    name: 'Hotdog',
    id: idOf(4),
    menu: 'TODO',
    isPrepared: true,
    lists: ['AGREGADOS', 'SALSAS'],
    goods: `Italiano|2490|Hot dog con palta, tomate y mayonesa
      Completo|2490|Hot dog con chucrut, tomate y mayonesa
      Dinámico|2690|Hot dog con palta, tomate, chucrut y salsa americana
      As italiano|3290|Hot dog de carne picada con palta y tomate
      Hot dog vegano|2990|Vienesa vegetal, palta y tomate
      Hot dog con queso|2790|Con queso fundido y tocino
      Hot dog simple|1690|Vienesa y pan, para armar a tu gusto
      Gigante italiano|3490|Hot dog con vienesa de 24 cm`,
  },
  {
    code: 5,
    name: 'Hamburguesas',
    id: idOf(5),
    menu: 'TODO',
    isPrepared: true,
    lists: ['AGREGADOS', 'SALSAS'],
    goods: `Hamburguesa clásica|3490|Carne, lechuga, tomate y pepinillos
      Hamburguesa doble|4490|Doble carne y doble queso
      Hamburguesa italiana|3990|Con palta, tomate y mayonesa
      Hamburguesa barbecue|4290|Con tocino y cebolla crispy
      Hamburguesa chacarera|3990|Con porotos verdes, tomate y ají
      Hamburguesa vegetariana|3890|De lentejas y quínoa
      Hamburguesa de pollo|3790|Pollo apanado y coleslaw
      Hamburguesa trufada|4990|Con champiñones y mayonesa de trufa`,
  },
  {
    code: 6,
    name: 'Sándwiches',
    id: idOf(6),
    menu: 'TODO',
    isPrepared: true,
    lists: ['SALSAS'],
    goods: `Sándwich barros luco|4290|Churrasco y queso fundido
      Sándwich barros jarpa|3290|Jamón y queso caliente
      Sándwich chacarero|4490|Churrasco, porotos verdes, tomate y ají
      Sándwich ave palta|3490|Pollo desmenuzado con palta
      Sándwich ave pimentón|3490|Pollo con pimentón asado
      Sándwich lomito italiano|4790|Lomito, palta, tomate y mayonesa
      Sándwich mechada|4590|Carne mechada y queso
      Sándwich vegetariano|3690|Champiñones, queso y rúcula
      Sándwich triple miga|2290|Jamón, queso y huevo`,
  },
  {
    code: 7,
    name: 'Empanadas y pizzas',
    id: idOf(7),
    menu: 'TODO',
    isPrepared: true,
    goods: `Empanada de pino|1990|Al horno, con aceituna y huevo
      Empanada de queso|1690|Frita y crujiente
      Empanada napolitana|1990|Queso, jamón, tomate y orégano
      Empanada de mariscos|2490|Con machas y camarones
      Empanada champiñón queso|1990|Al horno
      Pizza pepperoni|3290|Individual, masa delgada
      Pizza margarita|2990|Tomate, mozzarella y albahaca
      Pizza cuatro quesos|3490|Individual
      Pizza napolitana|3290|Tomate, jamón y aceitunas`,
  },
  {
    code: 8,
    name: 'Ensaladas y wraps',
    id: idOf(8),
    menu: 'TODO',
    goods: `Ensalada césar|4290|Pollo, crutones y parmesano
      Ensalada mediterránea|4190|Quínoa, aceitunas y queso de cabra
      Ensalada de frutas|2490|Fruta de la estación
      Ensalada atún|4390|Atún, huevo, choclo y lechuga
      Wrap de pollo|3690|Pollo, lechuga y salsa césar
      Wrap vegetariano|3490|Hummus y verduras asadas
      Wrap de pavo|3790|Pavo, queso crema y rúcula`,
  },
  {
    code: 9,
    name: 'Panadería y dulces',
    id: idOf(9),
    menu: 'TODO',
    goods: `Medialuna|990|Hojaldrada, con mantequilla
      Medialuna rellena de manjar|1390|Recién horneada
      Croissant jamón queso|2190|Caliente
      Muffin de arándano|1690|Con masa húmeda
      Muffin de chocolate|1690|Con chips de chocolate
      Queque de zanahoria|1890|Con nueces y betún
      Queque de limón|1690|Con amapola
      Galleta con chips|1090|Grande, de mantequilla
      Galleta de avena|1090|Con pasas
      Alfajor de manjar|1290|Bañado en chocolate
      Berlín con crema|1490|Con crema pastelera
      Donut glaseada|1290|Clásica
      Brownie|1790|Chocolate con nueces`,
  },
  {
    code: 10,
    name: 'Bebidas y jugos',
    id: idOf(10),
    menu: 'TODO',
    goods: `Jugo de naranja|2290|Exprimido al momento
      Jugo de frambuesa|2290|Natural, sin azúcar añadida
      Jugo verde|2490|Manzana, pepino y espinaca
      Limonada menta jengibre|1990|Botella de 400 cc
      Bebida en vaso 500 cc|1490|Con hielo
      Bebida en vaso 700 cc|1790|Con hielo
      Batido de plátano|2690|Bebida con leche y plátano
      Batido de frutilla|2690|Bebida con leche y frutilla`,
  },
  {
    code: 11,
    name: 'Helados',
    id: idOf(11),
    menu: 'TODO',
    goods: `Helado de vainilla|1590|En vaso, dos bolitas
      Helado de chocolate|1590|En vaso, dos bolitas
      Helado de lúcuma|1790|En vaso, dos bolitas
      Paleta de frutilla|1190|De agua
      Paleta de maracuyá|1190|De agua
      Helado sándwich|1490|Vainilla entre galletas`,
  },
  {
    code: 12,
    name: 'Para picar',
    id: idOf(12),
    menu: 'TODO',
    isPrepared: true,
    goods: `Papas fritas|1990|Porción individual
      Papas fritas grandes|2990|Para compartir
      Papas rústicas|2490|Con romero
      Papas con queso y tocino|3690|Para compartir
      Nuggets de pollo papas|3490|Diez unidades con papas
      Snack de aros de cebolla|2490|Con salsa barbecue
      Empanaditas de queso|2990|Seis unidades`,
  },
]

/**
 * Only what the menus and the table of categories need; the products of a category come from
 * `itemsIn`.
 */
export const categories = sections.map(({code, name, menu}) => ({code, name, menu}))

/**
 * Serves both the sections and the shelves, and has to be declared above `items` and `shelf`,
 * which call it while the module loads.
 */
const read = (goods: string) =>
  goods.split('\n').map(line => {
    // `trim` removes the indentation of the template text. "Pizza margarita|2990|Tomate,
    // mozzarella y albahaca" gives the name, 2990 and the text. Commas are allowed, but a further
    // "|" would cut the text off there. A missing price becomes 0, and one that isn't a number
    // becomes `NaN`.
    const [name = '', price = '', text = ''] = line.trim().split('|')
    return {name, price: Number(price), text}
  })

export const items: Item[] = sections.flatMap(({code: section, id, lists = [], isPrepared = false, goods}) =>
  read(goods).map((good, index) => {
    // The second line of section 4 gets 402, hence the code "M402" and the SKU "200402". A section
    // can hold 99 products; the hundredth would get a number that `itemsIn` counts to the next
    // section.
    const number = section * 100 + index + 1
    return {
      ...good,
      // The app recognises combos by the "C".
      code: `${section === 1 ? 'C' : 'M'}${number}`,
      sku: String(200_000 + number),
      category: id,
      lists,
      isPrepared,
    }
  }),
)

/**
 * Gives an empty text when no section has the category, so callers needn't handle `undefined`.
 */
export const sectionOf = ({category}: Item) => sections.find(({id}) => id === category)?.name ?? ''
/**
 * Drops the letter and divides: "M1002" gives 1002, then 10.02, rounded down to section 10. An
 * unknown section gives an empty list.
 */
export const itemsIn = (section: number) =>
  items.filter(({code}) => Math.floor(Number(code.slice(1)) / 100) === section)

/** This product is always sold out, and orders with it are refused. */
export const soldOut = items.find(({name}) => name === 'Empanada de mariscos')!.code

/**
 * A question put to the customer about a product, with limits on how many options may be chosen.
 */
interface OptionList {
  name: string
  /**
   * 0 makes the choice optional; 1 means that the product can't be ordered without it.
   */
  least: number
  /**
   * With `least` and `most` both 1, exactly one option is chosen, as for the size of a coffee.
   */
  most: number
  /** "name|price", with the code of the option's own list as an optional third part. */
  options: string
}

/**
 * The keys link everything: sections name them in `lists`, and an option can name one as its third
 * part. Choosing a burger in PLATO opens INGREDIENTES, and a soft drink in BEBIDA opens SABOR;
 * those two lead no further. Renaming a key means changing these references and also changes the
 * codes of its options. Within `options` a comma with a space separates entries, so a name can't
 * contain one.
 */
export const optionLists: Record<string, OptionList> = {
  TAMANO: {
    name: 'Elige el tamaño',
    least: 1,
    most: 1,
    options: 'Mediano 300 cc|0, Grande 400 cc|500, Extra grande 500 cc|900',
  },
  LECHE: {
    name: 'Tipo de leche',
    least: 1,
    most: 1,
    options: 'Entera|0, Descremada|0, Sin lactosa|300, De almendra|500',
  },
  EXTRAS: {
    name: 'Hazlo especial',
    least: 0,
    most: 2,
    options: 'Shot extra de café|600, Jarabe de vainilla|400, Crema batida|500',
  },
  AGREGADOS: {
    name: 'Agrega ingredientes',
    least: 0,
    most: 4,
    options: 'Palta|600, Queso|500, Tocino|700, Tomate|0, Cebolla caramelizada|400',
  },
  SALSAS: {name: 'Salsas', least: 0, most: 3, options: 'Mayonesa|0, Kétchup|0, Mostaza|0, Ají|0, Salsa de ajo|200'},
  PLATO: {
    name: 'Elige tu hamburguesa',
    least: 1,
    most: 1,
    options: 'Clásica de vacuno|0|INGREDIENTES, De pollo apanado|0|INGREDIENTES, Vegetariana|300|INGREDIENTES',
  },
  INGREDIENTES: {
    name: '¿Algo menos o algo más?',
    least: 0,
    most: 3,
    options: 'Sin cebolla|0, Sin pepinillos|0, Con palta|600, Con tocino|700',
  },
  ACOMPANAMIENTO: {
    name: 'Elige tu acompañamiento',
    least: 1,
    most: 1,
    options: 'Papas fritas|0, Papas rústicas|500, Ensalada chica|0',
  },
  BEBIDA: {
    name: 'Elige tu bebida',
    least: 1,
    most: 1,
    options: 'Bebida 500 cc|0|SABOR, Jugo de naranja|700, Agua sin gas|0',
  },
  SABOR: {name: 'Sabor', least: 1, most: 1, options: 'Cola|0, Cola sin azúcar|0, Naranja|0, Limón|0'},
}

/**
 * Parses the list anew on each call, so callers get their own objects. A key that isn't in
 * `optionLists` throws.
 */
export const optionsOf = (list: string) =>
  optionLists[list]!.options.split(', ').map((option, index) => {
    // "Bebida 500 cc|0|SABOR" gives the name, the price 0 and the nested list SABOR; "Palta|600"
    // has no nested list.
    const [name = '', price = '0', nested] = option.split('|')
    // The code counts from 1 within the list, so the drink above is "O-BEBIDA-1". As with
    // products, a new option belongs at the end to keep the other codes. Only an option that leads
    // to SABOR gets the drinks category; the others have an empty one.
    return {
      code: `O-${list}-${index + 1}`,
      name,
      price: Number(price),
      lists: nested ? [nested] : [],
      category: nested === 'SABOR' ? drinksCategory : '',
    }
  })

/** Products of the shelves, which are sold by barcode. */
export const shelf = read(`Agua sin gas 500 cc|1100|7801620001018
  Agua con gas 500 cc|1100|7801620001025
  Bebida cola lata 350 cc|1090|7801610001011
  Bebida cola sin azúcar lata|1090|7801610001028
  Bebida energética lata 473 cc|2490|7801610001035
  Jugo néctar durazno 300 cc|990|7801610001042
  Papas fritas corte americano|1990|7802000001018
  Papas chips sabor queso|1990|7802000001025
  Maní salado 160 g|1690|7802000001032
  Ramitas queso 200 g|1590|7802000001049
  Galletas de chocolate|990|7802200001013
  Barra de cereal|590|7802200001020
  Chocolate de leche 90 g|1990|7802200001037
  Chicle de menta|690|7802200001044
  Gomitas de fruta|1290|7802200001051
  Cerveza lager lata 473 cc|1690|7802100001017
  Cerveza ipa botella 330 cc|2490|7802100001024`).map(({name, price, text}, index) => ({
  name,
  price,
  barcode: text,
  code: `G${index + 1}`,
  sku: String(300_001 + index),
  isAlcohol: name.startsWith('Cerveza'),
}))

/** Promotions that the cart applies by itself. */
export const discounts = [
  {
    catalogoId: 'PROMO-BURGER',
    glosa: 'Combo burger por $3.990',
    tipoPromocion: 1,
    prioridad: 8,
    precio: 3990,
    delta: 0,
    grupoSKU1: {sku: [skuOf('Combo hamburguesa clásica')], cantidad: 1},
    grupoSKU2: null,
  },
  {
    catalogoId: 'PROMO-2X1',
    glosa: 'Dos hot dogs italianos por $3.990',
    tipoPromocion: 1,
    prioridad: 10,
    precio: 3990,
    delta: 0,
    grupoSKU1: {sku: [skuOf('Italiano')], cantidad: 2},
    grupoSKU2: null,
  },
  {
    catalogoId: 'PROMO-DESAYUNO',
    glosa: 'Café y medialuna por $2.490',
    tipoPromocion: 2,
    prioridad: 5,
    precio: 2490,
    delta: 0,
    grupoSKU1: {sku: [skuOf('Café latte'), skuOf('Capuchino')], cantidad: 1},
    grupoSKU2: {sku: [skuOf('Medialuna')], cantidad: 1},
  },
  {
    catalogoId: 'PROMO-MUFFIN',
    glosa: 'El segundo muffin a $990',
    tipoPromocion: 3,
    prioridad: 1,
    precio: 0,
    delta: 990,
    grupoSKU1: {sku: [skuOf('Muffin de arándano')], cantidad: 1},
    grupoSKU2: {sku: [skuOf('Muffin de chocolate')], cantidad: 1},
  },
]

/**
 * A function declaration rather than a constant, because `discounts` calls it further up while the
 * module loads. `items` and `shelf` must already be filled at that point, so both have to stay
 * above `discounts`.
 */
export function skuOf(name: string) {
  // Compares the whole name, with accents and capitals: "Medialuna" finds SKU "200901" and not the
  // filled one. Products of the sections come first and would win over one of the same name on the
  // shelves. An unknown name throws, so a renamed product that a promotion still mentions stops
  // the module from loading.
  return [...items, ...shelf].find(item => item.name === name)!.sku
}

/** Returns groups of SKUs for coupons and promotions, from the names of the products. */
export const groupsOf = (...groups: string[][]) => groups.map(names => names.map(skuOf))

/**
 * Names, not SKUs, meant for `groupsOf`; they must match section 3 letter by letter. Teas, hot
 * chocolate and iced coffee from that section are left out.
 */
export const coffees = ['Café latte', 'Capuchino', 'Café americano', 'Café cortado', 'Café mocha', 'Caramel latte']
/**
 * Holds everything on the shelves except alcohol, so water and soft drinks count as well. New
 * products of the shelves join by themselves.
 */
export const snacks = shelf.filter(({isAlcohol}) => !isAlcohol).map(({name}) => name)
