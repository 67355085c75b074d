/*
 * Compares unpack with Node's own zlib on a text that spans many pieces.
 */
import {deflateSync} from 'node:zlib'
import {expect, test} from 'vitest'
import {unpack} from './unpack'

test('a long text is decompressed completely, wherever its pieces end, and a damaged one throws', async () => {
  const text = Array.from({length: 60_000}, (_, index) => `${index} Ñuñoa €`).join('')
  // Breaks the Base64 into lines of 76 characters, which unpack has to remove.
  const packed = deflateSync(text).toString('base64').replace(/.{76}/g, '$&\n')
  expect(await unpack(packed)).toBe(text)
  await expect(unpack('no packed text')).rejects.toThrow()
  await expect(unpack(packed.slice(0, 40_000))).rejects.toThrow()
})
