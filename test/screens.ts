import {cleanup, configure} from '@testing-library/react'
import {afterEach} from 'vitest'
import {dropLateLogs} from './lateLogs'
import {patienceMs} from './patience'

configure({asyncUtilTimeout: patienceMs})

// Tests are offline unless they replace `fetch`.
globalThis.fetch = () => Promise.reject(new TypeError('Failed to fetch'))

// In happy-dom, ending an animation causes an unhandled rejection.
Object.assign(Element.prototype, {animate: undefined})

dropLateLogs()
afterEach(cleanup)
