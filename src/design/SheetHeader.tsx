/*
 * Lays out a sheet's title beside a `CloseControl`, leaving the title out when it is empty.
 */
import {StyleSheet, View} from 'react-native'
import {Heading} from './Heading'
import {CloseControl} from './controls/CloseControl'
import type {AnyText} from '@/values/records'

/** The title of a sheet, if any, and its close button. */
export const SheetHeader = ({title, icon}: {title?: AnyText; icon?: string}) => (
  <View style={styles.row}>
    {!!title && (
      <Heading size={16} style={styles.title}>
        {title}
      </Heading>
    )}
    <CloseControl on="sheet" icon={icon} />
  </View>
)

/**
 * `flex-end` keeps the close button at the right when no title fills the row.
 */
const styles = StyleSheet.create({
  row: {alignSelf: 'stretch', flexDirection: 'row', alignItems: 'center', justifyContent: 'flex-end', columnGap: 12},
  title: {flex: 1, minWidth: 0},
})
