import {cleanup} from '@testing-library/react'
import {afterEach} from 'vitest'

// Ending an animation rejects a promise here that no browser has made.
Object.assign(Element.prototype, {animate: undefined})

afterEach(cleanup)
