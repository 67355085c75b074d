import {Linking} from 'react-native'

/** Whether some app of this phone opens such links. Android and iOS answer only for the schemes named in app.json. */
export const canOpenLink = (link: string): Promise<boolean> => Linking.canOpenURL(link).catch(() => false)
