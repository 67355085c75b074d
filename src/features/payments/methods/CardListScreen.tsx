/*
 * Shows the user's payment methods from the session and fetches them anew when it opens. The list
 * is read from `userDataState`, not from the result of the request, so the observer draws again
 * whenever that list changes. Methods known from earlier stay on the page while the request runs
 * or after it fails. Adding and editing are left to `addMethod` and `editMethod`.
 */
import {observer} from 'mobx-react-lite'
import {StyleSheet, Text, View} from 'react-native'
import {Heading} from '@/design/Heading'
import {Loaded} from '@/design/loading/Loaded'
import {Outdated} from '@/design/loading/Outdated'
import {useLoadable} from '@/design/loading/useLoadable'
import {OrvelButton} from '@/design/OrvelButton'
import {kitGreyText, kitNavyText} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {Screen} from '@/design/Screen'
import {bodyTextStyle16, buildTextStyle} from '@/design/text'
import {userDataState} from '@/session/appState'
import {fetchPaymentMethods} from '@/session/paymentMethods/fetchPaymentMethods'
import {isCard, walletMethod} from '@/session/paymentMethods/paymentMethods'
import {lacks} from '@/values/records'
import {addMethod} from './addMethod'
import {AddPaymentMethodTile} from './AddPaymentMethodTile'
import {editMethod, OptionsButton} from './editMethod'
import {PaymentMethodTile} from './PaymentMethodTile'
import {WalletArea} from './WalletArea'

/** The user's wallet and cards, each with its options. */
export const CardListScreen = observer(function CardListScreen() {
  const loaded = useLoadable(fetchPaymentMethods)
  const {formasDePago: methods} = userDataState.current
  // With nothing to show yet, loading or its error takes the whole page. An empty list that has
  // been loaded goes on to the normal page, with its notice that there are no cards.
  if (!methods.length && !loaded.value) {
    return (
      <Screen title="Tarjetas" contentStyle={styles.middle}>
        <Loaded of={loaded} title="😕 Lo sentimos" text="Ha ocurrido un error obteniendo los métodos de pago">
          {() => null}
        </Loaded>
      </Screen>
    )
  }
  // `undefined` when a method could not be read: it may be the wallet or a card.
  const hasNoWallet = lacks(methods, ({kind}) => kind === 'wallet')
  // Also `undefined` when a method could not be read. That counts as false below, so the page
  // lists the cards that it knows and doesn't claim that there are none.
  const hasNoCard = lacks(methods, isCard)
  // The wallet's area is left out while it is unknown whether there is a wallet, because it would
  // otherwise offer to activate one that may exist. A `bes` account gets its other name on a copy
  // made for the tile, while the options work with the method as it is stored.
  return (
    <Screen title="Tarjetas">
      <Outdated of={loaded} />
      {hasNoWallet !== undefined && (
        <View style={styles.wallet}>
          <WalletArea wallet={walletMethod(methods)} />
        </View>
      )}
      <Heading size={16} style={styles.heading}>
        Tus tarjetas
      </Heading>
      {hasNoCard ? (
        <View style={styles.empty}>
          <Notice
            title="No tienes tarjetas"
            text="Aquí puedes agregar la tarjeta de tu banco para pagar en app Orvel"
          />
          <OrvelButton label="Agregar tarjeta" wide onPressed={addMethod} />
        </View>
      ) : (
        <View style={styles.list}>
          {methods.filter(isCard).map(method => (
            <PaymentMethodTile
              key={method.code}
              method={method.kind === 'bes' ? {...method, name: 'Cuenta Rut'} : method}
              action={<OptionsButton method={method} onPress={() => editMethod(method)} />}
            />
          ))}
          <AddPaymentMethodTile onPress={addMethod} />
        </View>
      )}
    </Screen>
  )
})

/**
 * Stands in for the list when the user surely has no card. The button below it starts the same
 * `addMethod` as the last tile of the list.
 */
const Notice = ({title, text}: {title: string; text: string}) => (
  <View style={styles.notice}>
    <Picture name="card_icon.svg" width={180} />
    <Text style={buildTextStyle({color: kitNavyText, size: 18, weight: 700})}>{title}</Text>
    <Text style={[bodyTextStyle16(kitGreyText), styles.centred]}>{text}</Text>
  </View>
)

/**
 * `middle` centres the loading state on an otherwise empty page, and `centred` keeps the notice's
 * text to a narrow column.
 */
const styles = StyleSheet.create({
  middle: {justifyContent: 'center', rowGap: 32},
  wallet: {marginTop: 16, marginBottom: 32},
  heading: {marginBottom: 12},
  list: {rowGap: 12},
  empty: {paddingVertical: 24, rowGap: 32},
  notice: {alignItems: 'center', rowGap: 8},
  centred: {textAlign: 'center', maxWidth: 280},
})
