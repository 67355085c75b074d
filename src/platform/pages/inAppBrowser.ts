import {openBrowserAsync} from 'expo-web-browser'

/** Shows a page over the app, in the phone's own browser view. */
export async function openInApp(page: string): Promise<void> {
  await openBrowserAsync(page, {showTitle: false})
}
