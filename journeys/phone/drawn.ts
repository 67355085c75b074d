/*
 * Reads trees of native views into linked items and answers questions about them: what contains
 * what, what can be touched, and which text, name and role a view has. `readScreen` comes first:
 * it collects the visible views and then marks those under covering layers, so `isReachable` is
 * final only when it returns. The other exported functions only read the node and follow the
 * parent and child links made there.
 */
import type {Node} from './Device'

/** A view on the screen, with its parent and children. */
export type Item = {node: Node; parent?: Item; children: Item[]; isReachable: boolean}

/** Returns the props of the React component, with its functions. */
export const propsOf = ({node}: Item): Record<string, unknown> => node.handle.stateNode?.canonical?.currentProps ?? {}
export const stateOf = ({node}: Item) => node.props.accessibilityState ?? {}

/**
 * Matches any presentation with "transparent" in its name, such as "transparentModal" or
 * "containedTransparentModal". A screen without a presentation counts as opaque.
 */
const isOverlay = ({props}: Node) => /transparent/i.test(props.stackPresentation ?? '')

/** Returns all visible views, lowest first: those of the top screen, and of screens below transparent ones. */
export function readScreen(roots: Node[]): Item[] {
  const items: Item[] = []
  const read = (node: Node, parent: Item | undefined, isReachable: boolean): Item | undefined => {
    if (node.props.display === 'none') return undefined
    // Matches types that begin with "RCTText" or contain "TextInput", so nested RCTVirtualText and
    // RCTRawText pass unchecked. An unset `allowFontScaling` fails too, since scaling is the
    // default.
    if (/^RCTText|TextInput/.test(node.type) && node.props.allowFontScaling !== false)
      throw new Error('The system enlarges this text, and not what is around it: see src/platform/phone/Text.tsx')
    const item: Item = {node, parent, children: [], isReachable}
    // Added before its children are read, which keeps the list in drawing order with parents
    // first.
    items.push(item)
    const isStack = node.type === 'RNSScreenStack'
    // Reading starts at the topmost opaque screen. In a stack of opaque A, opaque B and
    // transparent C this is 1: A is skipped, B is visible but out of reach, and C can be touched.
    // If all are transparent it is -1 and all are read.
    const lowest = isStack ? node.children.findLastIndex(screen => !isOverlay(screen)) : 0
    node.children.forEach((child, place) => {
      if (place < lowest) return
      const inner = read(child, item, isReachable && (!isStack || place === node.children.length - 1))
      if (inner) item.children.push(inner)
    })
    return item
  }
  for (const root of roots) read(root, undefined, true)
  // Needs the finished tree, because a cover is recognised by its descendants. The last covering
  // child blocks the siblings before it, but not itself or later ones. Without a cover the index
  // is -1, which Math.max turns into an empty slice; slice(0, -1) would block all but the last
  // child.
  for (const {children} of items) block(children.slice(0, Math.max(0, children.findLastIndex(takesAllTouches))))
  return items
}

/** Returns whether a view covers its earlier siblings and receives all touches on them, as the waiting overlay does. */
function takesAllTouches({node: {type, props}, children}: Item): boolean {
  const {position, top, right, bottom, left, zIndex = 0, pointerEvents} = props
  const isLayer = type === 'RNSFullWindowOverlay'
  const fillsParent = position === 'absolute' && [top, right, bottom, left].every(side => side === 0)
  // A view with a negative zIndex lies behind its siblings and so can't cover them.
  if (!isLayer && (!fillsParent || Number(zIndex) < 0)) return false
  // A window overlay and a "box-none" view catch nothing themselves, so they cover only if a child
  // does.
  return isLayer || pointerEvents === 'box-none' ? children.some(takesAllTouches) : pointerEvents !== 'none'
}

function block(items: Item[]) {
  for (const item of items) {
    item.isReachable = false
    block(item.children)
  }
}

export function contains(outer: Item, inner: Item): boolean {
  // Compares nodes and not items, since each reading of the screen makes new items. A view
  // contains itself.
  for (let item: Item | undefined = inner; item; item = item.parent) if (item.node === outer.node) return true
  return false
}

export const isText = ({node}: Item) => node.type === 'RCTText' || node.type === 'RCTVirtualText'
export const isField = ({node}: Item) => /TextInput/.test(node.type)

export const tidy = (text: string) => text.replace(/\s+/g, ' ').trim()

/**
 * Pieces inside a text join directly, while separate views are kept apart: "To" and "day" in one
 * text give "Today", but in two texts side by side "To day".
 */
export function textOf(item: Item, between = ' '): string {
  if (item.node.type === 'RCTRawText') return item.node.props.text ?? ''
  return item.children.map(child => textOf(child, between)).join(isText(item) ? '' : between)
}

export const isSilent = ({node: {props}}: Item) =>
  !!props.accessibilityElementsHidden || props.importantForAccessibility === 'no-hide-descendants'

export function isHidden(item: Item): boolean {
  return isSilent(item) || (!!item.parent && isHidden(item.parent))
}

/** Whether the view or one around it ignores all touches, for example while its content moves. */
export function ignoresTouches({node, parent}: Item): boolean {
  // Looks at the ancestors as well, because "none" or "box-only" on a container keeps touches from
  // its content.
  const {pointerEvents} = node.props
  return pointerEvents === 'none' || pointerEvents === 'box-only' || (!!parent && ignoresTouches(parent))
}

/** Returns the accessible name. */
export function nameOf(item: Item): string {
  const own = item.node.props.accessibilityLabel
  // An empty label still counts as the name; only a missing one falls through to the placeholder
  // or the children.
  if (own !== undefined && own !== null) return own
  if (isField(item)) return item.node.props.placeholder ?? ''
  if (item.node.type === 'RCTRawText') return item.node.props.text ?? ''
  return item.children
    .filter(child => !isSilent(child))
    .map(nameOf)
    .join(isText(item) ? '' : ' ')
}

/**
 * Translates React Native's roles to the ARIA names that `getByRole` expects; other roles pass
 * unchanged.
 */
const roles: Record<string, string> = {adjustable: 'slider', header: 'heading', image: 'img', imagebutton: 'button'}

export function roleOf(item: Item): string | undefined {
  const {role, accessibilityRole} = item.node.props
  const given = role ?? accessibilityRole
  // A field stays a textbox or searchbox, whatever other role it was given.
  if (isField(item)) return given === 'search' || given === 'searchbox' ? 'searchbox' : 'textbox'
  return given && (roles[given] ?? given)
}
