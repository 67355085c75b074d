import {Directory, File, Paths} from 'expo-file-system'
import {shareAsync} from 'expo-sharing'
import {useImperativeHandle, useRef, type ComponentType} from 'react'
import {View} from 'react-native'
import {SvgXml, type Svg, type XmlProps} from 'react-native-svg'
import type {PictureFileProps} from './pictureFileProps'

export type {PictureFileHandle} from './pictureFileProps'

const type = 'image/png'
const scale = 3
const Drawing = SvgXml as ComponentType<XmlProps & {ref: React.Ref<Svg>}>

/** A drawing that is never seen on the screen, only saved or shared as an image. */
export function PictureFile({svg, width, height, ref}: PictureFileProps) {
  const drawing = useRef<Svg>(null)
  useImperativeHandle(ref, () => {
    const draw = () =>
      new Promise<string>((resolve, reject) => {
        if (!drawing.current) return reject(new Error('nothing has been drawn'))
        drawing.current.toDataURL(resolve, {width: width * scale, height: height * scale})
      })
    return {
      async save(name) {
        const picture = await draw()
        const folder = await Directory.pickDirectoryAsync().catch(() => undefined)
        folder?.createFile(name, type).write(picture, {encoding: 'base64'})
        return !!folder
      },
      async share(name) {
        const file = new File(Paths.cache, name)
        const picture = await draw()
        file.create({overwrite: true})
        try {
          file.write(picture, {encoding: 'base64'})
          await shareAsync(file.uri, {mimeType: type})
        } finally {
          // What it shows may open a locker.
          file.delete()
        }
      },
    }
  }, [width, height])
  return (
    <View aria-hidden style={{position: 'absolute', left: -2 * width}}>
      <Drawing ref={drawing} xml={svg} width={width} height={height} />
    </View>
  )
}
