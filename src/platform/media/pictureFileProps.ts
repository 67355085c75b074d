import type {Ref} from 'react'

export type PictureFileHandle = {
  /** False when the person has thought better of it. */
  save(name: string): Promise<boolean>
  share(name: string): Promise<void>
}

export type PictureFileProps = {
  /** The whole drawing, as wide and high as it says itself. */
  svg: string
  width: number
  height: number
  ref: Ref<PictureFileHandle>
}
