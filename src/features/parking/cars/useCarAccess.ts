import {useFocusEffect} from '@react-navigation/native'
import {useCallback} from 'react'
import type {PollingMode} from '@/values/enumerations'
import {carAccess} from './CarAccess'

/** For a page that shows the malls of a car: a link may have led to another car meanwhile. */
export const useCarAccess = (plate: string, change: PollingMode) =>
  useFocusEffect(
    useCallback(() => {
      if (carAccess().plate !== plate) carAccess().ask(plate, change)
    }, [plate, change]),
  )
