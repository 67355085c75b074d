/*
 * Checks how a raw record of the back end becomes a shipment, and what is derived from its steps.
 * The helper builds a complete record, from which each test changes or removes a part. Missing
 * data should leave the rest of the shipment readable.
 */
import {expect, test} from 'vitest'
import {awaitsPayment, cardStatus, reachedState, readShipment, visibleStates} from './trackedShipment'

type Step = [state: string, more?: {tipo?: string; exception?: string}]

/**
 * Names the steps "Paso 1", "Paso 2" and so on; they must differ, because dates and delivery are
 * matched by name. `more` replaces whole fields of the record.
 */
const shipment = (steps: Step[], more: object = {}) =>
  readShipment({
    alias: 'Polera',
    estados_base: steps.map(([state, options], index) => ({
      nombre: `Paso ${index + 1}`,
      detail: '',
      exception: '0',
      tipo: 'mandatory',
      state,
      ...options,
    })),
    destino: {comuna: 'Maipú', region: 'Metropolitana'},
    favorito: 'true',
    fechas_macro_estados: [20251103, 20251101],
    macro_estados: ['Paso 2', 'Paso 1'],
    notificaciones: {push: true, sms: false, email: false},
    nro_os: '1234567890',
    payment_type: 'EPP',
    pin_locker: null,
    visible: '1',
    ...more,
  })

// What counts is whether the last step that isn't pending is completed. In the third row that is
// step 3, although step 2 is still current.
test.each([
  ['completed completed current', false],
  ['completed completed pending', true],
  ['completed current completed', true],
  ['current pending pending', false],
])('a shipment whose steps are %s: delivered %s', (states, delivered) => {
  expect(shipment(states.split(' ').map(state => [state])).delivered).toBe(delivered)
})

test('only the latest step has a date, and an optional step is shown once it was reached', () => {
  const optional = {tipo: 'optional'}
  const item = shipment([['completed'], ['current'], ['pending', optional], ['pending']])
  // "Paso 2" is the first entry of `macro_estados`, so it gets the first date, as text.
  expect(item.states.map(({date}) => date)).toEqual(['', '20251103', '', ''])
  expect(visibleStates(item).map(({stateName}) => stateName)).toEqual(['Paso 1', 'Paso 2', 'Paso 4'])
  expect(reachedState(item)?.stateName).toBe('Paso 2')
  expect(item).toMatchObject({destination: 'Maipú, Metropolitana', isFavorite: true, showVoucher: true, lockerPIN: ''})
})

test('a problem decides the colour of the card, and the last mandatory step its text', () => {
  const trouble = {tipo: 'optional', exception: '1'}
  // The latest reached step is "Paso 2", whose problem makes the card amber. As it is optional,
  // the text comes from "Paso 1".
  expect(cardStatus(shipment([['completed'], ['current', trouble], ['pending']]))).toEqual({
    text: 'Paso 1',
    color: '#F8B731',
  })
})

test.each([
  ['one of the dates', {fechas_macro_estados: [20251103, null]}, {}],
  ['the dates', {fechas_macro_estados: undefined, macro_estados: null}, {}],
  ['its destination', {destino: undefined}, {destination: ''}],
  ['notifications', {notificaciones: undefined}, {wantPush: undefined, wantSms: undefined, wantMail: undefined}],
  [
    'one kind of them',
    {notificaciones: {sms: false, email: true}},
    {wantPush: undefined, wantSms: false, wantMail: true},
  ],
  ['the star and the alias', {favorito: undefined, alias: null}, {isFavorite: undefined, alias: undefined}],
  ['its steps', {estados_base: undefined}, {delivered: undefined, states: []}],
  [
    'a known state of its last step',
    {estados_base: ['completed', 'returned'].map(state => ({nombre: state, tipo: 'mandatory', state}))},
    {delivered: undefined, states: []},
  ],
  [
    'the names of its steps',
    {estados_base: ['completed', 'current'].map(state => ({nombre: '', tipo: 'mandatory', state}))},
    {delivered: undefined, states: []},
  ],
])('a shipment whose record lacks %s is shown with the data that it has', (_, more, expected) => {
  const item = shipment([['completed'], ['current']], more)
  expect(item).toMatchObject(expected)
  // Without readable steps `delivered` is `undefined`, not `false`, so such a shipment does not
  // ask for payment despite its type "EPP".
  expect([item.orderId, awaitsPayment(item)]).toEqual(['1234567890', item.delivered === false])
})
