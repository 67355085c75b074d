import {createContext, useContext} from 'react'
import {closeRoute} from '../navigation'

/** The function that closes the surrounding dialog or sheet, even if others lie over it. */
export const CloseContext = createContext<(answer?: unknown) => void>(closeRoute)

export const useClose = () => useContext(CloseContext)
