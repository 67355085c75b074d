import {observer} from 'mobx-react-lite'
import {useEffect} from 'react'
import {ScrollView, StyleSheet, Text, View} from 'react-native'
import {useSafeAreaInsets} from 'react-native-safe-area-context'
import {Heading} from '@/design/Heading'
import {BackControl} from '@/design/controls/BackControl'
import {CornerControl} from '@/design/controls/CornerControl'
import {NetworkImage} from '@/design/NetworkImage'
import {openRoute} from '@/design/navigation'
import {OrvelLoader} from '@/design/OrvelLoader'
import {kitBlue, kitDoneGreen, kitGreyText, kitWhite} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {ShimmerBox} from '@/design/lists/ShimmerBox'
import {textSize} from '@/design/paint'
import {useScreenSize} from '@/design/screen'
import {bodyTextStyle14} from '@/design/text'
import {Tile} from '@/design/Tile'
import {AppConfig} from '@/network/endpoints'
import {openHomeScanner} from '@/features/scanner'
import {openEvStationsMap} from '../openEvStationsMap'
import {plan} from '../plan/AmbrelSubscriptionController'

/** Landing page of the charging network. */
export function OutOfChargeChoicesScreen() {
  const {openLanding} = plan()
  useEffect(openLanding, [openLanding])
  return (
    <ScrollView style={styles.screen} contentContainerStyle={styles.page}>
      <EvLandingHeader />
      <View style={styles.choices}>
        <View>
          <Text style={bodyTextStyle14(kitGreyText)}>¿Tu auto se quedó sin carga?</Text>
          <Heading size={20}>Elige qué quieres hacer</Heading>
        </View>
        <EvOptionTile
          icon="ambrel_charger_expansion_panel.svg"
          title="Encontrar un punto de carga"
          subtitle="Usa el mapa y busca el más cercano"
          onPress={() => openEvStationsMap()}
        />
        <EvOptionTile
          icon="icon_barcode.svg"
          title="Escanear el código del cargador"
          subtitle="Usa el escáner para iniciar la carga"
          onPress={openHomeScanner}
        />
        <PlanTile />
      </View>
    </ScrollView>
  )
}

const manage = {title: 'Ver mi suscripción Orvel Ambrel', subtitle: 'Revisa y administra tu plan'}
const subscribe = {title: 'Suscribirme a Orvel Ambrel', subtitle: 'Conoce las tarifas preferenciales'}
const planTexts = {
  basic: subscribe,
  unknown: subscribe,
  business: {...manage, subtitle: 'Revisa tu plan'},
  subscription: manage,
  promotion: manage,
}

const PlanTile = observer(function PlanTile() {
  const {status, known, openSubscriptionSummary} = plan()
  const icon = 'icon_ambrel_add.svg'
  if (!known && (status.isLoading || !status.hasFailed))
    return <EvOptionTile icon={icon} title="Cargando" subtitle="Cargando opciones" isLoading />
  if (known?.plan === undefined) {
    return (
      <EvOptionTile
        icon={icon}
        title="Lo sentimos"
        subtitle="No pudimos cargar esta acción."
        canRetry
        onPress={status.load}
      />
    )
  }
  return <EvOptionTile icon={icon} {...planTexts[known.plan]} onPress={() => openSubscriptionSummary('landing')} />
})

function EvLandingHeader() {
  const {height} = useScreenSize()
  const {top} = useSafeAreaInsets()
  return (
    <View style={[styles.header, {height: height * 0.4}]}>
      <View style={StyleSheet.absoluteFill}>
        <NetworkImage
          url={`${AppConfig.endpoints.evBase}imagenes/ambrel_landing_placeholder.png`}
          loading={
            <View style={styles.loading}>
              <OrvelLoader size={70} />
            </View>
          }
          failure={<View />}
          style={styles.image}
        />
        <View style={styles.shade} />
      </View>
      <View>
        <Picture name="orvel_ambrel_logo_white.svg" width={140} height={40} />
      </View>
      <Heading size={32} weight={500} color={kitWhite} style={[styles.title, {lineHeight: textSize(40)}]}>
        Electromovilidad donde necesites
      </Heading>
      <View style={[styles.bar, {top: top + 16}]}>
        <BackControl on="picture" />
        <CornerControl on="picture" icon="help_icon.svg" label="Ayuda" onPress={() => openRoute('/ambrel/ayuda')} />
      </View>
    </View>
  )
}

type EvOptionTileProps = {
  icon: string
  title: string
  subtitle: string
  onPress?: () => unknown
  canRetry?: boolean
  isLoading?: boolean
}

function EvOptionTile({icon, title, subtitle, onPress, canRetry = false, isLoading = false}: EvOptionTileProps) {
  if (isLoading) return <ShimmerBox width="100%" height={74} borderRadius={16} margin={{}} />
  return (
    <Tile
      picture={icon}
      title={title}
      text={subtitle}
      onPress={onPress}
      end={canRetry ? <Picture name="refresh_balance.svg" width={20} height={20} color={kitBlue} /> : undefined}
    />
  )
}

const styles = StyleSheet.create({
  screen: {flex: 1, backgroundColor: kitWhite},
  page: {paddingBottom: 32},
  header: {
    alignItems: 'center',
    justifyContent: 'center',
    rowGap: 16,
    overflow: 'hidden',
    backgroundColor: kitDoneGreen,
    borderBottomLeftRadius: 32,
    borderBottomRightRadius: 32,
  },
  image: {flex: 1},
  loading: {flex: 1, alignItems: 'center', justifyContent: 'center'},
  shade: {...StyleSheet.absoluteFill, backgroundColor: 'rgba(12, 18, 45, 0.35)'},
  title: {textAlign: 'center', marginHorizontal: 24},
  bar: {position: 'absolute', left: 24, right: 24, flexDirection: 'row', justifyContent: 'space-between'},
  choices: {padding: 24, rowGap: 12},
})
