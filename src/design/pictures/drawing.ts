/** The colours of drawings. The name is short because drawings use it often. */
export const ink = {
  blue: '#002df9',
  bright: '#0062f7',
  sky: '#9ac0fe',
  ice: '#e7edf8',
  mist: '#f5f7ff',
  navy: '#24328c',
  text: '#0c122d',
  grey: '#657085',
  silver: '#a7b7ce',
  white: '#ffffff',
  amber: '#ffb020',
  green: '#12b76a',
  red: '#eb5f5f',
  coral: '#ff6b4a',
  violet: '#6a4cff',
  skin: '#f5b78c',
  tan: '#eba95f',
  black: '#000000',
}

export const box = (x: number, y: number, width: number, height: number, round: number, fill: string) =>
  `<rect x="${x}" y="${y}" width="${width}" height="${height}" rx="${round}" fill="${fill}"/>`
export const disc = (x: number, y: number, radius: number, fill: string) =>
  `<circle cx="${x}" cy="${y}" r="${radius}" fill="${fill}"/>`
export const area = (path: string, fill: string) => `<path d="${path}" fill="${fill}"/>`
export const placed = (x: number, y: number, scale: number, svg: string) =>
  `<g transform="translate(${x} ${y}) scale(${scale})">${svg}</g>`
export const turned = (degrees: number, svg: string) => `<g transform="rotate(${degrees} 50 50)">${svg}</g>`

/** A part that moves while the rest of the drawing stands still. */
export type Moving = {svg: string; motion: 'turn' | 'float' | 'fade' | 'sweep'}

/** Width and height of the drawing's own grid, and its shapes as SVG markup. */
export type Drawing = readonly [width: number, height: number, svg: string, moving?: Moving]

/** Draws strokes of equal width on the icons' grid of 24. */
export function line(path: string, color = ink.blue): Drawing {
  return [24, 24, strokes(path, color)]
}

export function strokes(path: string, color: string, width = 2) {
  const shapes = path.startsWith('<') ? path : `<path d="${path}"/>`
  return `<g fill="none" stroke="${color}" stroke-width="${width}" stroke-linecap="round" stroke-linejoin="round">${shapes}</g>`
}

/** Returns the shapes in a single colour. Half-transparent parts stay so. */
export function tinted(svg: string, color: string) {
  const paint = (_: string, use: string, former: string) => {
    const opacity = /^#[\da-f]{8}$/.test(former)
      ? ` ${use}-opacity="${(parseInt(former.slice(7), 16) / 255).toFixed(2)}"`
      : ''
    return `${use}="${color}"${opacity}`
  }
  return `<g fill="${color}">${svg.replace(/(fill|stroke)="(?!none)([^"]*)"/g, paint)}</g>`
}

/** Returns the key of a picture: its name without folder, extension and separators between words. */
export function pictureKey(name: string) {
  const file = name.slice(name.lastIndexOf('/') + 1)
  return file
    .replace(/\.\w+$/, '')
    .replaceAll('-', '_')
    .toLowerCase()
}
