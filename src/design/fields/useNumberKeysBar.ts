import type {TextInputProps} from 'react-native'

/** Only iPhones have number keys that nothing closes. */
export const useNumberKeysBar = (): {bar: null; field: Pick<TextInputProps, 'inputAccessoryViewID'>} => ({
  bar: null,
  field: {},
})
