/*
 * Gives the gallery sections a common record type and a do-nothing handler.
 */
import type {ComponentType} from 'react'

export type Exhibits = Record<string, ComponentType>

export const nothing = () => {}
