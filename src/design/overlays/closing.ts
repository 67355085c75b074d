import {createContext, useContext} from 'react'
import {closeRoute} from '../navigation'

/** How the pieces inside a dialog or a sheet close it: exactly this one, whatever lies above. */
export const Closing = createContext<(answer?: unknown) => void>(closeRoute)

export const useClose = () => useContext(Closing)
