import {Linking} from 'react-native'

/** Whether an installed app can open this link. Android and iOS only respond for the schemes listed in app.json. */
export const canOpenLink = (link: string): Promise<boolean> => Linking.canOpenURL(link).catch(() => false)
