import {rendered} from '@/values/records'
import type {CSSProperties} from 'react'
import type {VectorProps} from './vectorProps'

/** Renders SVG markup with the browser itself, so that the first screen needs no SVG library. */
export function Vector({box, svg, fit, label, style}: VectorProps) {
  // The class name decides how high contrast changes the picture (see index.html). A picture in a single
  // half-transparent colour is a background and stays as it is.
  const [color, ...others] = new Set(svg.match(/#[\da-f]+/gi))
  const kind = others.length ? 'picture' : color?.length === 7 ? 'icon' : undefined
  return (
    <svg
      className={kind}
      viewBox={`0 0 ${box[0]} ${box[1]}`}
      preserveAspectRatio={fit}
      role={label ? 'img' : undefined}
      aria-label={rendered(label)}
      aria-hidden={label ? undefined : true}
      style={{display: 'block', flexShrink: 0, ...(style as CSSProperties)}}
      dangerouslySetInnerHTML={{__html: svg}}
    />
  )
}
