/*
 * Shows one carbon project in a sheet, with its picture and place on top and its kind, name,
 * description and optional link below. The project arrives already split into these parts, and
 * closing is left to the caller. The place badge is exported because the project cards draw the
 * same one over their pictures.
 */
import {StyleSheet, Text, View, type StyleProp, type TextStyle} from 'react-native'
import {Heading} from '@/design/Heading'
import {CloseControl} from '@/design/controls/CloseControl'
import {NetworkImage} from '@/design/NetworkImage'
import {OrvelButton} from '@/design/OrvelButton'
import {OrvelButtonStyle} from '@/design/OrvelButtonStyle'
import {kitGreyText, kitNavyText, kitWhite} from '@/design/palette'
import {Sheet} from '@/design/Sheet'
import {textSize} from '@/design/paint'
import {bodyTextStyle14, bodyTextStyle16, mediumTextStyle12} from '@/design/text'
import {launchURL} from '@/platform/launchURL'
import type {CarbonProjectView} from './projectView'

export function CarbonProjectSheet({project, onClose}: {project: CarbonProjectView; onClose: () => void}) {
  const {kind, name, place, image, description, url} = project
  // The name is empty for a title of two words such as "Bosque Nativo", so the sheet's label falls
  // back to the kind. The link button is left out when the address is missing or empty.
  return (
    <Sheet onClose={onClose} label={name || kind}>
      <View>
        <NetworkImage url={image} placeholder="lib/assets/img_fullscreen_placeholder.png" style={styles.image} />
        <PlaceBadge place={place} style={styles.place} />
      </View>
      <CloseControl on="picture" place={{top: 16, right: 16}} />
      <View style={styles.content}>
        <View>
          <Text style={bodyTextStyle14(kitGreyText)}>{kind}</Text>
          <Heading size={24}>{name}</Heading>
        </View>
        <Text style={[bodyTextStyle16(kitGreyText), {lineHeight: textSize(24)}]}>{description}</Text>
        {!!url && (
          <OrvelButton
            label="Ver más iniciativas sostenibles"
            wide
            style={OrvelButtonStyle.outlined}
            onPressed={() => launchURL(url, 'externalApplication')}
          />
        )}
      </View>
    </Sheet>
  )
}

/**
 * The badge is positioned absolutely, so the caller's style has to give its offsets. That style
 * comes last in the list and therefore wins over the badge's own values.
 */
export function PlaceBadge({place, style}: {place: string; style: StyleProp<TextStyle>}) {
  return <Text style={[mediumTextStyle12(kitWhite), styles.badge, style]}>{place}</Text>
}

/**
 * The offsets in "place" count from the view that wraps the picture, not from the sheet, so the
 * badge stays 16 above the picture's lower edge if the height of 176 changes.
 */
const styles = StyleSheet.create({
  image: {height: 176},
  place: {bottom: 16, left: 24},
  content: {padding: 24, rowGap: 16},
  badge: {
    position: 'absolute',
    paddingHorizontal: 10,
    paddingVertical: 4,
    borderRadius: 12,
    overflow: 'hidden',
    backgroundColor: kitNavyText,
  },
})
