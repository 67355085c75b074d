import {contains, isField, isHidden, isText, nameOf, roleOf, stateOf, textOf, tidy, type Item} from './drawn'
import type {Hand} from './Hand'
import {boxOf, obey} from './views'

type Wanted = string | RegExp
type RoleOptions = {
  name?: Wanted
  exact?: boolean
  checked?: boolean
  selected?: boolean
  expanded?: boolean
  disabled?: boolean
  includeHidden?: boolean
}
type Filter = {hasText?: Wanted; hasNotText?: Wanted; has?: PhoneLocator; hasNot?: PhoneLocator; visible?: boolean}
type Find = () => Item[]

/** The arguments that Playwright's `expect` passes to `_expect`. */
export type Expected = {
  isNot: boolean
  timeout: number
  expressionArg?: string
  expectedNumber?: number
  expectedValue?: {checked?: boolean}
  expectedText?: {
    string?: string
    regexSource?: string
    regexFlags?: string
    matchSubstring?: boolean
    ignoreCase?: boolean
    normalizeWhiteSpace?: boolean
  }[]
}

export function fits(text: string, wanted: Wanted, exact = false): boolean {
  text = tidy(text)
  if (typeof wanted !== 'string') return wanted.test(text)
  return exact ? text === tidy(wanted) : text.toLowerCase().includes(tidy(wanted).toLowerCase())
}

/** Finds views on a phone's screen, with the interface of Playwright's `Locator`. Its `expect` accepts it. */
export class PhoneLocator {
  readonly _apiName = 'Locator'

  constructor(
    private readonly hand: Hand,
    readonly label: string,
    readonly find: Find,
  ) {}

  toString = () => this.label
  page = () => this.hand.page

  private search(label: string, test: (item: Item) => boolean) {
    return new PhoneLocator(this.hand, `${this.label} ${label}`.trim(), () => {
      const roots = this.label ? this.find() : undefined
      return this.hand
        .items()
        .filter(item => test(item) && (!roots || roots.some(root => root.node !== item.node && contains(root, item))))
    })
  }

  getByRole(role: string, {name, exact, includeHidden, ...states}: RoleOptions = {}) {
    return this.search(`${role} ${name ?? ''}`, item => {
      if (roleOf(item) !== role || (!includeHidden && isHidden(item))) return false
      const state = stateOf(item)
      const fitsState = Object.entries(states).every(([key, wanted]) => !!state[key as keyof typeof state] === wanted)
      return fitsState && (name === undefined || fits(nameOf(item), name, exact))
    })
  }

  getByText(text: Wanted, {exact = false} = {}) {
    const says = (item: Item) => isText(item) && fits(textOf(item), text, exact)
    return this.search(`text ${text}`, item => says(item) && !item.children.some(says))
  }

  getByLabel(text: Wanted, {exact = false} = {}) {
    return this.search(`label ${text}`, ({node}) => {
      const own = node.props.accessibilityLabel
      return typeof own === 'string' && fits(own, text, exact)
    })
  }

  getByPlaceholder(text: Wanted, {exact = false} = {}) {
    return this.search(`placeholder ${text}`, ({node}) => fits(node.props.placeholder ?? '', text, exact))
  }

  /** Supports only `..`, the parent. */
  locator(path: string) {
    if (path !== '..') throw new Error(`A phone has no "${path}": mark the journey`)
    return this.pick('.parent', found => found.flatMap(({parent}) => parent ?? []))
  }

  private pick(label: string, pick: (found: Item[]) => Item[]) {
    return new PhoneLocator(this.hand, this.label + label, () => pick(this.find()))
  }

  first = () => this.pick('.first', found => found.slice(0, 1))
  last = () => this.pick('.last', found => found.slice(-1))
  nth = (place: number) => this.pick(`.nth(${place})`, found => found.slice(place).slice(0, 1))

  or(other: PhoneLocator) {
    return this.pick(` or ${other.label}`, found => {
      const all = new Set([...found, ...other.find()].map(({node}) => node))
      return this.hand.items().filter(({node}) => all.has(node))
    })
  }

  filter({hasText, hasNotText, has, hasNot}: Filter) {
    const holds = (item: Item, inner: PhoneLocator) => inner.find().some(found => contains(item, found))
    return this.pick('.filter', found =>
      found.filter(
        item =>
          (hasText === undefined || fits(textOf(item), hasText)) &&
          (hasNotText === undefined || !fits(textOf(item), hasNotText)) &&
          (!has || holds(item, has)) &&
          (!hasNot || !holds(item, hasNot)),
      ),
    )
  }

  click = () => this.hand.tap(this)
  tap = () => this.hand.tap(this)
  check = async () => {
    if (!stateOf(await this.hand.wait(this)).checked) await this.hand.tap(this)
  }
  fill = (text: string) => this.hand.write(this, text)
  pressSequentially = (text: string) => this.hand.write(this, text)
  press = (key: string) => this.hand.press(this, key)
  focus = async () => this.hand.focus(await this.hand.wait(this))
  scrollIntoViewIfNeeded = () => this.hand.wait(this).then(() => undefined)

  async waitFor({state = 'visible'}: {state?: 'visible' | 'hidden' | 'attached' | 'detached'} = {}) {
    if (state === 'visible' || state === 'attached') await this.hand.wait(this)
    else await this.hand.until(() => !this.find().length, `${this.label} is still there`)
  }

  /** Returns the position. The mouse then moves this view. */
  async boundingBox() {
    const item = await this.hand.wait(this)
    this.hand.held = item
    return boxOf(item.node)
  }

  /** Supports only functions that set `scrollTop`. */
  async evaluate(act: (element: object, value: unknown) => void, value?: unknown) {
    await this.hand.wait(this)
    // The app itself scrolls a new view to its first position a moment later.
    await this.hand.moment()
    const {node} = await this.hand.wait(this)
    const roll = (y: number) => obey(this.hand, node, 'scrollTo', [0, y, false])
    act(Object.defineProperty({}, 'scrollTop', {set: roll}), value)
    await this.hand.moment()
  }

  isVisible = async () => this.find().length > 0
  isEnabled = async () => !isDisabled(await this.hand.wait(this))
  count = async () => this.find().length
  all = async () => this.find().map((_, place) => this.nth(place))
  textContent = async () => textOf(await this.hand.wait(this))
  innerText = async () =>
    textOf(await this.hand.wait(this), '\n')
      .replace(/\n+/g, '\n')
      .trim()
  allTextContents = async () => this.find().map(item => textOf(item))
  inputValue = async () => this.hand.valueOf(await this.hand.wait(this))
  getAttribute = async (name: string) => attributeOf(await this.hand.wait(this), name) ?? null

  /** Called by all matchers of Playwright. */
  async _expect(expression: string, expected: Expected) {
    const end = Date.now() + expected.timeout
    for (;;) {
      const {matches, value} = this.judge(expression, expected)
      if (matches !== expected.isNot) return {matches, received: {value}}
      if (Date.now() > end) return {matches, received: {value}, timedOut: true, log: [this.hand.seen()]}
      await this.hand.moment()
    }
  }

  private judge(expression: string, {expressionArg = '', expectedNumber, expectedValue, expectedText}: Expected) {
    const found = this.find()
    if (expression === 'to.have.count') return {matches: found.length === expectedNumber, value: found.length}
    const [item] = found
    if (expression === 'to.be.hidden' || expression === 'to.be.detached')
      return {matches: !item, value: item ? 'visible' : 'hidden'}
    if (!item) return {matches: false, value: 'nothing'}
    const texts: Record<string, () => string | undefined> = {
      'to.have.text': () => textOf(item),
      'to.have.value': () => this.hand.valueOf(item),
      'to.have.attribute.value': () => attributeOf(item, expressionArg),
      'to.have.accessible.name': () => nameOf(item),
    }
    const read = texts[expression]
    if (read) {
      const value = read()
      return {matches: value !== undefined && !!expectedText?.some(wanted => fitsExpected(value, wanted)), value}
    }
    const facts: Record<string, () => boolean> = {
      'to.be.visible': () => true,
      'to.be.attached': () => true,
      'to.be.in.viewport': () => true,
      'to.be.disabled': () => isDisabled(item),
      'to.be.enabled': () => !isDisabled(item),
      'to.be.checked': () => !!stateOf(item).checked === (expectedValue?.checked ?? true),
      'to.be.focused': () => this.hand.isFocused(item) || this.hand.readerFocus === item.node.handle,
      'to.be.empty': () => !this.hand.valueOf(item),
      'to.have.attribute': () => attributeOf(item, expressionArg) !== undefined,
    }
    const is = facts[expression]
    if (!is) throw new Error(`A phone cannot tell "${expression}": mark the journey`)
    return {matches: is(), value: String(is())}
  }
}

export function fitsExpected(
  text: string,
  {
    string,
    regexSource,
    regexFlags,
    matchSubstring,
    ignoreCase,
    normalizeWhiteSpace,
  }: NonNullable<Expected['expectedText']>[number],
) {
  if (normalizeWhiteSpace) text = tidy(text)
  if (regexSource !== undefined) return new RegExp(regexSource, regexFlags).test(text)
  let wanted = normalizeWhiteSpace ? tidy(string!) : string!
  if (ignoreCase) [text, wanted] = [text.toLowerCase(), wanted.toLowerCase()]
  return matchSubstring ? text.includes(wanted) : text === wanted
}

/** Returns whether this view, or the control around it, is disabled. */
export function isDisabled(item: Item): boolean {
  for (let outer: Item | undefined = item; outer; outer = outer.parent) {
    if (stateOf(outer).disabled || (isField(outer) && outer.node.props.editable === false)) return true
    if (roleOf(outer)) return false
  }
  return false
}

function attributeOf({node: {props}}: Item, name: string): string | undefined {
  const {accessibilityLabel, accessibilityState: state = {}, accessibilityValue: value = {}, placeholder} = props
  const found = {
    'aria-label': accessibilityLabel,
    'aria-valuetext': value.text,
    'aria-valuenow': value.now,
    'aria-checked': state.checked,
    'aria-selected': state.selected,
    'aria-expanded': state.expanded,
    'aria-disabled': state.disabled,
    'aria-busy': state.busy,
    placeholder,
  }[name]
  return found === undefined || found === null ? undefined : String(found)
}
