import {observer} from 'mobx-react-lite'
import {StyleSheet, Text, View} from 'react-native'
import {InlineLink} from '@/design/controls/InlineLink'
import {CardRow} from '@/design/lists/CardRow'
import {NetworkImage} from '@/design/NetworkImage'
import {Outdated} from '@/design/loading/Outdated'
import {Notice} from '@/design/notices/Notice'
import {OrvelButton} from '@/design/OrvelButton'
import {kitBannerBlue, kitBlue, kitCardBorder, kitGreyText, kitNavyText} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {Tap} from '@/design/Tap'
import {bodyTextStyle14, boldTextStyle, mediumTextStyle, subtitleTextStyle} from '@/design/text'
import {Tile} from '@/design/Tile'
import {useScreenSize} from '@/design/screen'
import {AddPaymentMethodTile, PaymentMethodTile, refusalOf} from '@/features/payments'
import {openCarDetail} from '../cars/openCarDetail'
import {DiscountNote, StayPill, StayPillPlaceholder} from '../cars/StaySection'
import {AvailableParkingsSection} from '../map/AvailableParkingsSection'
import {showNewAlliance} from '../newAlliance'
import {nameOfCar, SectionTitle} from '../parkingParts'
import {chooseParkingPaymentMethod} from '../payment/chooseParkingPaymentMethod'
import {openParkingScreen} from '../openParkingScreen'
import type {Car} from '../parkingApi'
import {logHomeTap} from '../parkingEvents'
import {parkingHome} from '../ParkingHome'
import {toAllianceTerms} from '../start/toAllianceTerms'

export function ParkingCarsTab() {
  return (
    <>
      <UnknownDebts />
      <ParkingHomeNotice />
      <LinkedCarsSection />
      <AllianceBanners />
      <PaymentMethodSection />
      <AvailableParkingsSection />
    </>
  )
}

const chooseMethod = () => chooseParkingPaymentMethod({onAdd: () => logHomeTap('Agregar Tarjeta')})

const registerCar = (number: number) => openParkingScreen('registration', {number, isFirst: false})

/** Tells that the debts could not be loaded, unless the whole account could not be: the page says that already. */
const UnknownDebts = observer(function UnknownDebts() {
  const {owed, account, notice} = parkingHome()
  if (account.hasFailed) return null
  return <Outdated of={owed} text={notice === 'debt' ? undefined : 'No pudimos saber si tienes cobros pendientes.'} />
})

const ParkingHomeNotice = observer(function ParkingHomeNotice() {
  const {notice, debtTotal} = parkingHome()
  switch (notice) {
    case 'empty':
      return null
    case 'discount':
      return <DiscountNote />
    case 'debt':
      return (
        <Notice kind="warning">
          Tienes una <InlineLink isUnderlined text="deuda pendiente" onPress={() => openParkingScreen('debts')} />
          {`${debtTotal === undefined ? '' : ` por $${debtTotal}`}, evita problemas en tu próxima visita.`}
        </Notice>
      )
    case 'noPaymentMethod':
      return (
        <Notice kind="warning">
          <InlineLink
            isUnderlined
            text="Agrega una tarjeta"
            onPress={() => {
              logHomeTap('Agregar Tarjeta')
              return chooseParkingPaymentMethod()
            }}
          />{' '}
          para utilizar el servicio de pago de estacionamientos
        </Notice>
      )
    case 'neitherCarOrPaymentMethod':
      return (
        <Notice kind="warning">
          Para utilizar el servicio de pago de estacionamientos{' '}
          <InlineLink isUnderlined text="Agrega un auto" onPress={() => registerCar(1)} /> y{' '}
          <InlineLink isUnderlined text="Agrega un método de pago" onPress={chooseMethod} />
        </Notice>
      )
  }
})

const LinkedCarsSection = observer(function LinkedCarsSection() {
  const cars = parkingHome().user?.cars ?? []
  if (!cars.length) {
    return (
      <View style={styles.section}>
        <SectionTitle title="Autos vinculados" />
        <View style={styles.empty}>
          <Picture name="no_cars.svg" width={140} height={110} />
          <Text style={subtitleTextStyle({color: kitNavyText})}>No tienes autos agregados</Text>
          <Text style={[bodyTextStyle14(kitGreyText), styles.centred]}>
            Agrega tu auto para pagar de forma automática sin filas ni tickets.
          </Text>
        </View>
        <OrvelButton label="Agregar auto" wide onPressed={() => registerCar(1)} />
      </View>
    )
  }
  const addAnother = () => {
    logHomeTap('Agregar Auto')
    registerCar(cars.length + 1)
  }
  return (
    <View style={styles.section}>
      <SectionTitle title="Autos vinculados" end={<Action label="+ Agregar auto" onPress={addAnother} />} />
      {cars.map(car => (
        <CarRow key={car.id} car={car} />
      ))}
    </View>
  )
})

function CarRow({car}: {car: Car}) {
  return (
    <Tile picture="icon_car.svg" title={nameOfCar(car)} text={`Patente ${car.id}`} onPress={() => openCarDetail(car)}>
      {car.stay ? <StayPill stay={car.stay} /> : car.isParked && <StayPillPlaceholder />}
    </Tile>
  )
}

const AllianceBanners = observer(function AllianceBanners() {
  const {width} = useScreenSize()
  const alliances = parkingHome().user?.alliances
  if (!alliances) return null
  if (!alliances.length) {
    return (
      <View style={styles.banner}>
        <Text style={[bodyTextStyle14(kitNavyText), styles.fill]}>
          Si tienes descuento, aparecerá en el detalle de movimiento y en tu boleta
        </Text>
        <Picture name="icono_banner_fijo.svg" width={48} height={40} />
      </View>
    )
  }
  const cardWidth = width * (alliances.length === 1 ? 0.9 : 0.8213) - (alliances.length === 1 ? 10 : 0)
  return (
    <CardRow style={styles.row} contentContainerStyle={styles.cards}>
      {alliances.map(alliance => (
        <Tap
          key={alliance.partner}
          onPress={() => showNewAlliance(toAllianceTerms(alliance))}
          reach={0}
          style={[styles.banner, {width: cardWidth}]}
        >
          <Text style={[bodyTextStyle14(kitNavyText), styles.fill]}>
            Descubre nuestra nueva alianza con <Text style={boldTextStyle(kitNavyText)}>{alliance.partner}</Text>
          </Text>
          <NetworkImage
            url={alliance.imageUrl}
            placeholder="banner_placeholder.svg"
            fit="contain"
            style={styles.logo}
          />
        </Tap>
      ))}
    </CardRow>
  )
})

const PaymentMethodSection = observer(function PaymentMethodSection() {
  const {paymentMethod: method, user} = parkingHome()
  const isUnknown = !!user && user.paymentMethodId === undefined
  const change = () => {
    logHomeTap('Cambiar')
    return chooseMethod()
  }
  return (
    <View style={styles.section}>
      <SectionTitle title="Método de pago" end={<Action label="Cambiar" onPress={change} />} />
      {method ? (
        <PaymentMethodTile method={method} refusal={refusalOf(method, 'parking')} action={<View />} />
      ) : isUnknown ? (
        <Notice kind="warning">No pudimos cargar tu método de pago.</Notice>
      ) : (
        <AddPaymentMethodTile onPress={chooseMethod} />
      )}
    </View>
  )
})

function Action({label, onPress}: {label: string; onPress: () => unknown}) {
  return (
    <Tap role="link" onPress={onPress}>
      <Text style={mediumTextStyle(kitBlue)}>{label}</Text>
    </Tap>
  )
}

const styles = StyleSheet.create({
  section: {rowGap: 12},
  fill: {flex: 1},
  empty: {alignItems: 'center', rowGap: 8},
  centred: {textAlign: 'center'},
  row: {marginHorizontal: -24, flexGrow: 0},
  cards: {columnGap: 12, paddingHorizontal: 24},
  banner: {
    minHeight: 56,
    flexDirection: 'row',
    alignItems: 'center',
    columnGap: 12,
    paddingVertical: 8,
    paddingHorizontal: 16,
    borderWidth: 1,
    borderColor: kitCardBorder,
    borderRadius: 16,
    backgroundColor: kitBannerBlue,
  },
  logo: {width: 40, height: 40},
})
