/*
 * Checks that the decoder restores packed text exactly and answers damaged input with an empty
 * string.
 */
import {deflateSync} from 'node:zlib'
import {expect, test} from 'vitest'
import {decodeCompressedPayload} from './compressedPayload'

test('compressed text is decompressed, and damaged text returns nothing', () => {
  const text = JSON.stringify({estación: 'Ñuñoa', puntos: Array(500).fill(1)})
  // The line break after every 20 characters must not disturb the decoder.
  const packed = deflateSync(text).toString('base64').replace(/.{20}/g, '$&\n')
  expect(decodeCompressedPayload(packed)).toBe(text)
  expect(decodeCompressedPayload('no packed text')).toBe('')
  expect(decodeCompressedPayload(packed.slice(0, 40))).toBe('')
})
