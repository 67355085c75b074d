import {existsSync, readFileSync, writeFileSync} from 'node:fs'
import {prepareZXingModule, writeBarcode} from 'zxing-wasm/writer'

const width = 640
const height = 480

/**
 * Writes a video that shows this code. Chromium uses the file as its camera, and reads it again for each frame: writing
 * another code into it changes what the camera sees.
 */
export async function writeVideo(file: string, code: string): Promise<void> {
  const wasm = readFileSync(require.resolve('zxing-wasm/writer/zxing_writer.wasm'))
  prepareZXingModule({overrides: {wasmBinary: wasm.buffer as ArrayBuffer}})
  const head = Buffer.from(`YUV4MPEG2 W${width} H${height} F5:1 Ip A1:1 C420jpeg\nFRAME\n`)
  // Overwrites an existing file in place, because an open camera must never find it empty.
  writeFileSync(file, Buffer.concat([head, await picture(code)]), {flag: existsSync(file) ? 'r+' : 'w'})
}

/** Barcodes of products, by the number of their digits. */
const barcodes = {12: 'UPCA', 13: 'EAN13'} as const

async function picture(code: string) {
  const format = (/^\d+$/.test(code) && barcodes[code.length as keyof typeof barcodes]) || 'QRCode'
  const {symbol, error} = await writeBarcode(code, {format})
  if (error) throw new Error(error)
  const image = Buffer.alloc((width * height * 3) / 2, 128)
  image.fill(255, 0, width * height)
  const side = Math.floor(300 / symbol.width)
  const left = Math.floor((width - side * symbol.width) / 2)
  const top = Math.floor((height - side * symbol.height) / 2)
  for (let y = 0; y < side * symbol.height; y++)
    for (let x = 0; x < side * symbol.width; x++)
      image[(top + y) * width + left + x] = symbol.data[Math.floor(y / side) * symbol.width + Math.floor(x / side)]!
  return image
}
