import {useDeferredValue} from 'react'

/** False the first time: what lies beyond the screen's edges is drawn when the rest can be used. */
export const useHasBegun = () => useDeferredValue(true, false)
