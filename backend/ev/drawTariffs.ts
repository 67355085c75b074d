/*
 * Builds a price table as an SVG picture for the electricity plan. Text pieces and coloured boxes
 * are joined into one string, which `drawLettered` gets together with the picture's size. Boxes
 * come first, because SVG paints later elements over earlier ones.
 */
import {box, ink} from '@/design/pictures/drawing'
import {drawLettered} from '../pictures/drawPoster'

type Tariff = {punta: number; valle: number}

const write = (x: number, y: number, text: string, color: string, more = 'font-weight="500"') =>
  `<text x="${x}" y="${y}" font-size="24" fill="${color}" ${more}>${text}</text>`

/** Draws a table of electricity prices, without and with the plan. */
export function drawTariffs({rapida, semirapida}: {rapida: Tariff; semirapida: Tariff}, saving: number) {
  // Puts the old price, struck through, beside the reduced one 64 units to its right. With a
  // saving of 60, 329 becomes 269.
  const price = (x: number, y: number, pesos: number) =>
    write(x, y, `$${pesos}`, ink.grey, 'text-decoration="line-through"') +
    write(x + 64, y, `$${pesos - saving}`, '#0a7558', 'font-weight="700"')
  const row = (y: number, name: string, {punta, valle}: Tariff) =>
    write(24, y, name, ink.text) + price(270, y, punta) + price(470, y, valle)
  return drawLettered(
    654,
    184,
    box(0, 0, 654, 184, 24, ink.mist) +
      box(0, 0, 654, 62, 0, '#0a7558') +
      write(24, 40, 'Precio por kWh', ink.white, 'font-weight="700"') +
      write(270, 40, 'Punta', ink.white) +
      write(470, 40, 'Valle', ink.white) +
      row(105, 'Carga rápida', rapida) +
      row(156, 'Semi rápida', semirapida),
  )
}
