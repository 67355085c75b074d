import {useImperativeHandle} from 'react'
import type {PictureFileProps} from './pictureFileProps'

export type {PictureFileHandle} from './pictureFileProps'

const type = 'image/png'
const scale = 3

/** Renders a drawing off the screen, to save or share it as an image. */
export function PictureFile({svg, width, height, ref}: PictureFileProps) {
  useImperativeHandle(ref, () => {
    const draw = async (name: string) => {
      const image = new Image()
      image.src = `data:image/svg+xml,${encodeURIComponent(svg)}`
      await image.decode()
      const canvas = document.createElement('canvas')
      Object.assign(canvas, {width: width * scale, height: height * scale})
      canvas.getContext('2d')!.drawImage(image, 0, 0, canvas.width, canvas.height)
      const picture = await new Promise<Blob | null>(resolve => canvas.toBlob(resolve, type))
      if (!picture) throw new Error('nothing has been drawn')
      return new File([picture], name, {type})
    }
    const save = async (name: string) => {
      const link = document.createElement('a')
      link.href = URL.createObjectURL(await draw(name))
      link.download = name
      link.click()
      // The browser reads the URL only after the click.
      setTimeout(() => URL.revokeObjectURL(link.href), 60_000)
      return true
    }
    return {
      save,
      async share(name) {
        const files = [await draw(name)]
        // Most desktop browsers have no share sheet.
        if (navigator.canShare?.({files})) await navigator.share({files})
        else await save(name)
      },
    }
  }, [svg, width, height])
  return null
}
