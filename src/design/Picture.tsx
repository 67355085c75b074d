import {useEffect, useMemo, useSyncExternalStore} from 'react'
import {View, type DimensionValue, type ViewStyle} from 'react-native'
import {log} from '@/platform/log'
import {Motion} from './motion/Motion'
import {pictureKey, tinted} from './pictures/drawing'
import {startPictures} from './pictures/start'
import {Vector} from './pictures/Vector'
import type {AnyText} from '@/values/records'

type Props = {
  /** File name with or without its folder: "lib/assets/svg/back_arrow.svg". */
  name: string
  /** Width. The height follows from the drawing. */
  size?: DimensionValue
  width?: DimensionValue
  height?: DimensionValue
  /** Replaces the colour of all parts that are not transparent. */
  color?: string
  fit?: 'contain' | 'cover' | 'fill'
  /** Text for screen readers. Without it the picture is decorative and hidden from them. */
  label?: AnyText
}

const fits = {contain: 'xMidYMid meet', cover: 'xMidYMid slice', fill: 'none'}

/** Shows the drawing for an image file name. The frame keeps its size while the drawing loads. */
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
  // Starts and ends in the middle: with reduced motion the line of light stays there.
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

/**
 * Returns a drawing for use outside React, for example on a map. Except for those of the first screens, drawings are
 * available after `fetchPictures`.
 */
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

/** Loads all pictures except those of the first screens. The first picture that is shown does this by itself. */
export function fetchPictures(): Promise<void> {
  return (fetching ??= import('./pictures/catalogue').then(
    fetched => {
      catalogue = fetched
      for (const listener of listeners) listener()
    },
    error => {
      log.error('[Picture] The pictures could not be fetched', error)
      fetching = undefined
      // Tries again while pictures are missing on the screen.
      if (listeners.size > 0) setTimeout(fetchPictures, 3000)
    },
  ))
}
