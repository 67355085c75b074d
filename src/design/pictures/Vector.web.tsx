import type {CSSProperties} from 'react'
import type {VectorProps} from './vectorProps'

const frames = {
  turn: [{transform: 'rotate(0)'}, {transform: 'rotate(1turn)'}],
  float: [{transform: 'translateY(0)'}, {transform: 'translateY(-6%)'}, {transform: 'translateY(0)'}],
  sweep: [{transform: 'translateY(-34%)'}, {transform: 'translateY(34%)'}, {transform: 'translateY(-34%)'}],
  fade: [{opacity: 1}, {opacity: 0.25}, {opacity: 1}],
}

/** The browser draws the markup itself, which spares the first screen a drawing library. */
export function Vector({box, svg, fit, label, motion, style}: VectorProps) {
  const move = (node: SVGSVGElement | null) => {
    if (!node || !motion || matchMedia('(prefers-reduced-motion: reduce)').matches) return
    const animation = node.animate?.(frames[motion], {
      duration: motion === 'turn' ? 1100 : 1800,
      iterations: Infinity,
      easing: motion === 'turn' ? 'linear' : 'ease-in-out',
    })
    return () => animation?.cancel()
  }
  return (
    <svg
      ref={motion && move}
      viewBox={`0 0 ${box[0]} ${box[1]}`}
      preserveAspectRatio={fit}
      role={label ? 'img' : undefined}
      aria-label={label}
      aria-hidden={label ? undefined : true}
      style={{display: 'block', flexShrink: 0, ...(style as CSSProperties)}}
      dangerouslySetInnerHTML={{__html: svg}}
    />
  )
}
