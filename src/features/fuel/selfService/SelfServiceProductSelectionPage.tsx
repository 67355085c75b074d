import {observer} from 'mobx-react-lite'
import {useState} from 'react'
import {StyleSheet, Text, View} from 'react-native'
import {askAmount} from '../../../design/AmountEntrySheet'
import {NetworkImage} from '../../../design/NetworkImage'
import {OrvelButton} from '../../../design/OrvelButton'
import {kitBannerBlue, kitNavyText, kitWhite} from '../../../design/palette'
import {Screen} from '../../../design/Screen'
import {buildTextStyle} from '../../../design/text'
import {AppConfig} from '../../../network/endpoints'
import {pesos} from '../../../values/thousands'
import {AmountChip} from '../checkout/AmountChip'
import {FuelCheckout} from '../checkout/FuelCheckout'
import {selfServiceSale} from '../checkout/fuelSales'
import {openCheckout} from '../checkout/openCheckout'
import {Section} from '../checkout/Section'
import {fuelPayment} from '../fuelPayment'
import {SelfServiceSelectionController} from './SelfServiceSelectionController'

/** How much to load, and which fuel; it is paid before it flows. */
export const SelfServiceProductSelectionPage = observer(function SelfServiceProductSelectionPage() {
  const [selection] = useState(() => new SelfServiceSelectionController())
  const {status} = fuelPayment().visit ?? {}
  const {amount, product} = selection
  const goOn = () => {
    if (status && amount && product) openCheckout(new FuelCheckout(selfServiceSale(status, product, amount)))
  }
  return (
    <Screen
      title="Selección de producto"
      margin={0}
      background={kitBannerBlue}
      bottom={
        <View style={styles.bottom}>
          <OrvelButton label="Continuar" wide onPressed={selection.canContinue ? goOn : undefined} />
        </View>
      }
    >
      <View style={styles.panel}>
        <AmountSection selection={selection} />
        <Section title="Combustible" text="Selecciona un tipo de combustible">
          <View role="radiogroup" aria-label="Combustible" style={styles.fuels}>
            {status?.productosDisponibles.map(fuel => (
              <View key={fuel.codigoProducto} style={styles.fuel}>
                <AmountChip
                  label={`${fuel.descripcionProducto === 'Dsl' ? 'D' : fuel.descripcionProducto} ${pesos(fuel.precio)}`}
                  isChosen={fuel.codigoProducto === product?.codigoProducto}
                  onPress={() => selection.selectProduct(fuel)}
                />
              </View>
            ))}
          </View>
        </Section>
        <RefundBanner />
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
      <View role="radiogroup" aria-label="Monto a cargar" style={styles.amounts}>
        {selection.options.map(option => (
          <AmountChip
            key={option}
            label={pesos(option)}
            isChosen={option === selection.amount}
            onPress={() => selection.toggleAmountOption(option)}
          />
        ))}
        <AmountChip label="Otro monto" isOther onPress={type} />
      </View>
    </Section>
  )
})

const RefundBanner = () => (
  <View style={styles.banner}>
    <View style={styles.promise}>
      <Text style={buildTextStyle({color: kitNavyText, weight: 700})}>
        {'¡Carga lo que quieras!\n'}
        <Text style={buildTextStyle({color: kitNavyText, size: 12})}>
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
  bottom: {paddingHorizontal: 24},
  panel: {
    flexGrow: 1,
    padding: 24,
    rowGap: 28,
    borderTopLeftRadius: 24,
    borderTopRightRadius: 24,
    backgroundColor: kitWhite,
  },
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
