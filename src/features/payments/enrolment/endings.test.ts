/*
 * Checks that an ending counts at the end of the URL's path, and not when the address merely
 * carries the same text in its query.
 */
import {expect, test} from 'vitest'
import {additions} from './additions'
import {endingOf} from './endings'

test.each([
  ['tbk', '/security/MPA1/PR/transbankrest/retorno?token=1', 'added'],
  ['tbk', '/otra/retorno', undefined],
  ['tbk', '/pago?vuelta=/security/MPA1/PR/transbankrest/retorno', undefined],
  ['bes', '/banco/fin_flujo2', 'added'],
  ['bes', '/banco/fin_flujo3', 'failed'],
  ['bes', '/banco?siguiente=/fin_flujo1', undefined],
] as const)('%s: %s', (kind, path, ending) => {
  expect(endingOf(`https://banco.example${path}`, additions[kind].endings())).toBe(ending)
})
