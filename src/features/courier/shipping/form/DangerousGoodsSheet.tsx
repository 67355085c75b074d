import {StyleSheet, Text, View} from 'react-native'
import {Heading} from '@/design/Heading'
import {CloseControl} from '@/design/controls/CloseControl'
import {InlineLink} from '@/design/controls/InlineLink'
import {kitGreyText, warningGround} from '@/design/palette'
import {NetworkImage} from '@/design/NetworkImage'
import {OrvelLoader} from '@/design/OrvelLoader'
import {ask} from '@/design/questions'
import {Sheet} from '@/design/Sheet'
import {bodyTextStyle14} from '@/design/text'
import {moduleEndpoints} from '@/network/moduleEndpoints'
import {AmplitudService, firebaseGenericTag} from '@/platform/analytics'
import {launchURL} from '@/platform/launchURL'
import {tagCourierButton} from '../../courierEvents'
import {courierPages} from '../../courierPages'

export function openDangerousGoods(): void {
  firebaseGenericTag('modal_informacion_ver', {
    componenteUi_nombre: 'nimExpEnv_boton_contFormCont',
    id: 47,
    funnel_nombre: 'nimExpEnv',
  })
  AmplitudService.logEvent('verMercanciaPeligrosaNimbo')
  ask(close => <DangerousGoodsSheet onClose={close} />, 'sheet')
}

const picture = 'nimboexpress_shipments_dangerous.png'

const examples = ['Ácidos', 'Alcoholes', 'Combustibles', 'Explosivos', 'Materiales radiactivos', 'Aerosoles']

function DangerousGoodsSheet({onClose}: {onClose: () => void}) {
  const openPage = () => {
    tagCourierButton('nimExpEnv_boton_detalleMercPeli', {isShipping: true})
    return launchURL(courierPages.dangerousGoods)
  }
  const grey = bodyTextStyle14(kitGreyText)
  return (
    <Sheet onClose={onClose} radius={24} label="Mercancías peligrosas">
      <NetworkImage
        url={`${moduleEndpoints().courier.imagesUrl}${picture}`}
        loading={
          <View style={styles.loading}>
            <OrvelLoader size={25} />
          </View>
        }
        placeholder={picture}
        style={styles.picture}
      />
      <CloseControl onPress={onClose} on="picture" place={{top: 16, right: 16}} />
      <View style={styles.texts}>
        <Heading size={20}>Mercancías peligrosas</Heading>
        <Text style={grey}>
          {'Son aquellas materias y objetos  que pueden tener un riesgo para las seguridad o salud de las personas. '}
        </Text>
        <Text style={grey}>Por ejemplo, no transportamos:</Text>
        <View>
          {examples.map(example => (
            <Text key={example} style={grey}>{`    • ${example}`}</Text>
          ))}
        </View>
        <Text style={grey}>
          {'Si necesitas mayor información '}
          <InlineLink text="ingresa aquí" onPress={openPage} />
        </Text>
      </View>
    </Sheet>
  )
}

const styles = StyleSheet.create({
  picture: {width: '100%', height: 200},
  loading: {flex: 1, alignItems: 'center', justifyContent: 'center', backgroundColor: warningGround},
  texts: {padding: 24, rowGap: 12},
})
