/*
 * Tests the rules of the cart and of the options of its products, without a back end or a
 * database. Small builders make products and lists of options, which the tests put in lines and
 * then in a cart. The first tests cover choosing options and their texts, the next ones copies and
 * renewed prices, and the last ones how lines merge, reach their limit and survive a refused
 * order.
 */
import {expect, test} from 'vitest'
import {readProduct, type StoreLocation, type StoreModifierList, type StoreProduct} from '../catalogue/products'
import {
  isConfigurationComplete,
  isSectionCompleted,
  nestedRow,
  optionsSummary,
  selectionRuleText,
  toggleOption,
} from '../product/options'
import {CartLine, copyLine} from './CartLine'
import {renewLines} from './renewLines'
import {StoreCart} from './StoreCart'

/**
 * Code, name and SKU are the same word, so a test can look up a product or a price by its name.
 */
const product = (codigoInterno: string, precio: number, lists: StoreModifierList[] = []): StoreProduct =>
  readProduct({
    codigoInterno,
    nombre: codigoInterno,
    sku: codigoInterno,
    precio,
    listamodificadores: lists.map(list => list.codigoInterno),
    listaModificadoresObject: lists,
  })

/**
 * The chosen options start empty, so a list with a least of 1 is incomplete until something is
 * tapped.
 */
const list = (least: number, most: number, ...options: StoreProduct[]): StoreModifierList => ({
  codigoInterno: 'L',
  nombre: 'Lista',
  minPermitted: least,
  maxPermitted: most,
  modificadores: [],
  modificadoresObject: options,
  modificadoresObjectSelccionados: [],
})

const chosen = ({modificadoresObjectSelccionados}: StoreModifierList) =>
  modificadoresObjectSelccionados.map(({nombre}) => nombre).join('')

// With at most one, B replaces A. A second tap on A undoes it, unless the list needs one and A is
// the last. With at most two, the third tap pushes out the oldest: A, B, then C leaves BC.
test.each([
  ['one of a list', [1, 1], 'AB', 'B'],
  ['the last one of a list that needs one', [1, 3], 'AA', 'A'],
  ['one of two', [1, 3], 'ABA', 'B'],
  ['one too many', [0, 2], 'ABC', 'BC'],
  ['back to none', [0, 2], 'AA', ''],
])('taps on options: %s', (_, [least, most], taps, expected) => {
  const options = ['A', 'B', 'C'].map(name => product(name, 0))
  const choices = list(least!, most!, ...options)
  // The string is walked letter by letter, each letter being one tap.
  for (const tap of taps)
    toggleOption(
      options.find(({nombre}) => nombre === tap)!,
      choices,
    )
  expect(chosen(choices)).toBe(expected)
})

// Equal bounds give one number, and a least of 0 makes the list optional. The last case, with a
// maximum below the minimum, gives no text.
test.each([
  [0, 0, 'Opcional'],
  [2, 2, 'Debes elegir 2'],
  [1, 3, 'Debes elegir entre 1 y 3'],
  [0, 2, 'Opcional, elegir hasta 2'],
  [2, 0, ''],
])('between %i and %i: %s', (minPermitted, maxPermitted, text) => {
  expect(selectionRuleText({minPermitted, maxPermitted})).toBe(text)
})

test('a product with an incomplete option can’t be added to the cart; changes of a copy leave the original', () => {
  // The spaces around the name are there on purpose: the summary below expects it trimmed.
  const cheese = product(' Queso ', 100)
  const burger = product('Hamburguesa', 500, [list(1, 1, cheese)])
  const line = new CartLine(product('Combo', 1000, [list(1, 1, burger)]), 3)
  const [choices] = line.product.listaModificadoresObject
  const [option] = choices!.modificadoresObject
  // The burger is chosen but its own list still needs the cheese, so the combo stays incomplete as
  // well.
  line.toggle(option!, choices!)
  expect([line.isComplete, isSectionCompleted(choices!)]).toEqual([false, false])
  expect(nestedRow(option!)).toEqual({title: 'Requiere selección', suffix: ' (obligatorio)'})

  const copy = copyLine(line)
  // The nested list has to be looked up in the copy, since toggle changes the list that it is
  // given.
  const [copied] = copy.product.listaModificadoresObject[0]!.modificadoresObjectSelccionados
  const [nested] = copied!.listaModificadoresObject
  copy.toggle(nested!.modificadoresObject[0]!, nested!)
  // 3 × (1000 + 500 + 100) = 4800, and the tax is what the net leaves: 4800 - 4034 = 766. The
  // original has no cheese and stays at 3 × 1500 = 4500.
  expect([copy.total, copy.net, copy.tax]).toEqual([4800, 4034, 766])
  expect(optionsSummary(copy.product)).toBe('Hamburguesa [Queso]')
  expect([isConfigurationComplete(copy.product), line.total]).toEqual([true, 4500])
})

test('a cart of an earlier visit gets today’s prices, also for options, without products that are gone', async () => {
  const milk = (pesos: number) => list(1, 1, product('Entera', 0), product('Almendra', pesos))
  const coffee = new CartLine(product('Café', 2000, [milk(300)]), 2)
  // Copied before the milk is chosen, so tea lacks an option that its list requires.
  const tea = copyLine(coffee)
  const [choices] = coffee.product.listaModificadoresObject
  coffee.toggle(choices!.modificadoresObject[1]!, choices!)
  const water = new CartLine(product('Agua', 900))
  const juice = new CartLine(product('Jugo', 900))

  // Products come back with price 0, so the totals are right only if the price is taken from
  // pricesOf. Jugo has no price today.
  const today = {
    pricesOf: async () => new Map(Object.entries({Café: 2100, Agua: 1000})),
    withOptions: (sold: StoreProduct) => product(sold.nombre, 0, sold.nombre === 'Café' ? [milk(500)] : []),
  }
  const renewed = await renewLines([coffee, water, juice], today)
  // Coffee: 2 × (2100 + 500) = 5200. Water: 1000. Juice is dropped.
  expect(renewed.map(({total}) => total)).toEqual([5200, 1000])
  expect(await renewLines([tea], today)).toEqual([])
  // The coffee still has a price, but the almond milk chosen earlier is gone, so the line is
  // dropped instead of being sold with another choice.
  const withoutAlmonds = {...today, withOptions: () => product('Café', 0, [list(1, 1, product('Entera', 0))])}
  expect(await renewLines([coffee], withoutAlmonds)).toEqual([])
})

const cart = () => new StoreCart({ubicacionId: '1'} as StoreLocation)

test('a product without options has one line, each choice of options has its own; tax is rounded by line', () => {
  const shop = cart()
  const water = product('Agua', 1000)
  const coffee = product('Café', 1000, [list(0, 1, product('Leche', 0))])
  for (const item of [water, water, coffee, coffee]) shop.add(new CartLine(item))
  expect(shop.lines.map(({quantity}) => quantity)).toEqual([2, 1, 1])
  // The two waters share a line with a net of 1681, where rounding by unit would give 2 × 840 =
  // 1680. The coffees are two lines of 840.
  expect([shop.units, shop.unitsOf(coffee), shop.total, shop.net]).toEqual([4, 2, 4000, 1681 + 2 * 840])

  const [first] = shop.lines
  // 2 + 200 stops at 99, then 99 - 98 = 1, and one less removes the line, which leaves the two
  // coffees.
  shop.changeBy(first!, 200)
  expect(first!.quantity).toBe(99)
  shop.changeBy(first!, -98)
  shop.changeBy(first!, -1)
  expect(shop.lines).toHaveLength(2)
})

test('after a refusal the cart stays, and the next order has another id', () => {
  const shop = cart()
  shop.add(new CartLine(product('Agua', 1000)))
  shop.setPreparation('Llevar')
  const id = shop.transactionId
  // In this order: renew forgets the current order id, and beginOrder then replaces it.
  shop.renew()
  shop.beginOrder()
  expect(shop).toMatchObject({total: 1000, preparation: 'Llevar', discounts: []})
  expect(shop.transactionId).not.toBe(id)
})

test('a line does not exceed the maximum of units', () => {
  const cart = new StoreCart({} as StoreLocation)
  cart.add(new CartLine(product('A', 100), 98))
  // A separate but equal product joins the first line, where 98 + 3 is held at 99.
  cart.add(new CartLine(product('A', 100), 3))
  expect(cart.units).toBe(99)
})
