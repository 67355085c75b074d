import {Directory, File} from 'expo-file-system'
import {shareAsync} from 'expo-sharing'
import {useImperativeHandle, useRef, type ComponentType} from 'react'
import {Platform, View} from 'react-native'
import {SvgXml, type Svg, type XmlProps} from 'react-native-svg'
import {deleteSharedCopies, sharedCopies} from '../storage/copies'
import type {PictureFileProps} from './pictureFileProps'

export type {PictureFileHandle} from './pictureFileProps'

const type = 'image/png'
const scale = 3
const Drawing = SvgXml as ComponentType<XmlProps & {ref: React.Ref<Svg>}>

/** Where the name is taken, Android adds a number, and an iPhone would refuse. */
function createIn(folder: Directory, name: string): File {
  if (Platform.OS === 'android') return folder.createFile(name, type)
  const file = new File(folder, name)
  file.create({overwrite: true})
  return file
}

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
        if (!folder) return false
        createIn(folder, name).write(picture, {encoding: 'base64'})
        return true
      },
      async share(name) {
        const picture = await draw()
        // What it shows may open a locker. Mails read it long after the person has chosen them: it goes with the next one.
        deleteSharedCopies()
        const file = new File(sharedCopies(), name)
        file.create({intermediates: true})
        file.write(picture, {encoding: 'base64'})
        await shareAsync(file.uri, {mimeType: type})
      },
    }
  }, [width, height])
  return (
    <View aria-hidden style={{position: 'absolute', left: -2 * width}}>
      <Drawing ref={drawing} xml={svg} width={width} height={height} />
    </View>
  )
}
