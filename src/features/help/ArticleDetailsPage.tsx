/*
 * Shows one help article below its breadcrumb, with the body wrapped in an HTML document. The
 * article arrives whole in the route's params, so nothing is loaded here.
 */
import {useMemo} from 'react'
import {StyleSheet, View} from 'react-native'
import {Heading} from '@/design/Heading'
import {HtmlPage} from '@/platform/pages/htmlPage'
import {rendered} from '@/values/records'
import {articleDocument} from './articleDocument'
import {HelpCenterFrame} from './HelpCenterFrame'
import type {HelpCenterArticle} from './helpCenterApi'

type Props = {route: {params: {article: HelpCenterArticle; trail: string[]}}}

export function ArticleDetailsPage({route}: Props) {
  const {article, trail} = route.params
  // Memoised by article, so that a new render doesn't build the document again.
  const html = useMemo(() => articleDocument(rendered(article.body)), [article])
  return (
    <HelpCenterFrame trail={trail}>
      <Heading size={18} weight={500} style={styles.name}>
        {article.name}
      </Heading>
      <View style={styles.text}>
        <HtmlPage title={article.name} html={html} />
      </View>
    </HelpCenterFrame>
  )
}

/**
 * `flex: 1` gives the document the height left below the heading.
 */
const styles = StyleSheet.create({
  name: {marginHorizontal: 24, marginBottom: 8},
  text: {flex: 1, marginHorizontal: 24},
})
