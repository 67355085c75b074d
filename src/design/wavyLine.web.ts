import type {TextStyle} from 'react-native'

/** How a text draws its underline, if it is given one. */
export const wavyLine = {textDecorationStyle: 'wavy'} as unknown as TextStyle
