import {settings, textAssets} from './settings.generated'

/** A text file packed into the app, by its path: the public keys. */
export const textAsset = (path: string): string | undefined => textAssets[path]

/** A value of the settings that the app was built with, or an empty text. */
export const setting = (name: string): string => settings[name] ?? ''
