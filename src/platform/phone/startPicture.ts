import {hide, preventAutoHideAsync} from 'expo-splash-screen'

/** The system's picture would go with the first thing drawn, which is an empty frame. */
export const keepStartPicture = (): void => void preventAutoHideAsync()
export const hideStartPicture = (): void => hide()
