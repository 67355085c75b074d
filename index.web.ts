import {AppRegistry} from 'react-native'
import {AppShell} from '@/shell/AppShell'

AppRegistry.registerComponent('main', () => AppShell)
AppRegistry.runApplication('main', {rootTag: document.getElementById('root')})
