import type {TextInputProps} from 'react-native'

/** Only the numeric keyboard of iOS needs a bar that closes it. */
export const useNumberKeysBar = (): {bar: null; field: Pick<TextInputProps, 'inputAccessoryViewID'>} => ({
  bar: null,
  field: {},
})
