import {AppRegistry} from 'react-native'
import {AppShell} from '@/shell/AppShell'

// Browsers of iOS 16 and Android 7 lack this function.
URL.canParse ??= (url, base) => {
  try {
    return !!new URL(url, base)
  } catch {
    return false
  }
}

AppRegistry.registerComponent('main', () => AppShell)
AppRegistry.runApplication('main', {rootTag: document.getElementById('root')})
