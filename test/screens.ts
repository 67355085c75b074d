import {cleanup, configure} from '@testing-library/react'
import {afterEach} from 'vitest'

// Screens and drawings are fetched when first shown, which takes a while on a busy machine.
configure({asyncUtilTimeout: 5000})

// Ending an animation rejects a promise here that no browser has made.
Object.assign(Element.prototype, {animate: undefined})

afterEach(cleanup)
