import {byName} from '@/values/enumerations'
import type {Reader} from '@/values/records'

/** How its owner can have a card. */
export type Wanted = 'BLOQUEADA' | 'ACTIVA'

type Meaning = {
  /** "new": waits to be activated. "none": there is nothing to use yet, and a new card is offered. */
  stage: 'own' | 'new' | 'none' | 'closed' | 'unknown'
  /** It has its colours. */
  isLive?: boolean
  /** Nothing can be bought with it now. */
  isLocked?: boolean
  /** What its owner can change it to. */
  offers?: Wanted
  /** The issuer is still at it. */
  becomes?: Wanted
  /** Over its face, and on its tile. */
  words?: [face: string, tile: string]
}

/** What each state means to the card's owner. */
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
