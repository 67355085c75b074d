/*
 * Renders the detail page with variations of one promotion and checks its buttons, its analytics
 * events and its validity text. The base promotion can be redeemed at a till, and each case
 * changes what it needs through `show`. Analytics is mocked, so that the reported events can be
 * read from its calls.
 */
import {render, screen} from '@testing-library/react'
import {afterEach, beforeEach, expect, test, vi} from 'vitest'
import {firebaseGenericTag} from '@/platform/analytics'
import {appRemoteSettings} from '@/session/remoteSettings'
import type {Promotion} from '@/session/userData'
import {displayText} from '@/values/records'
import {PromotionDetailScreen} from './PromotionDetailScreen'

vi.mock('@/platform/analytics', () => ({firebaseGenericTag: vi.fn()}))

/**
 * Meets every condition of `isPromotionQuickRedeemable`, so a case that changes one field shows
 * the effect of that field alone.
 */
const promotion: Promotion = {
  IdPromocion: 1,
  codigoPromocion: 'PROMO1',
  CodigoImagen: displayText(''),
  CodigoImagenGrande: displayText(''),
  CodigoTipoPromocion: 'PROMOCION_003',
  FechaCreacion: '2026-03-05 14:07:00',
  FechaExpiracion: '2026-04-05T09:00:00',
  DescripcionPromocion: displayText('Hamburguesa, papas y bebida'),
  DescripcionPromocionLarga: displayText(''),
  TituloPromocion: 'Combo',
  codigoEmpresa_validacion: ['TINDRA'],
  codigoCliente_validacion: ['DRAVIPERSONAS'],
  BotonCallToAction: null,
  MostrarEnHome: '1',
}
const button = {accion: 'navegador', textoBoton: 'Ver más', mostrar: true, url: ''}

// The setting is shared module state that the redeemability check reads, so it is switched on
// before each test and off again afterwards.
beforeEach(() => void (appRemoteSettings.promotionCallToAction = true))
afterEach(() => {
  appRemoteSettings.promotionCallToAction = false
  vi.clearAllMocks()
})

const show = (changes: Partial<Promotion> = {}) =>
  render(<PromotionDetailScreen route={{params: {promotion: {...promotion, ...changes}}}} />)

/**
 * Prefers the `aria-label`, and falls back to the text for buttons without one. The names come in
 * document order, which is why "Cerrar" stands between the link in the page and the button below
 * it.
 */
const buttons = () => screen.getAllByRole('button').map(shown => shown.getAttribute('aria-label') ?? shown.textContent)

// A call to action removes both redemption controls even when it is disabled or has no text
// itself.
test.each([
  ['can be used at a till', {}, ['¿Cómo canjear promoción?', 'Cerrar', '¡Lo quiero!']],
  ['has a button of its own', {BotonCallToAction: button}, ['Cerrar', 'Ver más']],
  ['has a disabled button', {BotonCallToAction: {...button, mostrar: false}}, ['Cerrar']],
  ['has a button without a text', {BotonCallToAction: {...button, textoBoton: ''}}, ['Cerrar']],
  ['is of another type', {CodigoTipoPromocion: 'PROMOCION_001'}, ['Cerrar']],
  ['is for other shops', {codigoEmpresa_validacion: ['LUMBA']}, ['Cerrar']],
  ['is for other channels', {codigoCliente_validacion: []}, ['Cerrar']],
])('the buttons of a promotion that %s', (_, changes, expected) => {
  show(changes)
  expect(buttons()).toEqual(expected)
})

test('promotions can’t be used at a till while the remote settings disable it', () => {
  appRemoteSettings.promotionCallToAction = false
  show()
  expect(buttons()).toEqual(['Cerrar'])
  expect(firebaseGenericTag).not.toHaveBeenCalled()
})

test('the buttons are reported once, however often the page is rendered', () => {
  // Both renders get the same promotion object. A copy would change the effect's dependencies and
  // be reported again.
  const {rerender} = render(<PromotionDetailScreen route={{params: {promotion}}} />)
  rerender(<PromotionDetailScreen route={{params: {promotion}}} />)
  const reported = vi.mocked(firebaseGenericTag).mock.calls.map(([name, {boton_cta} = {}]) => [name, boton_cta])
  expect(reported).toEqual([
    ['boton_ver', 'cRaComoCanjearPromocion'],
    ['boton_ver', 'cRaLoQuieroPromocion'],
  ])
})

// `getByText` throws unless exactly one element matches, so each call is a check. The three pages
// stay in the document together, so each search needs a text that the other pages don't show.
test('the page shows how long a promotion is valid, and leaves out unknown dates', () => {
  show()
  screen.getByText('Promoción válida desde el 05/03/2026 a las 14:07 hasta el 05/04/2026 a las 09:00')
  show({FechaCreacion: undefined})
  screen.getByText('Promoción válida hasta el 05/04/2026 a las 09:00')
  show({FechaExpiracion: 'pronto', TituloPromocion: 'Sin fecha'})
  screen.getByText('Sin fecha')
})
