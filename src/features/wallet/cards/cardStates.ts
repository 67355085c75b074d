import {byName} from '@/values/enumerations'
import type {Reader} from '@/values/records'

type Meaning = {
  /** A new card waits to be activated. */
  stage: 'own' | 'new' | 'closed' | 'unknown'
  /** It has its colours. */
  isLive?: boolean
  /** Nothing can be bought with it now. */
  isLocked?: boolean
  /** The issuer is still at it. */
  isChanging?: boolean
  /** Over its face, and on its tile. */
  words?: [face: string, tile: string]
}

/** What each state means to the card's owner. */
const meanings = {
  ACTIVA: {stage: 'own', isLive: true, words: ['Tarjeta desbloqueada', 'Desbloqueada']},
  BLOQUEANDO: {stage: 'own', isLive: true, isLocked: true, isChanging: true, words: ['Bloqueando...', 'Bloqueando']},
  ACTIVANDO: {stage: 'own', isLocked: true, isChanging: true, words: ['Desbloqueando...', 'Desbloqueando']},
  BLOQUEADA: {stage: 'own', isLocked: true, words: ['Tarjeta bloqueada', 'Bloqueada']},
  BLOQUEADA_DURO: {stage: 'own', isLocked: true, words: ['Tarjeta bloqueada', 'Bloqueada']},
  ASIGNADA: {stage: 'new'},
  CERRADA: {stage: 'closed'},
  CERRADA_DURO: {stage: 'closed'},
  '': {stage: 'unknown'},
} satisfies Record<string, Meaning>

export type CardState = keyof typeof meanings

const states = Object.keys(meanings) as CardState[]

export const readCardState: Reader<CardState> = value => byName(states, value) ?? ''

export const meaningOf = (state: CardState): Meaning => meanings[state]
