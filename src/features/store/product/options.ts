import {isCombo, same, type StoreModifierList, type StoreProduct} from '../catalogue/products'

/* How the options of a product are chosen. What is chosen stands in the lists of the line's own copy of the product. */

/** Options of these have flavours to choose from, others have ingredients. */
export const drinksCategoryId = '9a1f0c62d47be3580f6a2c91b7d4e8035c6f1ad9'

type Limits = Pick<StoreModifierList, 'minPermitted' | 'maxPermitted'>
type Lists = Pick<StoreProduct, 'listaModificadoresObject'>

const countOf = ({modificadoresObjectSelccionados: chosen}: StoreModifierList) => chosen.length

const isInRange = (list: StoreModifierList) => list.minPermitted <= countOf(list) && countOf(list) <= list.maxPermitted

export const areListsValid = ({listaModificadoresObject: lists}: Lists) => lists.every(isInRange)

/** Whether a product may go into the cart as it is configured; two levels of options count. */
export const isConfigurationComplete = ({listaModificadoresObject: lists}: Lists) =>
  lists.every(list => isInRange(list) && list.modificadoresObjectSelccionados.every(areListsValid))

export const isSingleChoice = ({minPermitted, maxPermitted}: Limits) => minPermitted === 1 && maxPermitted === 1

export function selectionRuleText({minPermitted: least, maxPermitted: most}: Limits): string {
  if (least === 0 && most === 0) return 'Opcional'
  if (least === most) return `Debes elegir ${least}`
  if (least > 0 && most > 0) return `Debes elegir entre ${least} y ${most}`
  return least === 0 && most >= 1 ? `Opcional, elegir hasta ${most}` : ''
}

export const isChosen = (option: StoreProduct, {modificadoresObjectSelccionados: chosen}: StoreModifierList) =>
  chosen.some(same(option))

const hasLists = ({listaModificadoresObject: lists}: Lists) => lists.length > 0
const isBelowLeast = (list: StoreModifierList) => countOf(list) < list.minPermitted

/** The last choice of a list that needs one stays; the oldest makes way for one too many. */
export function toggleOption(option: StoreProduct, list: StoreModifierList): void {
  const {minPermitted: least, maxPermitted: most, modificadoresObjectSelccionados: chosen} = list
  if (isChosen(option, list)) {
    if (least === 1 && (most <= 1 || chosen.length < 2)) return
    list.modificadoresObjectSelccionados = chosen.filter(other => !same(option)(other))
    return
  }
  const [oldest, ...others] = chosen
  if (oldest && chosen.length >= most) {
    for (const nested of oldest.listaModificadoresObject) nested.modificadoresObjectSelccionados = []
    list.modificadoresObjectSelccionados = [...others, option]
  } else {
    list.modificadoresObjectSelccionados = [...chosen, option]
  }
}

const onlyOption = (list: StoreModifierList) => {
  const [option, ...others] = list.modificadoresObject
  const isForced = list.minPermitted === list.maxPermitted && others.length === 0
  return isForced && option && !hasLists(option) ? option : undefined
}

/** What costs nothing and leaves no choice is chosen from the start. */
export function chooseForced({listaModificadoresObject: lists}: Lists): void {
  for (const list of lists) {
    const option = onlyOption(list)
    if (option?.precio === 0 && !isChosen(option, list)) toggleOption(option, list)
  }
}

export function isSectionCompleted(list: StoreModifierList): boolean {
  if (onlyOption(list)) return true
  const {modificadoresObjectSelccionados: chosen} = list
  return chosen.length > 0 && !chosen.some(option => option.listaModificadoresObject.some(isBelowLeast))
}

export function isSectionInitiallyExpanded(list: StoreModifierList): boolean {
  const {minPermitted: least, maxPermitted: most, modificadoresObjectSelccionados: chosen} = list
  const nested = chosen.flatMap(option => option.listaModificadoresObject)
  const isOpenEnded = (inner: StoreModifierList) =>
    inner.minPermitted === 0 && countOf(inner) === 0 && inner.modificadoresObject.length > 0
  if (nested.some(isOpenEnded)) return true
  if (least < 1 && !(least === 0 && most === 0)) return true
  if (chosen.length === least) return nested.some(isBelowLeast)
  const [option, ...others] = list.modificadoresObject
  return !(option && others.length === 0 && !hasLists(option))
}

/** What stands in the card under a chosen option that has options of its own. */
export function nestedRow(option: StoreProduct): {title: string; suffix: string} {
  const {listaModificadoresObject: lists, categoriaId} = option
  const action = categoriaId === drinksCategoryId ? 'Sabor bebida' : 'Modificar Ingredientes'
  const isOpen = lists.some(list => countOf(list) === 0)
  const demand = lists.some(isBelowLeast) ? ' (obligatorio)' : ' (opcional)'
  return {title: lists.every(isInRange) ? action : 'Requiere selección', suffix: isOpen ? demand : ''}
}

/** Whether the options of an option are to be asked for as soon as it is chosen. */
export const needsNestedChoice = ({listaModificadoresObject: [first]}: Lists) =>
  !!first && countOf(first) !== first.minPermitted

export const chosenOptions = ({listaModificadoresObject: lists}: Lists) =>
  lists.flatMap(({modificadoresObjectSelccionados: chosen}) => chosen)

/** With its options and theirs. */
export const unitPrice = (product: StoreProduct) =>
  [product, ...chosenOptions(product), ...chosenOptions(product).flatMap(chosenOptions)].reduce(
    (sum, {precio}) => sum + precio,
    0,
  )

/** "Grande • Hamburguesa [Queso, Tocino]" */
export const optionsSummary = (product: StoreProduct) =>
  chosenOptions(product)
    .map(option => {
      const nested = chosenOptions(option).map(({nombre}) => nombre.trim())
      return nested.length ? `${option.nombre} [${nested.join(', ')}]` : option.nombre
    })
    .join(' • ')

/** Somebody in the store makes it: the product itself, or a variant in a combo. */
export const needsPreparation = (product: StoreProduct) =>
  product.tienePreparacion ||
  (isCombo(product) && chosenOptions(product).some(({tienePreparacion}) => tienePreparacion))

/** Chooses what was chosen in an earlier copy of the product. False when some of it is no longer offered. */
export function chooseAgain(product: Lists, earlier: Lists): boolean {
  return earlier.listaModificadoresObject.every(before => {
    const list = product.listaModificadoresObject.find(same(before))
    return before.modificadoresObjectSelccionados.every(option => {
      const offered = list?.modificadoresObject.find(same(option))
      if (!list || !offered) return false
      list.modificadoresObjectSelccionados.push(offered)
      return chooseAgain(offered, option)
    })
  })
}

/** What is chosen is to be the very option that can be chosen, not a copy of it. */
export function linkChosen({listaModificadoresObject: lists}: Lists): void {
  for (const list of lists) {
    list.modificadoresObject.forEach(linkChosen)
    list.modificadoresObjectSelccionados = list.modificadoresObjectSelccionados.flatMap(
      chosen => list.modificadoresObject.find(same(chosen)) ?? [],
    )
  }
}
