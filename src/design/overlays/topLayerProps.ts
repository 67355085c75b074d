import type {ReactNode} from 'react'

export type TopLayerProps = {
  children: ReactNode
  /** Hides everything below from screen readers. */
  isModal?: boolean
}
