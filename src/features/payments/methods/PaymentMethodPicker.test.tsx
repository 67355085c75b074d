/*
 * Checks that an open picker follows the list of methods as it is refreshed. The store starts with
 * an old card while the stubbed server knows only a new one; the new card must become selectable
 * and the old one must vanish, both with the default list and with a `methods` function.
 */
import {screen} from '@testing-library/react'
import {afterEach, expect, test, vi} from 'vitest'
import {showPage} from '@test/showPage'
import {userDataState} from '@/session/appState'
import {isCard, type PaymentMethod} from '@/session/paymentMethods/paymentMethods'
import {pickPaymentMethod} from './PaymentMethodPicker'

afterEach(() => userDataState.forget())

/**
 * Reads the store at each call, so the picker sees the refreshed cards and not a list captured
 * earlier.
 */
const cards = () => userDataState.current.formasDePago.filter(isCard)

test.each([
  ['of all methods', undefined],
  ['of some methods', cards],
])(
  'in a list %s, a card that was added on another phone can be chosen, and a deleted one can’t',
  async (_, methods) => {
    const card = (CodigoFormaPago: string, descripcion_3: string) => ({
      CodigoFormaPago,
      descripcion_3,
      TipoFormaPago: 'ONECLICK',
      descripcion_2: '1234',
      descripcion_1: '',
      favorita: '',
    })
    const data = {formasDePago: [card('new', 'Mastercard')]}
    vi.stubGlobal('fetch', async () => new Response(JSON.stringify({statusCode: '200', data})))
    userDataState.setPaymentMethods([{code: 'old', kind: 'oneclick', name: 'Visa'} as PaymentMethod])
    showPage()
    // Not awaited yet: the promise settles only after the tap below.
    const picked = pickPaymentMethod({methods})
    await screen.findByText('Visa')
    ;(await screen.findByRole('radio', {name: /Mastercard/})).click()
    expect(await picked).toMatchObject({code: 'new'})
    expect(screen.queryByText('Visa')).toBeNull()
  },
)
