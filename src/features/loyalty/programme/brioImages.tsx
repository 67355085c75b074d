/*
 * Builds picture addresses from configured roots, and the spinner for loading pictures.
 */
import {View} from 'react-native'
import {OrvelLoader} from '@/design/OrvelLoader'
import {AppConfig} from '@/network/endpoints'

/**
 * No slash is inserted, so the root must end in one.
 */
export const brioImage = (name: string) => `${AppConfig.endpoints.loyaltyTemplatesUrl}home-brio/${name}`

export const allianceImage = (name: string) => `${AppConfig.endpoints.securityRootUrl}recursos/alianzas-brio/${name}`

export const PaddedLoadingSpinner = () => (
  <View style={{paddingVertical: 20}}>
    <OrvelLoader size={25} />
  </View>
)
