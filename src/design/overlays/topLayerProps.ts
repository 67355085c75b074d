import type {ReactNode} from 'react'

export type TopLayerProps = {
  children: ReactNode
  /** Nothing below can be used meanwhile, by a screen reader neither. */
  isModal?: boolean
}
