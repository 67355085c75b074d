import {StyleSheet, Text, View} from 'react-native'
import {kitBlue, kitCardBorder, kitGreyText, kitNavyText, kitWhite, withOpacity} from '../../../design/palette'
import {Picture} from '../../../design/Picture'
import {Tap} from '../../../design/Tap'
import {buildTextStyle} from '../../../design/text'
import {useBusyGuard} from '../../../design/useBusyGuard'

type ProgrammeCardProps = {icon: string; name: string; about: string; onChange: () => unknown}

/** The programme that somebody is in, with the way to another one. */
export function ProgrammeCard({icon, name, about, onChange}: ProgrammeCardProps) {
  const change = useBusyGuard(onChange)
  return (
    <View style={styles.card}>
      <View style={styles.icon}>
        <Picture name={icon} width={24} height={24} />
      </View>
      <View style={styles.texts}>
        <Text style={buildTextStyle({color: kitNavyText, weight: 500})}>{name}</Text>
        <Text style={buildTextStyle({color: kitGreyText, size: 12})}>{about}</Text>
      </View>
      <Tap onPress={change} label="Cambiar programa" reach={6} style={styles.button}>
        <Text style={buildTextStyle({color: kitBlue, size: 12, weight: 500})}>Cambiar</Text>
      </Tap>
    </View>
  )
}

const styles = StyleSheet.create({
  card: {
    flexDirection: 'row',
    alignItems: 'center',
    columnGap: 12,
    padding: 16,
    borderWidth: 1,
    borderColor: kitCardBorder,
    borderRadius: 16,
    backgroundColor: kitWhite,
  },
  icon: {
    width: 40,
    height: 40,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 12,
    backgroundColor: withOpacity(kitBlue, 0.05),
  },
  texts: {flex: 1},
  button: {paddingHorizontal: 16, paddingVertical: 8, borderRadius: 16, backgroundColor: withOpacity(kitBlue, 0.05)},
})
