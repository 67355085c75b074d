import {readFileSync, writeFileSync} from 'node:fs'
import {prepareZXingModule, writeBarcode} from 'zxing-wasm/writer'

const width = 640
const height = 480

/** A code, and for how many seconds the camera sees it. After the last one the video starts again. */
export type Scene = [code: string, seconds: number]

/** Writes a video of these codes, which Chromium uses as its camera. */
export async function writeVideo(file: string, scenes: Scene[]): Promise<void> {
  const wasm = readFileSync(require.resolve('zxing-wasm/writer/zxing_writer.wasm'))
  prepareZXingModule({overrides: {wasmBinary: wasm.buffer as ArrayBuffer}})
  const frames: Buffer[] = [Buffer.from(`YUV4MPEG2 W${width} H${height} F1:1 Ip A1:1 C420jpeg\n`)]
  for (const [code, seconds] of scenes) {
    const frame = Buffer.concat([Buffer.from('FRAME\n'), await picture(code)])
    frames.push(...Array<Buffer>(seconds).fill(frame))
  }
  writeFileSync(file, Buffer.concat(frames))
}

async function picture(code: string) {
  const {symbol, error} = await writeBarcode(code, {format: 'QRCode'})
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
