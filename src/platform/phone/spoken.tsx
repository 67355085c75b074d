import {Children, isValidElement, type ReactNode} from 'react'
import {Platform, type ViewProps} from 'react-native'
import {Announcement, TitleAnnouncement} from './announce'

type Spoken = Pick<ViewProps, 'role' | 'aria-hidden' | 'aria-label' | 'aria-live' | 'accessible' | 'children'>

/**
 * Makes a role do on phones what it does in browsers: alerts, statuses and live regions are announced, and so is a new
 * title. Phones only name these roles.
 */
export function spoken<P extends Spoken>(props: P): P {
  const {role, 'aria-live': live, 'aria-label': label} = props
  if ((!role && !live) || props['aria-hidden']) return props
  if (role === 'heading') return withLast(props, <TitleAnnouncement key="spoken" text={textOf(props)} />)
  if (role === 'alert' || role === 'status' || live) {
    // Android would announce its own live regions a second time.
    return withLast({...props, 'aria-live': undefined}, <Announcement key="spoken" text={textOf(props)} />)
  }
  // VoiceOver skips a plain view, whatever its label.
  const isPicture = role === 'img' || role === 'progressbar'
  return Platform.OS === 'ios' && isPicture && label ? {accessible: true, ...props} : props
}

/** Adds a last child, and keeps the state of the others when a role comes and goes. */
const withLast = <P extends Spoken>(props: P, last: ReactNode): P => ({
  ...props,
  children: [...(Array.isArray(props.children) ? (props.children as ReactNode[]) : [props.children]), last],
})

type Part = {'aria-hidden'?: boolean; 'aria-label'?: string; text?: unknown; children?: ReactNode}

/** Returns the text that a screen reader finds in an element. */
export function textOf({'aria-hidden': isHidden, 'aria-label': label, text, children}: Part): string {
  if (isHidden) return ''
  if (label) return label
  if (children === undefined && typeof text === 'string') return text
  const parts = Children.toArray(children)
  // Only a sentence contains strings. Other parts stand below each other, and the screen reader pauses between them.
  const isSentence = parts.some(part => !isValidElement(part))
  const texts = parts.map(part => (isValidElement<Part>(part) ? textOf(part.props) : (part as string)))
  return texts.filter(Boolean).join(isSentence ? '' : '\n')
}
