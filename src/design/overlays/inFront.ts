import {createContext} from 'react'

/** Returns whether the surrounding page, dialog or sheet is in front. Only phones need it. */
export const InFront = createContext<() => boolean>(() => true)
