import {isCombo, same, type StoreModifierList, type StoreProduct} from '../catalogue/products'

/* The rules for choosing options. The choice is stored in the lists of the line's copy of the product. */

/** The options of drinks are flavours, all others are ingredients. */
const drinksCategoryId = '9a1f0c62d47be3580f6a2c91b7d4e8035c6f1ad9'

type Limits = Pick<StoreModifierList, 'minPermitted' | 'maxPermitted'>
type Lists = Pick<StoreProduct, 'listaModificadoresObject'>

const countOf = ({modificadoresObjectSelccionados: chosen}: StoreModifierList) => chosen.length

const isInRange = (list: StoreModifierList) => list.minPermitted <= countOf(list) && countOf(list) <= list.maxPermitted

export const areListsValid = ({listaModificadoresObject: lists}: Lists) => lists.every(isInRange)

/** Returns whether the product can be added to the cart with these options. Checks two levels of options. */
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

/**
 * Selects or deselects an option. The last choice of a mandatory list stays, and a choice beyond the maximum replaces
 * the oldest one.
 */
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

/** Selects options that cost nothing and have no alternative. */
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

/** Returns the texts of the card below a chosen option that has options itself. */
export function nestedRow(option: StoreProduct): {title: string; suffix: string} {
  const {listaModificadoresObject: lists, categoriaId} = option
  const action = categoriaId === drinksCategoryId ? 'Sabor bebida' : 'Modificar Ingredientes'
  const isOpen = lists.some(list => countOf(list) === 0)
  const demand = lists.some(isBelowLeast) ? ' (obligatorio)' : ' (opcional)'
  return {title: lists.every(isInRange) ? action : 'Requiere selección', suffix: isOpen ? demand : ''}
}

/** Returns whether the sheet with the options of an option opens as soon as it is chosen. */
export const needsNestedChoice = ({listaModificadoresObject: [first]}: Lists) =>
  !!first && countOf(first) !== first.minPermitted

export const chosenOptions = ({listaModificadoresObject: lists}: Lists) =>
  lists.flatMap(({modificadoresObjectSelccionados: chosen}) => chosen)

/** Returns the price of one unit, with two levels of options. */
export const unitPrice = (product: StoreProduct) =>
  [product, ...chosenOptions(product), ...chosenOptions(product).flatMap(chosenOptions)].reduce(
    (sum, {precio}) => sum + precio,
    0,
  )

/** For example "Grande • Hamburguesa [Queso, Tocino]". */
export const optionsSummary = (product: StoreProduct) =>
  chosenOptions(product)
    .map(option => {
      const nested = chosenOptions(option).map(({nombre}) => nombre.trim())
      return nested.length ? `${option.nombre} [${nested.join(', ')}]` : option.nombre
    })
    .join(' • ')

/** Returns whether the kitchen has to prepare the product, or a variant in a combo. */
export const needsPreparation = (product: StoreProduct) =>
  product.tienePreparacion ||
  (isCombo(product) && chosenOptions(product).some(({tienePreparacion}) => tienePreparacion))

/** Chooses the same options as in an earlier copy of the product. Returns `false` when one is no longer offered. */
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

/** Replaces copies in the choice by the objects of the list of options, which have to be identical. */
export function linkChosen({listaModificadoresObject: lists}: Lists): void {
  for (const list of lists) {
    list.modificadoresObject.forEach(linkChosen)
    list.modificadoresObjectSelccionados = list.modificadoresObjectSelccionados.flatMap(
      chosen => list.modificadoresObject.find(same(chosen)) ?? [],
    )
  }
}
