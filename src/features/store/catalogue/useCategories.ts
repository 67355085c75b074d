import {useFocusEffect} from '@react-navigation/native'
import {useCallback, useState} from 'react'
import {useReturn} from '@/design/loading/useLoadable'
import {useStore} from '../useStore'
import type {StoreCategory} from './products'

const names = (categories: StoreCategory[]) => categories.map(({code, menu}) => `${code} ${menu}`).join()

/** The categories that are sold now. When the user returns to the page, menus may have opened or closed. */
export function useCategories(): StoreCategory[] {
  const {catalogue} = useStore()
  const [categories, setCategories] = useState(() => catalogue.categories)
  const lookAgain = useCallback(() => {
    const present = catalogue.categories
    setCategories(known => (names(known) === names(present) ? known : present))
  }, [catalogue])
  useFocusEffect(lookAgain)
  useReturn(lookAgain)
  return categories
}
