import {vi} from 'vitest'

/**
 * Milliseconds to wait for what a test expects. Screens and pictures are loaded on first use, which takes a while on a
 * busy machine.
 */
export const patienceMs = 15_000

const {waitFor} = vi
// By itself it gives up after a second.
vi.waitFor = (look, options = patienceMs) => waitFor(look, options)
