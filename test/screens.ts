import {cleanup, configure} from '@testing-library/react'
import {afterEach} from 'vitest'

// Screens and drawings are fetched when first shown, which takes a while on a busy machine.
configure({asyncUtilTimeout: 15_000})

// There is no line but the one that a test gives.
globalThis.fetch = () => Promise.reject(new TypeError('Failed to fetch'))

// Ending an animation rejects a promise here that no browser has made.
Object.assign(Element.prototype, {animate: undefined})

afterEach(cleanup)
