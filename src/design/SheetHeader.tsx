import {StyleSheet, Text, View} from 'react-native'
import {CloseControl} from './controls/CloseControl'
import {kitNavyText} from './palette'
import {titleTextStyle16} from './text'

/** The title of a sheet, if it has one; the cross at its end closes the sheet around it. */
export const SheetHeader = ({title, icon}: {title?: string; icon?: string}) => (
  <View style={styles.row}>
    {!!title && (
      <Text role="heading" style={[titleTextStyle16(kitNavyText), styles.title]}>
        {title}
      </Text>
    )}
    <CloseControl on="sheet" icon={icon} />
  </View>
)

const styles = StyleSheet.create({
  row: {alignSelf: 'stretch', flexDirection: 'row', alignItems: 'center', justifyContent: 'flex-end', columnGap: 12},
  title: {flex: 1, minWidth: 0},
})
