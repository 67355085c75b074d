/*
 * Builds an SVG text that shows a locker PIN both in digits and as a QR code with a logo in its
 * middle. The shapes come from the picture helpers, and everything is placed on a card of fixed
 * size.
 */
import {drawQr, logoShare} from '@/design/pictures/QrCode'

export const cardSize = {width: 375, height: 667}

const side = 281
const margin = 24

/** Creates a picture of the code, to be saved or sent to the person who collects the parcel. */
export async function drawLockerQrCard(pin: string): Promise<string> {
  const {findPicture} = await import('@/design/pictures/catalogue')
  const [across, , logo] = findPicture('logo_nimbo_round_corners')
  const {width, height} = cardSize
  const [modules, code] = drawQr(pin, true)
  // Centres the white square: (375 - 281) / 2 = 47. The code inside it is 281 - 2 * 24 = 233 wide.
  const [left, top] = [(width - side) / 2, 200]
  const inner = side - 2 * margin
  const logoSide = inner * logoShare
  const line = (y: number, size: number, weight: number, text: string) =>
    `<text x="${width / 2}" y="${y}" font-size="${size}" font-weight="${weight}">${text}</text>`
  const placed = (x: number, y: number, scale: number, shapes: string) =>
    `<g transform="translate(${x} ${y}) scale(${scale})">${shapes}</g>`
  // SVG paints in order, so the square must come before the code, and the logo last.
  return (
    `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}" viewBox="0 0 ${width} ${height}">` +
    `<rect width="${width}" height="${height}" fill="#0062F7"/>` +
    `<g fill="#fff" font-family="sans-serif" text-anchor="middle">` +
    line(126, 14, 400, 'Pin de retiro') +
    line(172, 32, 700, pin) +
    line(top + side + 40, 14, 400, 'Escanea este código QR') +
    line(top + side + 60, 14, 400, 'con el lector del locker.') +
    `</g><rect x="${left}" y="${top}" width="${side}" height="${side}" rx="32" fill="#fff"/>` +
    placed(left + margin, top + margin, inner / modules, code) +
    placed((width - logoSide) / 2, top + (side - logoSide) / 2, logoSide / across, logo) +
    '</svg>'
  )
}
