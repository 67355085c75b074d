/*
 * Shows the PIN that opens a locker, as text and as a QR code, and lets the user save or share it
 * as a picture. The shipment comes from the tracking store and is reloaded while the page is open,
 * so the PIN can change or disappear under the user's eyes. Each PIN is drawn as an SVG card, and
 * the PictureFile made from that card does the saving and sharing through a ref. Without a PIN the
 * page closes itself.
 */
import {observer} from 'mobx-react-lite'
import {useEffect, useRef, useState} from 'react'
import {StyleSheet, Text, View} from 'react-native'
import {Heading} from '@/design/Heading'
import {Outdated} from '@/design/loading/Outdated'
import {useFresh} from '@/design/loading/useLoadable'
import {closeScreen, type Routes} from '@/design/navigation'
import {kitCardBorder, kitGreyText, kitNavyText, kitWhite} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {QrCode} from '@/design/pictures/QrCode'
import {Screen} from '@/design/Screen'
import {useScreenSize} from '@/design/screen'
import {Tap} from '@/design/Tap'
import {bodyTextStyle14, buildTextStyle, mediumTextStyle, mediumTextStyle12, subtitleTextStyle} from '@/design/text'
import {useBusyGuard} from '@/design/useBusyGuard'
import {log} from '@/platform/log'
import {PictureFile, type PictureFileHandle} from '@/platform/media/PictureFile'
import {useEffectEvent} from '@/platform/useEffectEvent'
import {showCourierNotice} from '../courierNotice'
import {cardSize, drawLockerQrCard} from './lockerQrCard'
import {tracking} from './TrackingStore'

/**
 * The texts also serve as React keys, so no two may be equal. The number beside each one comes
 * from its position.
 */
const steps = [
  'Dirígete al locker y presiona "Retirar un paquete" en la pantalla.',
  'Escanea tu código QR o ingresa el PIN de 6 dígitos.',
  'Retira tu pedido, cierra la puerta y confirma en pantalla.',
]

type Props = {route: {key: string; params: Routes['/nimbo/retiro']}}

export const LockerPickupScreen = observer(function LockerPickupScreen({route}: Props) {
  const {width} = useScreenSize()
  const opened = tracking().shipment(route.params.number)
  // The defaults make a shipment that is not loaded look like one without a PIN, so both end in
  // leave().
  const {orderId = '', lockerPIN: pin = '', lockerPinExpiry = ''} = opened.value ?? {}
  // The parcel may have been collected meanwhile.
  useFresh(opened.load)
  // Empty until the first drawing is done. Until then no PictureFile is mounted, file.current is
  // null and the two tiles do nothing.
  const [card, setCard] = useState('')
  // The code may have expired between the tap and this page, but a reloaded page knows nothing yet.
  const [isKnown] = useState(!!opened.value)
  // Keeps only the digits of the number: 'A-123 45' gives '12345_locker_qr'.
  const fileName = `${orderId.replace(/\D/g, '')}_locker_qr`
  const file = useRef<PictureFileHandle>(null)
  // Wrapped so that the effect below can call it and still depend on the PIN alone.
  const leave = useEffectEvent(() => {
    closeScreen(route.key)
    // isKnown keeps its value from the first render, so a shipment that arrives later without a
    // PIN closes the page with no notice.
    if (isKnown) showCourierNotice('Este código de retiro ya no está vigente')
  })
  // Runs again when a reload changes the PIN: a new one is drawn as a new card, and one that has
  // gone closes the page.
  useEffect(() => {
    if (pin) void drawLockerQrCard(pin).then(setCard)
    else leave()
  }, [pin])

  // Three outcomes: a truthy result brings the success notice, an error brings the failure notice,
  // and a falsy result, such as undefined before the card is drawn, brings none.
  const save = useBusyGuard(async () => {
    try {
      if (await file.current?.save(`${fileName}.png`)) {
        showCourierNotice('QR descargado exitosamente.', 'success')
      }
    } catch (error) {
      log.debug('[saveLockerQr] error ', error)
      showCourierNotice('No se pudo descargar el código QR. Por favor, inténtalo nuevamente.')
    }
  })
  // An error here is only logged, where save also tells the user.
  const share = useBusyGuard(async () => {
    try {
      await file.current?.share(`${fileName}_temp.png`)
    } catch (error) {
      log.debug('[shareLockerQr] error ', error)
    }
  })

  // The QR code holds the PIN itself, so scanning and typing give the locker the same value. It
  // takes three quarters of the screen width, 300 on a screen of 400. The PictureFile at the end
  // takes its size from the module that draws the card, which keeps the two in step.
  return (
    <Screen contentStyle={styles.page}>
      <Outdated of={opened} />
      <Heading size={14} weight={400} color={kitGreyText}>
        Pin de retiro
      </Heading>
      <Text style={buildTextStyle({color: kitNavyText, size: 32, weight: 700})}>{pin}</Text>
      <QrCode text={pin} size={width * 0.75} logo="logo_nimbo_round_corners.svg" />
      {!!lockerPinExpiry && (
        <Text style={[bodyTextStyle14(kitGreyText), styles.validity]}>
          Código valido hasta el <Text style={mediumTextStyle(kitGreyText)}>{lockerPinExpiry}</Text>. Después de esa
          fecha tu paquete será devuelto al vendedor.
        </Text>
      )}
      <View style={styles.steps}>
        {steps.map((text, index) => (
          <View key={text} style={styles.step}>
            <View style={styles.number}>
              <Text style={mediumTextStyle12(kitWhite)}>{index + 1}</Text>
            </View>
            <Text style={[subtitleTextStyle({color: kitNavyText}), styles.text]}>{text}</Text>
          </View>
        ))}
      </View>
      <View style={styles.tiles}>
        <Tile label="Descargar" icon="icon_download.svg" onPress={save} />
        <Tile label="Compartir" icon="icon_share_alt.svg" onPress={share} />
      </View>
      {!!card && <PictureFile ref={file} svg={card} {...cardSize} />}
    </Screen>
  )
})

/**
 * The result type of onPress is unknown so that plain and asynchronous handlers both fit.
 */
function Tile({label, icon, onPress}: {label: string; icon: string; onPress: () => unknown}) {
  return (
    <Tap onPress={onPress} style={styles.tile}>
      <Picture name={icon} size={24} />
      <Text style={bodyTextStyle14(kitNavyText)}>{label}</Text>
    </Tap>
  )
}

/**
 * A radius of 12 on a box of 24 makes the step number a circle, and flex: 1 gives the two tiles
 * equal widths.
 */
const styles = StyleSheet.create({
  page: {alignItems: 'center', rowGap: 12},
  validity: {textAlign: 'center', marginBottom: 12},
  steps: {alignSelf: 'stretch', rowGap: 12, marginBottom: 12},
  step: {flexDirection: 'row', alignItems: 'center', columnGap: 20},
  number: {
    width: 24,
    height: 24,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 12,
    backgroundColor: kitNavyText,
  },
  text: {flex: 1},
  tiles: {alignSelf: 'stretch', flexDirection: 'row', columnGap: 12},
  tile: {
    flex: 1,
    alignItems: 'center',
    rowGap: 8,
    paddingVertical: 16,
    borderWidth: 1,
    borderRadius: 16,
    borderColor: kitCardBorder,
  },
})
