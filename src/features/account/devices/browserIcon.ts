/**
 * Turns a browser name, whatever its letter case, into a picture's file name.
 */
const knownBrowsers = ['opera', 'firefox', 'edge', 'chrome', 'safari', 'brave']

export function browserIcon(browser = ''): string {
  const name = browser.toLowerCase()
  return knownBrowsers.includes(name) ? `${name}.svg` : 'browser_placeholder.svg'
}
