import {AccessibilityInfo} from 'react-native'

/** Whether a screen reader is on. A page that it reads must not change by itself. */
export const screenReader: {isOn?: boolean} = {isOn: false}

const take = (isOn: boolean) => void (screenReader.isOn = isOn)
AccessibilityInfo.isScreenReaderEnabled().then(take, () => {})
AccessibilityInfo.addEventListener('screenReaderChanged', take)
