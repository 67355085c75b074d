import {useState} from 'react'
import {StyleSheet, Text, View} from 'react-native'
import {Heading} from '@/design/Heading'
import {CardRow} from '@/design/lists/CardRow'
import {closeRoute} from '@/design/navigation'
import {OrvelButton} from '@/design/OrvelButton'
import {hairline, kitButtonBlue, kitGreyText, kitNavyText, paleGround} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {Tap} from '@/design/Tap'
import {bodyTextStyle14, bodyTextStyle16} from '@/design/text'
import {pesos} from '@/values/thousands'
import {
  getStationAgreements,
  getStationFuels,
  getStationServices,
  showOwnStations,
  type AnyStation,
  type FuelPrice,
  type StationOption,
} from '../data'
import {useAnswer} from './useAnswer'
import {WorldType} from '@/values/enumerations'

type TabProps = {station: AnyStation}

export function FuelTabView({station: {pinCode}}: TabProps) {
  const content = useAnswer(async () => ({
    prices: await getStationFuels(pinCode),
    services: await getStationServices(pinCode, WorldType.gasStation),
    agreements: await getStationAgreements(pinCode),
  }))
  if (!content) return null
  const {prices, services, agreements} = content
  return (
    <>
      {!!prices.length && (
        <>
          <Title text="Precios combustible" />
          <CardRow style={styles.bleed}>
            <View style={styles.line}>
              {prices.map(price => (
                <FuelPriceChip key={price.code} {...price} />
              ))}
            </View>
          </CardRow>
          {services.length + agreements.length > 0 && <Divider />}
        </>
      )}
      {!!services.length && (
        <>
          <Title text="Servicios disponibles" />
          <ExpandableServiceList services={services} />
        </>
      )}
      {!!agreements.length && (
        <>
          {(!!services.length || !prices.length) && <Divider />}
          <Title text="Convenios" />
          <View style={styles.agreements}>
            {agreements.map(({code, name}) => (
              <View key={code} style={styles.agreement}>
                <Picture name={agreementIconAsset(code)} width={20} height={20} color={kitNavyText} />
                <Text style={[bodyTextStyle16(kitNavyText), styles.agreementName]}>{name}</Text>
              </View>
            ))}
          </View>
        </>
      )}
    </>
  )
}

const agreementIcons: Record<number, string> = {
  9: 'delivery.svg',
  12: 'taxi.svg',
  35: 'time_quarter_to.svg',
  77: 'icon_orvel_business.svg',
}
const agreementIconAsset = (code: number) => agreementIcons[code] ?? 'truck.svg'

export function StoreServicesTabView({station: {pinCode}}: TabProps) {
  const services = useAnswer(() => getStationServices(pinCode, WorldType.food))
  if (!services?.length) return null
  return (
    <>
      <Title text="Servicios disponibles" />
      <ExpandableServiceList services={services} />
    </>
  )
}

/** A station of another company, of which only the prices are known. A button shows Orvel's stations nearby. */
export function CompetitorTabView({station: {pinCode}}: TabProps) {
  const prices = useAnswer(() => getStationFuels(pinCode))
  const showOwn = () => {
    void showOwnStations.run()
    closeRoute()
  }
  return (
    <>
      <Title text="Precios combustible" />
      <View style={styles.prices}>
        {prices?.map(price => (
          <FuelPriceChip key={price.code} {...price} />
        ))}
      </View>
      <OrvelButton wide label="Estaciones Orvel cercanas" onPressed={showOwn} />
    </>
  )
}

const Title = ({text}: {text: string}) => (
  <Heading size={16} weight={500} style={styles.title}>
    {text}
  </Heading>
)

const Divider = () => <View style={styles.divider} />

const FuelPriceChip = ({name, price}: FuelPrice) => (
  <View style={styles.price}>
    <Text style={bodyTextStyle14(kitNavyText)}>{name}</Text>
    <Text style={bodyTextStyle14(kitGreyText)}>{price ? pesos(price) : '—'}</Text>
  </View>
)

const shortList = 6

function ExpandableServiceList({services}: {services: StationOption[]}) {
  const [isLong, setIsLong] = useState(false)
  return (
    <View style={styles.services}>
      {services.slice(0, isLong ? undefined : shortList).map(({code, name}) => (
        <View key={code} style={styles.service}>
          <Picture name="check.svg" width={14} height={14} color={kitNavyText} />
          <Text style={[bodyTextStyle16(kitNavyText), styles.stretch]}>{name}</Text>
        </View>
      ))}
      {services.length > shortList && (
        <Tap onPress={() => setIsLong(!isLong)} expanded={isLong} style={styles.more}>
          <Text style={[bodyTextStyle16(kitButtonBlue), styles.underlined]}>{isLong ? 'Ver menos' : 'Ver más'}</Text>
        </Tap>
      )}
    </View>
  )
}

const styles = StyleSheet.create({
  stretch: {flex: 1},
  title: {marginBottom: 16},
  bleed: {marginHorizontal: -24},
  line: {flexDirection: 'row', columnGap: 8, paddingHorizontal: 24},
  divider: {height: 1, marginVertical: 32, backgroundColor: hairline},
  prices: {flexDirection: 'row', flexWrap: 'wrap', gap: 8, marginBottom: 32},
  price: {
    height: 36,
    flexDirection: 'row',
    alignItems: 'center',
    columnGap: 4,
    paddingHorizontal: 14,
    borderRadius: 24,
    backgroundColor: paleGround,
  },
  agreements: {flexDirection: 'row', flexWrap: 'wrap', gap: 16, marginTop: 8},
  agreement: {flexDirection: 'row', alignItems: 'center', columnGap: 4, maxWidth: '100%'},
  agreementName: {flexShrink: 1},
  services: {marginTop: -4},
  service: {flexDirection: 'row', alignItems: 'center', columnGap: 16, paddingVertical: 12},
  more: {alignSelf: 'flex-start', marginTop: 12},
  underlined: {textDecorationLine: 'underline'},
})
