import {useDeferredValue} from 'react'

/** Returns `false` at the first render, so that content outside the visible area is rendered after the rest. */
export const useAfterFirstRender = () => useDeferredValue(true, false)
