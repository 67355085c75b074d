/*
 * Renders a page of sample controls, one section at a time. The keys of the sections record become
 * a wrapping row of tabs, and the chosen key, held in state, picks the record whose entries are
 * drawn below as a caption followed by the component. Exhibits are mounted as components of their
 * own, so they can use hooks, and the state they hold is lost when another section is chosen.
 */
import {Fragment, useState} from 'react'
import {Text, View} from 'react-native'
import {kitGreyText, kitNavyText} from '@/design/palette'
import {Screen} from '@/design/Screen'
import {Tap} from '@/design/Tap'
import {captionTextStyle12, scaledDimension, subtitleTextStyle} from '@/design/text'
import {blocks} from './blocks'
import {buttons} from './buttons'
import {choices} from './choices'
import {dialogs} from './dialogs'
import {longTexts} from './longTexts'
import {loyalty} from './loyalty'
import {moving} from './moving'
import {notices} from './notices'
import {pictures} from './pictures'
import {pin} from './pin'
import {rating} from './rating'
import {views} from './views'
import type {Exhibits} from './exhibits'

/**
 * Key order is tab order, and a key is both the visible label and the lookup value. Renaming
 * Botones therefore also means changing the initial state in GalleryScreen: with no match, the
 * lookup falls back to an empty record and the page opens with no exhibits.
 */
const sections: Record<string, Exhibits> = {
  Botones: buttons,
  Avisos: notices,
  Diálogos: dialogs,
  Elegir: choices,
  Moverse: moving,
  Piezas: blocks,
  Vistas: views,
  Imágenes: pictures,
  PIN: pin,
  Evaluar: rating,
  Brio: loyalty,
  'Textos largos': longTexts,
}

export function GalleryScreen() {
  const [section, setSection] = useState('Botones')
  return (
    <Screen title="Galería">
      <View style={{flexDirection: 'row', flexWrap: 'wrap', columnGap: 16}}>
        {Object.keys(sections).map(name => (
          <Tap key={name} selected={name === section} onPress={() => setSection(name)} style={{paddingVertical: 10}}>
            <Text style={subtitleTextStyle({color: name === section ? kitNavyText : kitGreyText})}>{name}</Text>
          </Tap>
        ))}
      </View>
      {Object.entries(sections[section] ?? {}).map(([name, Exhibit]) => (
        <Fragment key={name}>
          {scaledDimension(0.6)}
          <Text style={captionTextStyle12(kitGreyText)}>{name}</Text>
          {scaledDimension(0.2)}
          <Exhibit />
        </Fragment>
      ))}
    </Screen>
  )
}
