/*
 * Reuses the journeys' settings, with one worker so that measurements don't compete.
 */
import journeys from '../../playwright.config'

export default {...journeys, testDir: '.', outputDir: '../../test-results/bench', workers: 1, timeout: 600_000}
