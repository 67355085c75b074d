import {byName} from '@/values/enumerations'
import type {Reader} from '@/values/records'

/** The states that the user can choose. */
export type Wanted = 'BLOQUEADA' | 'ACTIVA'

type Meaning = {
  /**
   * "own": the user has the card. "new": it waits to be activated. "none": there is no card yet, and one is offered.
   */
  stage: 'own' | 'new' | 'none' | 'closed' | 'unknown'
  /** The card is drawn in colour. */
  isLive?: boolean
  /** The card can't be used for purchases now. */
  isLocked?: boolean
  /** The state that the user can choose next. */
  offers?: Wanted
  /** The issuer is still changing the card to this state. */
  becomes?: Wanted
  /** Texts over the card's face and on its tile. */
  words?: [face: string, tile: string]
}

const meanings = {
  ACTIVA: {stage: 'own', isLive: true, offers: 'BLOQUEADA', words: ['Tarjeta desbloqueada', 'Desbloqueada']},
  BLOQUEANDO: {
    stage: 'own',
    isLive: true,
    isLocked: true,
    becomes: 'BLOQUEADA',
    words: ['Bloqueando...', 'Bloqueando'],
  },
  ACTIVANDO: {stage: 'own', isLocked: true, becomes: 'ACTIVA', words: ['Desbloqueando...', 'Desbloqueando']},
  BLOQUEADA: {stage: 'own', isLocked: true, offers: 'ACTIVA', words: ['Tarjeta bloqueada', 'Bloqueada']},
  BLOQUEADA_DURO: {stage: 'own', isLocked: true, words: ['Tarjeta bloqueada', 'Bloqueada']},
  ASIGNADA: {stage: 'new'},
  CERRADA: {stage: 'closed'},
  CERRADA_DURO: {stage: 'closed'},
  INACTIVO: {stage: 'none'},
  PENDIENTE: {stage: 'none'},
  '': {stage: 'unknown', isLive: true},
} satisfies Record<string, Meaning>

export type CardState = keyof typeof meanings

const states = Object.keys(meanings) as CardState[]

export const readCardState: Reader<CardState> = value => byName(states, value) ?? ''

export const meaningOf = (state: CardState): Meaning => meanings[state]

export const onTheWayTo = (wanted: Wanted): CardState => states.find(state => meaningOf(state).becomes === wanted) ?? ''
