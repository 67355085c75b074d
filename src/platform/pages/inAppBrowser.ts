import {openBrowserAsync} from 'expo-web-browser'

/** Opens a page over the app, in the phone's in-app browser. */
export async function openInApp(page: string): Promise<void> {
  await openBrowserAsync(page, {showTitle: false})
}
