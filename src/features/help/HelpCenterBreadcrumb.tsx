/*
 * Draws the trail of the help centre as a vertical list, with a dot for each level and a line
 * joining them. The last level is the page itself and stands out by colour, weight and a larger
 * dot.
 */
import {StyleSheet, Text, View} from 'react-native'
import {kitDisabledText, kitNavyText, kitWhite, withOpacity} from '@/design/palette'
import {useScreenSize} from '@/design/screen'
import {buildTextStyle} from '@/design/text'

/** Names of the levels above this page, and of the page itself. */
export function HelpCenterBreadcrumb({trail}: {trail: string[]}) {
  // On a screen 1000 high the header is at least 50 high, and a longer trail makes it grow.
  const {height} = useScreenSize()
  return (
    <View role="list" aria-label="Estás en" style={[styles.header, {minHeight: height * 0.05}]}>
      {trail.map((name, level) => {
        const isLast = level === trail.length - 1
        // The position serves as key because two levels may have the same name.
        return (
          <View key={level} role="listitem" style={styles.item}>
            <View style={styles.marker}>
              {trail.length > 1 && (
                <View style={[styles.line, level === 0 && styles.firstLine, isLast && styles.lastLine]} />
              )}
              <View style={[styles.dot, isLast && styles.lastDot]} />
            </View>
            <Text
              style={[
                buildTextStyle({color: isLast ? kitWhite : kitDisabledText, size: 14, weight: isLast ? 500 : 400}),
                styles.name,
              ]}
            >
              {name}
            </Text>
          </View>
        )
      })}
    </View>
  )
}

/**
 * Distance from the top of an item to the centre of its dot. The small dot starts at 12 and is 8
 * high, the last one starts at 10 and is 12 high, so both are centred at 16. The first line starts
 * there and the last one ends there.
 */
const middle = 16

const styles = StyleSheet.create({
  header: {
    paddingHorizontal: 24,
    paddingTop: 8,
    paddingBottom: 4,
    justifyContent: 'center',
    backgroundColor: kitNavyText,
  },
  item: {flexDirection: 'row', minHeight: 2 * middle},
  marker: {width: 12, marginRight: 12, alignItems: 'center'},
  line: {position: 'absolute', top: 0, bottom: 0, width: 1, backgroundColor: withOpacity(kitWhite, 0.4)},
  firstLine: {top: middle},
  lastLine: {bottom: undefined, height: middle},
  dot: {width: 8, height: 8, marginTop: middle - 4, borderRadius: 4, backgroundColor: kitDisabledText},
  lastDot: {width: 12, height: 12, marginTop: middle - 6, borderRadius: 6, backgroundColor: kitWhite},
  name: {flex: 1, paddingVertical: 6},
})
