import {observer} from 'mobx-react-lite'
import {useContext, useState} from 'react'
import {ScrollView, StyleSheet, Text, View} from 'react-native'
import {SafeAreaInsetsContext} from 'react-native-safe-area-context'
import {ChoiceGroup} from '@/design/controls/ChoiceGroup'
import {ChoiceChip} from '@/design/controls/ChoiceChip'
import {askAmount} from '@/design/fields/AmountEntrySheet'
import {NetworkImage} from '@/design/NetworkImage'
import {OrvelButton} from '@/design/OrvelButton'
import {kitBannerBlue, kitNavyText, kitWhite} from '@/design/palette'
import {Screen} from '@/design/Screen'
import {captionTextStyle12, titleTextStyle16} from '@/design/text'
import {useNeeded} from '@/design/useNeeded'
import {AppConfig} from '@/network/endpoints'
import {pesos} from '@/values/thousands'
import {FuelCheckout} from '../checkout/FuelCheckout'
import {selfServiceSale} from '../checkout/fuelSales'
import {openCheckout} from '../checkout/openCheckout'
import {Section} from '../checkout/Section'
import type {PumpVisit} from '../pump/PumpVisit'
import {SelfServiceSelectionController} from './SelfServiceSelectionController'

/** Choice of amount and fuel, which are paid in advance. */
export const SelfServiceProductSelectionPage = observer(function SelfServiceProductSelectionPage({
  route,
}: {
  route: {params: {visit: PumpVisit}}
}) {
  const [selection] = useState(() => new SelfServiceSelectionController())
  const {visit} = route.params
  const {status} = visit
  useNeeded(!visit.isLeft)
  const {amount, product} = selection
  const insets = useContext(SafeAreaInsetsContext)
  const goOn = () => {
    if (status && amount && product) openCheckout(new FuelCheckout(selfServiceSale(status, product, amount), {visit}))
  }
  return (
    <Screen title="Selección de producto" margin={0} scrolls={false} background={kitBannerBlue}>
      <View style={styles.panel}>
        <ScrollView contentContainerStyle={styles.choices}>
          <AmountSection selection={selection} />
          <Section
            title="Combustible"
            text={
              status?.productosDisponibles.length
                ? 'Selecciona un tipo de combustible'
                : 'No pudimos cargar los combustibles de este surtidor. Escanéalo otra vez.'
            }
          >
            <ChoiceGroup label="Combustible" style={styles.fuels}>
              {status?.productosDisponibles.map(fuel => (
                <View key={fuel.codigoProducto} style={styles.fuel}>
                  <ChoiceChip
                    label={`${fuel.descripcionProducto === 'Dsl' ? 'D' : fuel.descripcionProducto} ${pesos(fuel.precio)}`}
                    isOn={fuel.codigoProducto === product?.codigoProducto}
                    onPress={() => selection.selectProduct(fuel)}
                  />
                </View>
              ))}
            </ChoiceGroup>
          </Section>
          {status?.esAjustable && <RefundBanner />}
        </ScrollView>
      </View>
      <View style={[styles.bottom, {paddingBottom: (insets?.bottom ?? 0) + 16}]}>
        <OrvelButton label="Continuar" wide onPressed={selection.canContinue ? goOn : undefined} />
      </View>
    </Screen>
  )
})

const AmountSection = observer(function AmountSection({selection}: {selection: SelfServiceSelectionController}) {
  const type = async () => {
    const amount = await askAmount({
      title: 'Ingresa un monto',
      description: 'Puedes cargar desde $500 y hasta $149.000 pesos',
      min: 500,
      max: 149_000,
    })
    if (amount) selection.applyCustomAmount(amount)
  }
  return (
    <Section title="Monto a cargar" text="Selecciona un monto a cargar">
      <ChoiceGroup label="Monto a cargar" style={styles.amounts}>
        {selection.options.map(option => (
          <ChoiceChip
            key={option}
            label={pesos(option)}
            isOn={option === selection.amount}
            onPress={() => selection.toggleAmountOption(option)}
          />
        ))}
        <ChoiceChip label="Otro monto" icon="edit.svg" onPress={type} />
      </ChoiceGroup>
    </Section>
  )
})

const RefundBanner = () => (
  <View style={styles.banner}>
    <View style={styles.promise}>
      <Text style={titleTextStyle16(kitNavyText)}>
        {'¡Carga lo que quieras!\n'}
        <Text style={captionTextStyle12(kitNavyText)}>
          Si cargas menos de lo que pagaste, te devolveremos la diferencia.
        </Text>
      </Text>
    </View>
    <NetworkImage
      url={`${AppConfig.endpoints.cashbackTemplatesUrl}qemix_banner.png`}
      fit="contain"
      style={styles.picture}
    />
  </View>
)

const styles = StyleSheet.create({
  panel: {flex: 1, overflow: 'hidden', borderTopLeftRadius: 24, borderTopRightRadius: 24, backgroundColor: kitWhite},
  choices: {padding: 24, rowGap: 28},
  bottom: {paddingHorizontal: 24, paddingTop: 8, backgroundColor: kitWhite},
  amounts: {flexDirection: 'row', flexWrap: 'wrap', gap: 8},
  fuels: {flexDirection: 'row', flexWrap: 'wrap', rowGap: 8},
  fuel: {width: '50%', alignItems: 'flex-start'},
  banner: {
    minHeight: 96,
    flexDirection: 'row',
    alignItems: 'center',
    columnGap: 8,
    paddingLeft: 16,
    borderRadius: 16,
    overflow: 'hidden',
    backgroundColor: kitBannerBlue,
  },
  promise: {flex: 1, paddingVertical: 16},
  picture: {width: 110, height: 96},
})
