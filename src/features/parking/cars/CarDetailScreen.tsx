/*
 * Shows one car with its stay and its permissions for the malls, and offers a menu to rename or
 * delete it. The car comes from the shared `parkingHome` and the polling state from `carAccess`;
 * as an observer the screen renders again when what it reads there changes. The menu first
 * collects a choice and only then opens the next step, and a deletion needs a second confirmation.
 */
import {observer} from 'mobx-react-lite'
import {useCallback} from 'react'
import {StyleSheet, Text, View} from 'react-native'
import {Outdated} from '@/design/loading/Outdated'
import {useReturn} from '@/design/loading/useLoadable'
import {kitBannerBlue, kitBlue, kitCardBorder, kitErrorRed, kitNavyText} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {ask} from '@/design/questions'
import {Screen} from '@/design/Screen'
import {Sheet} from '@/design/Sheet'
import {SheetHeader} from '@/design/SheetHeader'
import {Tap} from '@/design/Tap'
import {bodyTextStyle14, boldTextStyle, subtitleTextStyle} from '@/design/text'
import {askBeforeDeletingCar} from '../askBeforeDeletingCar'
import {nameOfCar, SectionTitle} from '../parkingParts'
import {openParkingScreen} from '../openParkingScreen'
import type {Car} from '../parkingApi'
import {parkingHome} from '../ParkingHome'
import {carAccess} from './CarAccess'
import {closeCarDetail, deleteCarFlow, permit} from './carActions'
import {CarMallAccessList} from './CarMallAccessList'
import {GoneCar} from './GoneCar'
import {refreshCarDetail} from './openCarDetail'
import {CarStaySection} from './StaySection'
import {useMallAccess} from './useMallAccess'

/**
 * Only the plate travels with the route. The car is looked up on each render, so a new alias
 * appears without reopening the screen.
 */
type Props = {route: {params: {plate: string}}}

export const CarDetailScreen = observer(function CarDetailScreen({
  route: {
    params: {plate},
  },
}: Props) {
  // `findCar` works without its object because the store binds its methods with `autoBind`.
  const {findCar, account} = parkingHome()
  const {hasFailed, isLoading, answeredAt} = account
  const car = findCar(plate)
  // Keeps the same function until the plate changes, so renders caused by the stores do not hand a
  // new callback to `useReturn`.
  const refresh = useCallback(() => refreshCarDetail(plate), [plate])
  useReturn(refresh)
  useMallAccess(plate, 'edit')
  // Must stay below the hooks, which React needs in the same order on each render. The car can
  // disappear while the screen is open, for example when polling confirms its deletion.
  if (!car) return <GoneCar />
  // `Outdated` below covers two sources: a failed load of the account and polling that has lost
  // track. Its `load` is the refresh of this screen and not that of the account alone.
  return (
    <Screen
      title={nameOfCar(car)}
      onBack={closeCarDetail}
      hasSystemBack={false}
      action={
        <Tap onPress={() => openCarMenu(car)} label="Opciones del auto" reach={12}>
          <Picture name="icon_car_menu.svg" width={24} height={24} color={kitBlue} />
        </Tap>
      }
      contentStyle={styles.content}
    >
      <Outdated of={{hasFailed: hasFailed || carAccess().isLost, isLoading, answeredAt, load: refresh}} />
      <View style={styles.plate}>
        <Text style={bodyTextStyle14(kitNavyText)}>
          Patente <Text style={boldTextStyle(kitNavyText)}>{car.id}</Text>
        </Text>
      </View>
      <CarStaySection car={car} />
      <SectionTitle title="Estacionamientos habilitados" />
      <CarMallAccessList onPermit={(access, isPermitted) => permit(car.id, access, isPermitted)} />
    </Screen>
  )
})

/**
 * Works with the car as it was when the menu was opened; later changes in the store do not reach
 * this object.
 */
async function openCarMenu(car: Car) {
  // Closing the sheet without a choice matches neither of the conditions below, so nothing
  // happens.
  const choice = await ask<'rename' | 'delete'>(
    answer => (
      <Sheet onClose={answer} style={styles.menu}>
        <SheetHeader title={nameOfCar(car)} />
        <Tap onPress={() => answer('rename')} style={styles.row}>
          <Picture name="edit.svg" width={24} height={24} color={kitBlue} />
          <Text style={subtitleTextStyle({color: kitNavyText})}>Editar alias</Text>
        </Tap>
        <View style={styles.line} />
        <Tap onPress={() => answer('delete')} style={styles.row}>
          <Picture name="trash.svg" width={24} height={24} color={kitErrorRed} />
          <Text style={subtitleTextStyle({color: kitErrorRed})}>Eliminar auto</Text>
        </Tap>
      </Sheet>
    ),
    'sheet',
  ).answered
  if (choice === 'rename') openParkingScreen('alias', {plate: car.id})
  // The confirmation opens only after `delete` was chosen, and the deletion starts only if it
  // returns `true`.
  if (choice === 'delete' && (await askBeforeDeletingCar(car))) await deleteCarFlow(car)
}

const styles = StyleSheet.create({
  content: {rowGap: 16},
  plate: {
    alignSelf: 'center',
    paddingHorizontal: 16,
    paddingVertical: 6,
    borderRadius: 16,
    backgroundColor: kitBannerBlue,
  },
  menu: {padding: 24, rowGap: 4},
  row: {flexDirection: 'row', alignItems: 'center', columnGap: 12, minHeight: 52},
  line: {height: 1, backgroundColor: kitCardBorder},
})
