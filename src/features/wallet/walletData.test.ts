/*
 * Feeds `readWalletHome` one complete response and variations of it with keys removed or spoilt.
 * Together the tests draw the line between faults that are replaced by a default or a gap and
 * those that make the whole response unreadable. The fixtures build on each other, from card and
 * bank to account and home, and the tests copy them instead of changing them.
 */
import {expect, test} from 'vitest'
import {UnreadableRecord} from '@/values/records'
import {readWalletHome} from './walletData'

/**
 * Lacks the keys that the list readers need, so it stands for an entry that can't be read.
 */
const odd = {title: 7}
const limit = {minimo: 1, maximo: 10}
const document = {url: '', version: 1}
const card = {tarjetaId: 'uno', tarjetaTipo: 'D'}
const bank = {id: '001', name: 'Banco de la Costa', accountTypes: [{id: 1, name: 'Cuenta Vista'}]}
/**
 * The first card has an object as its ID and the first banner one as its image, so both are
 * unreadable, each next to a readable neighbour.
 */
const account = {
  cuentaId: '71111111',
  cuentaDescripcion: '',
  cuentaEstado: 'ACTIVA',
  cuentaEstadoOrvel: 'ACTIVA',
  cuentaTipo: 'VISTA',
  tipoCuenta: 'NATURAL',
  cuentaSaldo: 5000,
  cuentaSaldoDolares: 5,
  movimientos: [odd],
  tarjetas: [{tarjetaId: {}}, card],
  banners: {bannersDescuentos: [{bannerImage: {}}, {bannerImage: 'cafe.png'}]},
}
/**
 * The second account has neither state nor balance and can't be read. The first is the personal
 * one, without which reading would fail.
 */
const home = {
  usuario: {
    fechaCreacion: 1,
    actualizacionDatosNormativo: {direccion: '', profesion: ''},
    actualizacionTerminosCondiciones: {modalBloqueante: false},
    contadorFormularios: 0,
  },
  cuentas: [account, {cuentaId: '72222222', tipoCuenta: 'COMERCIO'}],
  configuracion: {
    transaccionTipo: [odd],
    filtrosHistorialTransacciones: [odd],
    listaBancos: [odd, bank],
    terminosCondiciones: document,
    terminosCondicionesTarjetaDigital: document,
    terminosCondicionesTarjetaFisica: document,
    politicaPrivacidad: document,
    limites: {
      tefCuentaPropia: limit,
      tefTercero: limit,
      transferenciasinternas: limit,
      recargas: limit,
      recargasCredito: limit,
      abonoEfectivo: limit,
      retiroEfectivo: limit,
    },
  },
}

test('an unreadable entry of a list does not block the wallet; unreadable cards and accounts do not count as missing', () => {
  const {cuentas, configuracion} = readWalletHome(home)
  // Cards and accounts keep `undefined` in place of an unreadable entry, while banners and banks
  // drop it. The maximum balance is the default, since the fixture has none.
  expect(cuentas).toEqual([
    expect.objectContaining({
      cuentaSaldo: 5000,
      saldoMaximo: 1_000_000,
      tarjetas: [undefined, expect.objectContaining(card)],
      banners: expect.objectContaining({bannersDescuentos: [expect.objectContaining({bannerImage: 'cafe.png'})]}),
    }),
    undefined,
  ])
  expect(configuracion.listaBancos).toEqual([{...bank, urlImagenBanco: ''}])
  // Now the only account is unreadable, so no personal one is left, and the error names the key at
  // fault.
  expect(() => readWalletHome({...home, cuentas: [{...account, cuentaSaldo: '$5.000'}]})).toThrow('cuentaSaldo')
})

/**
 * Sets the key to `undefined` and leaves the source as it is. The order of its parameters lets
 * `reduce` use it directly to remove several keys.
 */
const without = (source: object, key: string) => ({...source, [key]: undefined})

test('keys that the response leaves out are unknown, and do not block the wallet', () => {
  const keys = ['cuentaSaldoDolares', 'tarjetas', 'contenidoDinamicoCards', 'banners']
  const usuario = without(without(home.usuario, 'contadorFormularios'), 'actualizacionDatosNormativo')
  const configuracion = ['limites', 'terminosCondiciones'].reduce(without, home.configuracion)
  const read = readWalletHome({usuario, cuentas: [keys.reduce(without, account)], configuracion})
  expect(read.cuentas[0]).toMatchObject({cuentaSaldo: 5000, cuentaSaldoDolares: undefined, tarjetas: undefined})
  // The default title, because a card needs a name for screen readers.
  expect(read.cuentas[0]?.contenidoDinamicoCards.cardHomeOrvelPay.title).toBe('Tarjetas')
  expect(read.usuario.contadorFormularios).toBeUndefined()
  expect(read.configuracion.terminosCondiciones.version).toBeUndefined()
  expect(read.configuracion.limites.transferenciasinternas.maximo).toBe(500_000)
  // Missing accounts give an empty list, unlike accounts that are present but can't be read.
  expect(readWalletHome({usuario: home.usuario}).cuentas).toEqual([])
})

// Each case has to end with the defaults for `tefTercero`, 1 and 500,000, even where the whole
// limit is `null`.
test.each([{minimo: 1}, {minimo: 1, maximo: null}, {minimo: 1, maximo: '500.000'}, null])(
  'with the incomplete limit %j money can still be moved',
  tefTercero => {
    const limites = {...home.configuracion.limites, tefTercero}
    const read = readWalletHome({...home, configuracion: {...home.configuracion, limites}})
    expect(read.configuracion.limites.tefTercero).toEqual({minimo: 1, maximo: 500_000, firstMax: undefined})
  },
)

// "Natural" is readable text, but the kinds are matched in capitals. The account therefore gets
// the kind "empty", and the response fails for lack of a personal account.
test.each([
  ['the kind of the account', {cuentas: [without(account, 'tipoCuenta')]}],
  ['a personal account', {cuentas: [{...account, tipoCuenta: 'Natural'}]}],
  ['the balance', {cuentas: [without(account, 'cuentaSaldo')]}],
  ['whether new terms have to be accepted', {usuario: without(home.usuario, 'actualizacionTerminosCondiciones')}],
])('a response without %s is unreadable', (_, changes) => {
  expect(() => readWalletHome({...home, ...changes})).toThrow(UnreadableRecord)
})
