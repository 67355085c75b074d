import {getRandomBytes} from 'expo-crypto'

/** Returns cryptographically secure random bytes. */
export const randomBytes = (length: number): Uint8Array => getRandomBytes(length)
