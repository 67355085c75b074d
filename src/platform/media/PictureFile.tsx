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

/** If the name is taken, Android adds a number, but iOS would throw. */
function createIn(folder: Directory, name: string): File {
  if (Platform.OS === 'android') return folder.createFile(name, type)
  const file = new File(folder, name)
  file.create({overwrite: true})
  return file
}

/** Renders a drawing off the screen, to save or share it as an image. */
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
        // The picture may contain a code that opens a locker, so copies must not stay. A mail app may read the file
        // long after the share sheet has closed, so it is deleted before the next one is shared.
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
