import type {Ref} from 'react'

export type PictureFileHandle = {
  /** Returns `false` when the user cancels. */
  save(name: string): Promise<boolean>
  share(name: string): Promise<void>
}

export type PictureFileProps = {
  /** SVG document whose own size is `width` by `height`. */
  svg: string
  width: number
  height: number
  ref: Ref<PictureFileHandle>
}
