import {useState} from 'react'
import {currentStore} from './StoreModule'

/** The store that a screen was opened in; it keeps it until it closes, also while somebody signs out. */
export const useStore = () => useState(currentStore)[0]
