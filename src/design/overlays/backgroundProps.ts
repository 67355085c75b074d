/*
 * Types the props of a background: its children and a covered flag.
 */
import type {ReactNode} from 'react'

export type BackgroundProps = {isCovered: boolean; children: ReactNode}
