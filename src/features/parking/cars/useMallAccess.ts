import {useFocusEffect} from '@react-navigation/native'
import {useCallback} from 'react'
import type {PollingMode} from '@/values/enumerations'
import {carAccess} from './CarAccess'

/** Requests the car's malls when its page comes to the front: a link may have shown another car meanwhile. */
export const useMallAccess = (plate: string, change: PollingMode) =>
  useFocusEffect(
    useCallback(() => {
      if (carAccess().plate !== plate) carAccess().ask(plate, change)
    }, [plate, change]),
  )
