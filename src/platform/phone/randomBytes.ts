import {getRandomBytes} from 'expo-crypto'

/** Bytes from the system's secure source. */
export const randomBytes = (length: number): Uint8Array => getRandomBytes(length)
