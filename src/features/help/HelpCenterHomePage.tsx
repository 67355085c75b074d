import {useEffect, useState} from 'react'
import {StyleSheet, View} from 'react-native'
import {Motion} from '../../design/motion/Motion'
import {Retry} from '../../design/notices/Retry'
import {OrvelLoader} from '../../design/OrvelLoader'
import {HelpCenterFrame} from './HelpCenterFrame'
import {fetchHelpCenter, logFailure, tellFailure, type HelpCenterLevel} from './HelpCenterLevel'
import {HelpCenterList} from './HelpCenterList'

/** Where the help centre begins. Its sections are fetched each time. */
export function HelpCenterHomePage() {
  const [level, setLevel] = useState<HelpCenterLevel | 'loading' | 'failed'>('loading')
  const isLoading = level === 'loading'

  useEffect(() => {
    if (!isLoading) return
    let isLeft = false
    const load = async () => {
      const fetched = await fetchHelpCenter().catch(logFailure)
      if (isLeft) return
      setLevel(fetched ?? 'failed')
      if (!fetched)
        await tellFailure(
          '😕 Lo sentimos ha ocurrido un error obteniendo la sección de ayuda, por favor revisa tu conexión',
        )
    }
    void load()
    return () => void (isLeft = true)
  }, [isLoading])

  if (typeof level === 'object')
    return (
      <HelpCenterFrame trail={level.trail}>
        <HelpCenterList level={level} />
      </HelpCenterFrame>
    )
  return (
    <HelpCenterFrame trail={[]}>
      <View style={styles.middle}>
        {isLoading ? (
          // Most waits are over before anything has to be shown.
          <Motion frames={[{opacity: 0}, {opacity: 0}, {opacity: 1}]} ms={600}>
            <OrvelLoader size={64} />
          </Motion>
        ) : (
          <Retry onPress={() => setLevel('loading')} />
        )}
      </View>
    </HelpCenterFrame>
  )
}

const styles = StyleSheet.create({
  middle: {flex: 1, justifyContent: 'center', paddingBottom: 80},
})
