/*
 * Turns the picture catalogues into exhibits, one for each area. Only the keys of a catalogue are
 * used: they go to sheet as picture names. The start pictures come first, and an area that was
 * also called start would replace them in the spread.
 */
import {Text, View} from 'react-native'
import {kitGreyText} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {areas} from '@/design/pictures/catalogue'
import {startPictures} from '@/design/pictures/start'
import {captionTextStyle12} from '@/design/text'
import type {Exhibits} from './exhibits'

/**
 * Returns a component that remembers its names. Underscores are replaced in the caption only, so
 * a_b reads as a b while Picture still receives a_b.
 */
const sheet = (names: string[]) => () => (
  <View style={{flexDirection: 'row', flexWrap: 'wrap', gap: 12}}>
    {names.map(name => (
      <View key={name} style={{width: 96, alignItems: 'center', gap: 4}}>
        <Picture name={name} width={80} height={64} />
        <Text style={[captionTextStyle12(kitGreyText), {textAlign: 'center'}]}>{name.replaceAll('_', ' ')}</Text>
      </View>
    ))}
  </View>
)

/** All pictures by file name, grouped by area of the app. */
export const pictures: Exhibits = Object.fromEntries(
  Object.entries({start: startPictures, ...areas}).map(([area, drawn]) => [area, sheet(Object.keys(drawn))]),
)
