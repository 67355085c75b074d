import {useMemo} from 'react'
import {toQR} from 'toqr'
import {Vector} from './pictures/Vector'

/** For another phone, a till or an attendant's terminal to read. */
export function QrCode({text, size, label = 'Código QR'}: {text: string; size: number; label?: string}) {
  const [modules, svg] = useMemo(() => draw(text), [text])
  return (
    <Vector box={[modules, modules]} svg={svg} fit="xMidYMid meet" label={label} style={{width: size, height: size}} />
  )
}

/** Readers need a light edge, four modules wide. */
const edge = 4

function draw(text: string): [number, string] {
  const cells = toQR(text)
  const side = Math.sqrt(cells.length)
  let path = ''
  cells.forEach((isDark, index) => {
    if (isDark) path += `M${(index % side) + edge} ${Math.floor(index / side) + edge}h1v1h-1z`
  })
  const whole = side + 2 * edge
  return [
    whole,
    `<path d="M0 0h${whole}v${whole}H0z" fill="#fff"/><path d="${path}" fill="#000" shape-rendering="crispEdges"/>`,
  ]
}
