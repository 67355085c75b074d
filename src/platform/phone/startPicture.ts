import {hide, preventAutoHideAsync} from 'expo-splash-screen'

/** Keeps the splash screen open. By default the system hides it at the first render, which is an empty frame. */
export const keepStartPicture = (): void => void preventAutoHideAsync()
export const hideStartPicture = (): void => hide()
