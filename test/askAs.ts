import {vi} from 'vitest'
import {signedJsonPost} from '@/network/apiClient'
import type {Phone} from '../backend/test/client'

/** Sends the requests of the app's API clients as a user, for tests that mock `src/network/apiClient`. */
export async function askAs(phone: Phone, person: number, isLost = (_operation: string) => false): Promise<Phone> {
  const customer = await phone.signIn({phone: person})
  vi.mocked(signedJsonPost).mockImplementation(async (_request, path, body) => {
    const {status, body: jsonResponse} = await customer.people(path, body)
    if (isLost(String(body.tipoTransaccion))) return {hasError: true, statusCode: 0, jsonResponse: {}} as never
    return {hasError: false, statusCode: status, jsonResponse} as never
  })
  return customer
}
