import {useMemo} from 'react'
import {StyleSheet, Text, View} from 'react-native'
import {kitNavyText} from '@/design/palette'
import {buildTextStyle} from '@/design/text'
import {HtmlPage} from '@/platform/pages/htmlPage'
import {articleDocument} from './articleDocument'
import {HelpCenterFrame} from './HelpCenterFrame'
import type {HelpCenterArticle} from './helpCenterApi'

type Props = {route: {params: {article: HelpCenterArticle; trail: string[]}}}

export function ArticleDetailsPage({route}: Props) {
  const {article, trail} = route.params
  const html = useMemo(() => articleDocument(article.body), [article])
  return (
    <HelpCenterFrame trail={trail}>
      <Text role="heading" style={[buildTextStyle({color: kitNavyText, size: 18, weight: 500}), styles.name]}>
        {article.name}
      </Text>
      <View style={styles.text}>
        <HtmlPage title={article.name} html={html} />
      </View>
    </HelpCenterFrame>
  )
}

const styles = StyleSheet.create({
  name: {marginHorizontal: 24, marginBottom: 8},
  text: {flex: 1, marginHorizontal: 24},
})
