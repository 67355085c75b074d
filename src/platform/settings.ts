import {settings, textAssets} from './settings.generated'

/** Returns a text file that is bundled with the app, such as a public key, by its path. */
export const textAsset = (path: string): string | undefined => textAssets[path]

/** Returns a setting of this build, or an empty text. */
export const setting = (name: string): string => settings[name] ?? ''
