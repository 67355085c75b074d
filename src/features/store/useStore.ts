import {useState} from 'react'
import {currentStore} from './StoreModule'

/** Returns the store that a screen was opened in. The screen keeps it until it closes, also during a sign-out. */
export const useStore = () => useState(currentStore)[0]
