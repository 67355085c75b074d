/*
 * Shows the prices of sending a bag between two communes. The page loads the regions and communes,
 * then lets each end be picked with a wheel: first the region, then a commune within it. The
 * choices go to the store behind `courierRates()`, and the observers `End` and `Rates` redraw from
 * there. Closing a commune picker requests the prices, which can appear once both communes are
 * known.
 */
import {observer} from 'mobx-react-lite'
import {useEffect} from 'react'
import {StyleSheet, Text, View} from 'react-native'
import {Heading} from '@/design/Heading'
import {CloseControl} from '@/design/controls/CloseControl'
import {Badge} from '@/design/notices/Badge'
import {ChoiceField} from '@/design/fields/ChoiceField'
import {Loaded} from '@/design/loading/Loaded'
import {useFresh, useReturn} from '@/design/loading/useLoadable'
import {closeRoute} from '@/design/navigation'
import {kitButtonBlue, kitGreyText, kitNavyText} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {Screen} from '@/design/Screen'
import {Tile} from '@/design/Tile'
import {bodyTextStyle14, mediumTextStyle, titleTextStyle16} from '@/design/text'
import {showWheelPicker} from '@/design/fields/WheelPicker'
import {courierLogScreenView, FBAppEvents} from '@/platform/analytics'
import {rendered} from '@/values/records'
import {pesos} from '@/values/thousands'
import type {ShipmentQuote} from '../quotesApi'
import {courierRates, type RateEnd} from './RatesStore'

export function RatesScreen() {
  const {places, close} = courierRates()
  useEffect(() => {
    courierLogScreenView(270, '/nimExp_cotizador', 'Nimbo Express - Cotizador envíos', 'nimExp')
    FBAppEvents.tagEvent('nimExp_cotizador')
  }, [])
  useFresh(places.load)
  /** Closes the page and clears the choices, which the system's back button keeps. */
  const leave = () => {
    // The store outlives the page, so without this the next opening would start with the former
    // ends and prices.
    close()
    closeRoute()
  }
  return (
    <Screen
      title="Tamaños y tarifas"
      hasBack={false}
      action={<CloseControl onPress={leave} />}
      contentStyle={styles.page}
    >
      <Loaded of={places}>
        {() => (
          <>
            <End end="origin" title="Dirección de origen" />
            <End end="destination" title="Dirección de destino" />
            <Rates />
          </>
        )}
      </Loaded>
    </Screen>
  )
}

const names = {origin: 'origen', destination: 'destino'}

/** Opens a wheel picker, which selects each row as soon as the wheel reaches it. */
async function choose<Item extends {name: string}>(
  label: string,
  items: Item[],
  chosen: Item | undefined,
  take: (item: Item) => void,
) {
  // Found by name, because each opening of the page loads new objects for the same places.
  const row = items.findIndex(({name}) => name === chosen?.name)
  // `findIndex` gives -1 when nothing is chosen yet or the name is not in the list, and `Math.max`
  // turns that into row 0. A chosen third item gives 2, so the wheel opens there.
  const rows = await showWheelPicker({
    label,
    data: items.map(({name}) => ({value: name})),
    selecteds: [Math.max(0, row)],
    height: 150,
    itemExtent: 50,
    cancelText: '',
    confirmText: 'Listo',
    // Rows passed on the way are stored too, and nothing here puts the former choice back on
    // cancelling.
    onTurn: (_, turned) => take(items[turned]!),
  })
  // The confirmed row is taken once more, which covers a wheel that was never turned; the store
  // ignores a repeat of the same place. Without rows, or with an empty list, `item` is falsy and
  // nothing is taken.
  const item = rows && items[rows[0]!]
  if (item) take(item)
}

const End = observer(function End({end, title}: {end: RateEnd; title: string}) {
  const {ends, regions, communesAt, chooseRegion, chooseCommune, requestRates} = courierRates()
  const {region, commune} = ends[end]
  const [regionLabel, communeLabel] = [`Región de ${names[end]}`, `Comuna de ${names[end]}`]
  // No prices are requested here: another region drops the commune, so the ends cannot both be
  // known right after it. The same region changes nothing.
  const pickRegion = () => choose(regionLabel, regions, region, item => chooseRegion(end, item))
  const pickCommune = async () => {
    await choose(communeLabel, communesAt(end), commune, item => chooseCommune(end, item))
    // Waits for the picker to close, so turning the wheel past ten communes asks for prices once
    // and not ten times. The store requests nothing until the other end has its commune too.
    await requestRates()
  }
  const arrow = <Picture name="chevron_down.svg" size={20} color={kitGreyText} />
  // A `null` handler holds back a field whose list is not ready: the regions before any have
  // loaded, the communes before a region is chosen.
  return (
    <View style={styles.end}>
      <Heading size={16}>{title}</Heading>
      <ChoiceField
        label={regionLabel}
        value={region?.name ?? ''}
        onPress={regions.length ? pickRegion : null}
        trailing={arrow}
      />
      <ChoiceField
        label={communeLabel}
        value={commune?.name ?? ''}
        onPress={region ? pickCommune : null}
        trailing={arrow}
      />
    </View>
  )
})

const Rates = observer(function Rates() {
  const {rates, areEndsKnown} = courierRates()
  if (areEndsKnown) {
    return (
      <Loaded of={rates} title="No pudimos consultar las tarifas">
        {known => <BagRates rates={known} />}
      </Loaded>
    )
  }
  return (
    <View style={styles.nothing}>
      <Picture name="box_icon.svg" size={64} />
      <Text style={[bodyTextStyle14(kitGreyText), styles.centred]}>
        Ingresa la dirección de origen y destino para visualizar resultados
      </Text>
    </View>
  )
})

function BagRates({rates}: {rates: ShipmentQuote[]}) {
  // Loading needs both communes, which `fetchRates` reads unchecked. `Rates` draws this component
  // only while they are known.
  useReturn(courierRates().rates.load)
  const grey = bodyTextStyle14(kitGreyText)
  // The delivery time comes from the first quote alone and stands for the whole list. Without one,
  // the sentence is left out.
  return (
    <View style={styles.rates}>
      <Heading size={16}>Tamaños de bolsas</Heading>
      {!!rates[0]?.slaTime && (
        <Text style={grey}>
          {'Tu producto será entregado en '}
          <Text style={mediumTextStyle(kitNavyText)}>{`${rates[0].slaTime} hábiles`}</Text>
        </Text>
      )}
      {rates.map(({size, sizeLabel, sizeMeasure, sizeDescription, total}) => (
        <Tile
          key={size}
          picture="nimbo_box_icon_with_bg.svg"
          title={`Bolsa ${rendered(sizeLabel)}`}
          badge={<Badge text={sizeMeasure} color={kitButtonBlue} />}
          text={sizeDescription}
          end={<Text style={titleTextStyle16(kitNavyText)}>{pesos(total)}</Text>}
        />
      ))}
    </View>
  )
}

const styles = StyleSheet.create({
  page: {rowGap: 24},
  end: {rowGap: 12},
  nothing: {alignItems: 'center', rowGap: 12, paddingVertical: 32},
  centred: {textAlign: 'center'},
  rates: {rowGap: 8},
})
