import {randomBytes} from '@/platform/phone/randomBytes'

const digits = '0123456789abcdefghijklmnopqrstuvwxyzABCDEFGHIJKLMNOPQRSTUVWXYZ'

/** Returns a whole number in base 62, and `''` for 0. */
export function toBase62(value: number): string {
  let text = ''
  for (let rest = value; rest > 0; rest = Math.floor(rest / 62)) text = digits[rest % 62] + text
  return text
}

const currentEpochSeconds = () => Math.floor(Date.now() / 1000)

/** Creates the id of a payment or of a request to the wallet: 40 characters. */
export function generateTransactionId(): string {
  const random = hexNumbers(randomUuid(), [11, 11, 10])
  const timed = hexNumbers(timeUuid(), [11, 11, 10])
  const head = random.map((number, at) => toBase62(number + timed[at]!)).join('')
  const tail = hexNumbers(randomUuid(), [10, 10, 12]).map(toBase62).join('')
  return `${exactly(29, toBase62(currentEpochSeconds()) + head)}X${exactly(10, tail)}`
}

const exactly = (length: number, text: string) => text.padEnd(length, '0').slice(0, length)

function hexNumbers(hex: string, lengths: number[]): number[] {
  let at = 0
  return lengths.map(length => parseInt(hex.slice(at, (at += length)), 16))
}

function randomHex(bytes: number): string {
  return Array.from(randomBytes(bytes), byte => byte.toString(16).padStart(2, '0')).join('')
}

/** Returns a random UUID (RFC 4122) without hyphens. */
export function randomUuid(): string {
  const hex = randomHex(16)
  return `${hex.slice(0, 12)}4${hex.slice(13, 16)}${variant(hex[16]!)}${hex.slice(17)}`
}

const variant = (digit: string) => (8 + (parseInt(digit, 16) % 4)).toString(16)

const gregorianOffsetMs = 12_219_292_800_000
let ticks = 0
let clockAndNode = ''

function timeUuid(): string {
  ticks = (ticks + 1) % 10_000
  if (!clockAndNode) {
    const hex = randomHex(8)
    // An odd first byte marks the node as random and not as a network address.
    clockAndNode = `${variant(hex[0]!)}${hex.slice(1, 5)}1${hex.slice(6)}`
  }
  const time = (BigInt(Date.now() + gregorianOffsetMs) * 10_000n + BigInt(ticks)).toString(16).padStart(15, '0')
  return `${time.slice(7)}${time.slice(3, 7)}1${time.slice(0, 3)}${clockAndNode}`
}
