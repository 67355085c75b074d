/*
 * Shows the carbon projects as a row of cards, each of which opens a sheet with the details. The
 * projects are first turned into views, and their pictures are then fetched in parallel behind a
 * row of shimmers. Cards and sheet share the same view object, so the title is split once per
 * project.
 */
import {observer} from 'mobx-react-lite'
import {useMemo} from 'react'
import {StyleSheet, Text, View} from 'react-native'
import {CardRow} from '@/design/lists/CardRow'
import {Loaded} from '@/design/loading/Loaded'
import {useLoadable} from '@/design/loading/useLoadable'
import {NetworkImage} from '@/design/NetworkImage'
import {kitCardBorder, kitGreyText, kitNavyText, kitWhite} from '@/design/palette'
import {ask} from '@/design/questions'
import {ShimmerBox} from '@/design/lists/ShimmerBox'
import {Tap} from '@/design/Tap'
import {bodyTextStyle14, boldTextStyle, captionTextStyle12} from '@/design/text'
import {AmplitudService} from '@/platform/analytics'
import type {CarbonProject} from '@/session/userData'
import {CarbonProjectSheet, PlaceBadge} from './CarbonProjectSheet'
import {precacheProjectPicture} from './precacheProjectPicture'
import {toProjectView, type CarbonProjectView} from './projectView'

/**
 * The empty list is handled out here, so the row with its hooks and picture loading is mounted
 * only when there is something to load.
 */
export function CarbonProjectsCarousel({projects}: {projects: CarbonProject[]}) {
  if (!projects.length) return <Text style={bodyTextStyle14(kitGreyText)}>No existen proyectos</Text>
  return <ProjectRow projects={projects} />
}

/** Shows all cards at once, when their pictures are loaded. */
const ProjectRow = observer(function ProjectRow({projects}: {projects: CarbonProject[]}) {
  const views = useMemo(() => projects.map(toProjectView), [projects])
  // Gives true if at least one picture arrived. A failed download counts as false instead of
  // rejecting, and a slow one does so after 5000 ms, so one bad picture neither fails the batch
  // nor delays it beyond that.
  const pictures = useLoadable(async () => (await Promise.all(views.map(precacheProjectPicture))).some(Boolean))
  // One shimmer per project, in the card's size of 148 by 174, so the row keeps its dimensions
  // when the cards replace it. Change both sizes together.
  const placeholder = (
    <CardRow style={styles.acrossScreen} contentContainerStyle={styles.row}>
      {views.map((_, index) => (
        <ShimmerBox key={index} width={148} height={174} margin={{}} borderRadius={16} />
      ))}
    </CardRow>
  )
  return (
    <Loaded of={pictures} title="Error al cargar las imágenes" placeholder={placeholder}>
      {() => (
        <CardRow style={styles.acrossScreen} contentContainerStyle={styles.row}>
          {views.map((project, index) => (
            <ProjectCard key={index} project={project} />
          ))}
        </CardRow>
      )}
    </Loaded>
  )
})

function ProjectCard({project}: {project: CarbonProjectView}) {
  const {kind, name, place, image} = project
  // The sheet gets its closing function from the question that shows it. The logged name is empty
  // for a project whose title has just two words.
  const open = () => {
    AmplitudService.logEvent('seleccionProyectoCompHuella', {proyecto: name})
    ask(close => <CarbonProjectSheet project={project} onClose={close} />, 'sheet')
  }
  return (
    <Tap onPress={open} style={styles.card}>
      <NetworkImage url={image} placeholder="lib/assets/img_fullscreen_placeholder.png" style={styles.image} />
      <PlaceBadge place={place} style={styles.place} />
      <View style={styles.texts}>
        <Text numberOfLines={1} style={captionTextStyle12(kitGreyText)}>
          {kind}
        </Text>
        <Text numberOfLines={1} style={boldTextStyle(kitNavyText)}>
          {name}
        </Text>
      </View>
    </Tap>
  )
}

/**
 * Between its borders a card is 172 high. The picture takes 106 of that, which leaves 66 for the
 * two texts and their padding, so each text is held to one line. The hidden overflow cuts the
 * picture to the rounded corners.
 */
const styles = StyleSheet.create({
  acrossScreen: {flexGrow: 0, marginHorizontal: -24},
  row: {paddingHorizontal: 24, columnGap: 12},
  card: {
    width: 148,
    height: 174,
    borderWidth: 1,
    borderRadius: 16,
    borderColor: kitCardBorder,
    overflow: 'hidden',
    backgroundColor: kitWhite,
  },
  image: {height: 106},
  place: {top: 8, left: 8},
  texts: {padding: 12, rowGap: 2},
})
