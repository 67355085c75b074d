/*
 * Lists one level of the help centre as rows to tap: its subsections or, in a section without any,
 * its articles. Sections come with the level, while articles are requested once such a section is
 * shown. Each tap passes on the current level, because the breadcrumb of the next page is built
 * from its trail.
 */
import {StyleSheet, Text, View} from 'react-native'
import {PageScroll} from '@/design/lists/PageScroll'
import {Loaded} from '@/design/loading/Loaded'
import {useLoadable} from '@/design/loading/useLoadable'
import {kitBlue, kitGreyText, kitNavyText, kitSurfaceBlue} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {Tap} from '@/design/Tap'
import {bodyTextStyle14} from '@/design/text'
import {fetchHelpCenterSectionArticles} from './helpCenterApi'
import {openHelpCenterArticle, openHelpCenterSection, type HelpCenterLevel} from './HelpCenterLevel'

/**
 * A level with subsections has no `lowest`, and one made from a section without any has its id
 * there. If both are lacking, the help centre has no section to start from, and a notice is shown.
 */
export function HelpCenterList({level}: {level: HelpCenterLevel}) {
  return (
    <PageScroll contentContainerStyle={styles.list}>
      {level.sections.map(section => (
        <Row key={section.id} name={section.name} onPress={() => openHelpCenterSection(section, level)} />
      ))}
      {level.lowest !== undefined && <Articles section={level.lowest} level={level} />}
      {!level.sections.length && level.lowest === undefined && <NoArticles where="el centro de ayuda" />}
    </PageScroll>
  )
}

/**
 * A component of its own, because a hook can't be called conditionally: the request is made only
 * when `lowest` is set and this is rendered.
 */
function Articles({section, level}: {section: number; level: HelpCenterLevel}) {
  const articles = useLoadable(() => fetchHelpCenterSectionArticles(section))
  return (
    <Loaded of={articles} text="😕 Lo sentimos ha ocurrido un error obteniendo la sección de ayuda">
      {known =>
        known.length ? (
          known.map(article => (
            <Row key={article.id} name={article.name} onPress={() => openHelpCenterArticle(article, level)} />
          ))
        ) : (
          <NoArticles where="esta sección" />
        )
      }
    </Loaded>
  )
}

const NoArticles = ({where}: {where: string}) => (
  <Text style={[bodyTextStyle14(kitGreyText), styles.nothing]}>{`Aún no hay artículos en ${where}.`}</Text>
)

function Row({name, onPress}: {name: string; onPress: () => unknown}) {
  return (
    <Tap onPress={onPress} style={styles.row}>
      <Text style={[bodyTextStyle14(kitNavyText), styles.name]}>{name}</Text>
      <View style={styles.arrow}>
        <Picture name="chevron_right.svg" width={20} height={20} color={kitBlue} />
      </View>
    </Tap>
  )
}

/**
 * `maxWidth` keeps a long name from taking the space of the arrow, and the automatic margin moves
 * the arrow to the right end after a short one.
 */
const styles = StyleSheet.create({
  list: {paddingHorizontal: 24, paddingBottom: 24, rowGap: 8},
  row: {
    minHeight: 56,
    flexDirection: 'row',
    alignItems: 'center',
    paddingHorizontal: 16,
    paddingVertical: 12,
    borderRadius: 8,
    backgroundColor: kitSurfaceBlue,
  },
  name: {maxWidth: '83.3%'},
  arrow: {marginLeft: 'auto'},
  nothing: {textAlign: 'center', paddingVertical: 24},
})
