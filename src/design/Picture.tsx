import {useEffect, useMemo, useSyncExternalStore} from 'react'
import {View, type DimensionValue, type ViewStyle} from 'react-native'
import {log} from '@/platform/log'
import {Motion} from './motion/Motion'
import {pictureKey, tinted} from './pictures/drawing'
import {startPictures} from './pictures/start'
import {Vector} from './pictures/Vector'
import type {AnyText} from '@/values/records'

type Props = {
  /** The file that the screen names, with or without its folder: "lib/assets/svg/back_arrow.svg". */
  name: string
  /** The width; the height follows the drawing. */
  size?: DimensionValue
  width?: DimensionValue
  height?: DimensionValue
  /** Every part that is not transparent takes this colour. */
  color?: string
  fit?: 'contain' | 'cover' | 'fill'
  /** What it says to people who cannot see it; without one it is decoration. */
  label?: AnyText
}

const fits = {contain: 'xMidYMid meet', cover: 'xMidYMid slice', fill: 'none'}

/** The drawing that stands for an image file. Its frame keeps its size while the drawing is being fetched. */
export function Picture({name, size, width = size, height, color, fit = 'contain', label}: Props) {
  const drawing = useDrawing(name)
  const [across, down, svg, moving] = drawing ?? [24, 24, '']
  const shapes = useMemo(() => (color ? tinted(svg, color) : svg), [svg, color])

  const frame: ViewStyle =
    width === undefined && height === undefined
      ? {width: across, height: down}
      : width !== undefined && height !== undefined
        ? {width, height}
        : {width, height, aspectRatio: across / down}
  if (!drawing) return <View style={frame} />

  const box = [across, down] as const
  if (!moving) return <Vector box={box} svg={shapes} fit={fits[fit]} label={label} style={frame} />
  const tall = typeof height === 'number' ? height : typeof width === 'number' ? (width * down) / across : down
  return (
    <View style={frame}>
      <Vector box={box} svg={shapes} fit={fits[fit]} label={label} style={fill} />
      <Motion {...movements[moving.motion](tall)} loops style={fill}>
        <Vector box={box} svg={color ? tinted(moving.svg, color) : moving.svg} fit={fits[fit]} style={fill} />
      </Motion>
    </View>
  )
}

const movements = {
  turn: () => ({frames: [{degrees: 0}, {degrees: 360}], ms: 1100, curve: 'linear' as const}),
  float: (tall: number) => upAndDown(0, tall * -0.05),
  // Ends where it begins, in the middle: there it rests for who wants less motion.
  sweep: (tall: number) => ({
    frames: [0, -0.34, 0, 0.34, 0].map(part => ({y: part * tall})),
    ms: 1800,
    curve: 'linear' as const,
  }),
  fade: () => ({frames: [{opacity: 1}, {opacity: 0.25}, {opacity: 1}], ms: 1800}),
}

const upAndDown = (from: number, to: number) => ({
  frames: [{y: from}, {y: to}, {y: from}],
  ms: 1800,
  curve: 'ease-in-out' as const,
})

const fill: ViewStyle = {position: 'absolute', top: 0, left: 0, width: '100%', height: '100%'}

const listeners = new Set<() => void>()
let catalogue: typeof import('./pictures/catalogue') | undefined

/** For drawings outside of screens, on a map for one; those beyond the start's are there after `fetchPictures`. */
export function findDrawing(name: string) {
  const key = pictureKey(name)
  return startPictures[key] ?? catalogue?.findPicture(key)
}

function useDrawing(name: string) {
  const key = pictureKey(name)
  const find = () => findDrawing(name)
  const drawing = useSyncExternalStore(subscribe, find, find)
  useEffect(() => {
    if (!drawing) void fetchPictures()
    else if (!startPictures[key] && !catalogue?.isListed(key)) log.debug('[Picture] Nobody has drawn', name)
  }, [drawing, key, name])
  return drawing
}

function subscribe(listener: () => void) {
  listeners.add(listener)
  return () => void listeners.delete(listener)
}

let fetching: Promise<void> | undefined

/** Brings all pictures but those of the start; the first one that is shown asks for them by itself. */
export function fetchPictures(): Promise<void> {
  return (fetching ??= import('./pictures/catalogue').then(
    fetched => {
      catalogue = fetched
      for (const listener of listeners) listener()
    },
    error => {
      log.error('[Picture] The pictures could not be fetched', error)
      fetching = undefined
      // The connection may be back soon, and somebody looks at empty frames.
      if (listeners.size > 0) setTimeout(fetchPictures, 3000)
    },
  ))
}
