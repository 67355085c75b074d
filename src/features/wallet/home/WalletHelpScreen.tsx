import {StyleSheet, Text, View} from 'react-native'
import {Heading} from '@/design/Heading'
import {kitCardBorder, kitGreyText, kitNavyText, kitWhite} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {Screen} from '@/design/Screen'
import {Tap} from '@/design/Tap'
import {bodyTextStyle14, subtitleTextStyle} from '@/design/text'
import {callSupport, openSupportChat} from '@/network/support'
import {AmplitudService} from '@/platform/analytics'

const channels = [
  {
    icon: 'help_desk_message_icon.svg',
    title: 'Resuelve tus dudas',
    subtitle: 'Respondemos todas tus preguntas sobre cómo funciona Orvel Pay.',
    open: () => openSupportChat(),
  },
  {
    icon: 'help_desk_phone_icon.svg',
    title: 'Solicitudes o emergencias',
    subtitle: 'Llámanos para resolver tus solicitudes con nuestros ejecutivos.',
    open: callSupport,
  },
]

export function WalletHelpScreen() {
  return (
    <Screen>
      <Heading size={24} style={styles.text}>
        ¿En qué podemos ayudarte?
      </Heading>
      <Text style={[bodyTextStyle14(kitGreyText), styles.text, styles.subtitle]}>
        Canales de ayuda disponibles 24/7
      </Text>
      <View style={styles.channels}>
        {channels.map(({icon, title, subtitle, open}) => (
          <Tap
            key={title}
            reach={0}
            onPress={() => {
              AmplitudService.logEvent('seccionAyuda', {nombre_cta: title})
              return open()
            }}
            style={styles.channel}
          >
            <Picture name={icon} width={48} height={48} />
            <View style={styles.texts}>
              <Text style={subtitleTextStyle({color: kitNavyText})}>{title}</Text>
              <Text style={bodyTextStyle14(kitGreyText)}>{subtitle}</Text>
            </View>
          </Tap>
        ))}
      </View>
    </Screen>
  )
}

const styles = StyleSheet.create({
  text: {textAlign: 'center'},
  subtitle: {marginTop: 8},
  channels: {marginTop: 24, rowGap: 12},
  channel: {
    flexDirection: 'row',
    alignItems: 'center',
    columnGap: 16,
    paddingHorizontal: 20,
    paddingVertical: 17,
    borderWidth: 1,
    borderColor: kitCardBorder,
    borderRadius: 16,
    backgroundColor: kitWhite,
  },
  texts: {flex: 1, rowGap: 4},
})
