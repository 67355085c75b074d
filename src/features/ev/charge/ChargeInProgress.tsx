import {observer} from 'mobx-react-lite'
import {useEffect, useState} from 'react'
import {StyleSheet, Text, View} from 'react-native'
import {Notice} from '@/design/notices/Notice'
import {Outdated} from '@/design/loading/Outdated'
import {Motion} from '@/design/motion/Motion'
import {linearGradient} from '@/design/paint'
import {
  kitBannerBlue,
  kitBlue,
  kitDisabledFill,
  kitGreyText,
  kitNavyText,
  kitStepBlue,
  kitWhite,
  markGreen,
} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {Screen} from '@/design/Screen'
import {SlideToFinishControl} from '@/design/controls/SlideToFinishControl'
import {Tap} from '@/design/Tap'
import {
  bodyTextStyle14,
  bodyTextStyle16,
  boldTextStyle,
  buildTextStyle,
  captionTextStyle12,
  subtitleTextStyle,
  titleTextStyle16,
} from '@/design/text'
import {unknownText} from '@/network/change'
import {appRemoteSettings} from '@/session/remoteSettings'
import {twoDigits} from '@/values/dates'
import {pesosOrDash, withThousandsDots} from '@/values/thousands'
import type {ChargeSession} from '../evApi'
import {AmbrelHelpAction, SupportLink} from '../parts'
import {plan} from '../plan/AmbrelSubscriptionController'
import type {ChargeStepProps} from './AmbrelController'
import type {FollowedCharge} from './FollowedCharge'

export const ChargeInProgress = observer(function ChargeInProgress({controller}: ChargeStepProps) {
  const {stopFailures, isStopping} = controller
  const {charge} = controller
  const {session, hasFailed, answeredAt, ask} = charge
  return (
    <Screen
      title="Carga en curso"
      onBack={controller.leave}
      action={<AmbrelHelpAction />}
      bottom={
        isStopping ? (
          <View style={styles.finishing}>
            <Text role="status" style={subtitleTextStyle({color: kitWhite})}>
              Finalizando
            </Text>
            <Motion frames={[{degrees: 0}, {degrees: 360}]} ms={1000} loops curve="linear">
              <Picture name="lib/assets/loading_ending_charge_button.png" width={24} height={24} />
            </Motion>
          </View>
        ) : (
          <SlideToFinishControl key={stopFailures} onFinish={controller.endCharge} />
        )
      }
      contentStyle={styles.content}
    >
      <Picture name="lib/assets/anim/orvel_ambrel.json" width="100%" height={190} />
      {session && <Outdated of={{hasFailed, answeredAt, load: ask, isLoading: false}} />}
      {session ? (
        <ChargeData charge={charge} session={session} />
      ) : (
        <Text style={[bodyTextStyle16(kitGreyText), styles.ending]}>
          No hay información sobre la carga, espere unos momentos...
        </Text>
      )}
      {stopFailures > 0 && <StopFailure times={stopFailures} isUntold={hasFailed} />}
      {!stopFailures && session?.planType === 'basic' && session.state === 'charging' && <PlanOffer />}
    </Screen>
  )
})

function StopFailure({times, isUntold}: {times: number; isUntold: boolean}) {
  if (isUntold) {
    const next = 'Revísalo en el cargador, o inténtalo nuevamente.'
    return <Notice kind="warning">{unknownText({whether: 'la carga finalizó', next})}</Notice>
  }
  if (times === 1) return <Notice kind="warning">No pudimos finalizar la carga, inténtalo nuevamente</Notice>
  return (
    <Notice kind="error">
      El cargador no responde, contacta a <SupportLink text="Soporte y Ayuda" /> para finalizar la carga
    </Notice>
  )
}

function ChargeData({charge, session}: {charge: FollowedCharge; session: ChargeSession}) {
  const {energy = '—', percent, connector = '—', total} = session
  const kilowattHours = `${energy} kWh`
  return (
    <>
      {percent === undefined ? (
        <View style={[styles.energy, linearGradient([kitWhite, kitBannerBlue])]}>
          <Text style={buildTextStyle({color: kitNavyText, size: 40, weight: 700})}>{kilowattHours}</Text>
          <Text style={bodyTextStyle14(kitGreyText)}>Energía Cargada</Text>
        </View>
      ) : (
        <View style={styles.progress}>
          <View style={styles.line}>
            <Text style={[bodyTextStyle14(kitGreyText), styles.fill]}>
              <Text style={titleTextStyle16(kitNavyText)}>{kilowattHours}</Text> Energía cargada
            </Text>
            <Text style={titleTextStyle16(kitNavyText)}>{`${percent} %`}</Text>
          </View>
          <View
            role="progressbar"
            aria-label="Batería"
            aria-valuemin={0}
            aria-valuemax={100}
            aria-valuenow={percent}
            style={styles.track}
          >
            <View style={[styles.bar, {width: `${percent}%`}]} />
          </View>
        </View>
      )}
      <View style={styles.facts}>
        <Fact icon="flash_ambrel.svg" value={connector} label={'Conector\nSeleccionado'} />
        <ElapsedTime charge={charge} />
        <Fact icon="usd.svg" value={pesosOrDash(total)} label="Monto de carga" />
      </View>
    </>
  )
}

function Fact({icon, value, label}: {icon: string; value: string; label: string}) {
  return (
    <View style={styles.fact}>
      <Picture name={icon} width={24} height={24} />
      <Text adjustsFontSizeToFit numberOfLines={1} style={boldTextStyle(kitNavyText)}>
        {value}
      </Text>
      <Text style={[captionTextStyle12(kitGreyText), styles.centred]}>{label}</Text>
    </View>
  )
}

/** The elapsed time, which keeps counting between two responses. */
const ElapsedTime = observer(function ElapsedTime({charge}: {charge: FollowedCharge}) {
  const {session, begunAt} = charge
  const [now, setNow] = useState(() => Date.now())
  useEffect(() => {
    const timer = setInterval(() => setNow(Date.now()), 1000)
    return () => clearInterval(timer)
  }, [])
  const isRunning = session?.state === 'charging' || session?.state === 'ending'
  const runningSeconds = begunAt === undefined ? undefined : Math.max(0, Math.floor((now - begunAt) / 1000))
  const time = elapsedTime(isRunning ? runningSeconds : session?.seconds)
  return <Fact icon="reloj_ambrel.svg" value={time} label={'Tiempo\ntranscurrido'} />
})

function elapsedTime(seconds: number | undefined): string {
  if (seconds === undefined) return '—'
  return [Math.floor(seconds / 3600) % 24, Math.floor(seconds / 60) % 60, seconds % 60].map(twoDigits).join(':')
}

const PlanOffer = observer(function PlanOffer() {
  const {offer, loadPlans, showOffer} = plan()
  useEffect(() => void loadPlans(), [loadPlans])
  if (!appRemoteSettings.evSubscriptionBanner || !offer) return null
  return (
    <Tap
      onPress={() => showOffer('charge')}
      reach={0}
      style={[styles.offer, linearGradient(['#3B4157', kitStepBlue], undefined, 'right')]}
    >
      <Text style={[bodyTextStyle14(kitWhite), styles.fill]}>
        <Text style={boldTextStyle(kitWhite)}>{'¡Obtén descuentos en todas tus cargas!\n'}</Text>
        {`Por $${withThousandsDots(offer.price)} mensuales`}
      </Text>
      <Picture name="lib/assets/hand_ambrel.png" width={64} height={64} />
    </Tap>
  )
})

const styles = StyleSheet.create({
  content: {rowGap: 16},
  finishing: {
    height: 56,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    columnGap: 9,
    borderRadius: 28,
    backgroundColor: kitBlue,
  },
  ending: {textAlign: 'center', paddingVertical: 16},
  centred: {textAlign: 'center'},
  fill: {flex: 1},
  energy: {alignItems: 'center', padding: 24, borderRadius: 16},
  progress: {rowGap: 10},
  line: {flexDirection: 'row', alignItems: 'center'},
  track: {height: 16, borderRadius: 8, overflow: 'hidden', backgroundColor: kitDisabledFill},
  bar: {height: 16, borderRadius: 8, backgroundColor: markGreen},
  facts: {flexDirection: 'row', columnGap: 12},
  fact: {
    flex: 1,
    alignItems: 'center',
    rowGap: 6,
    paddingVertical: 16,
    paddingHorizontal: 4,
    borderRadius: 16,
    backgroundColor: kitBannerBlue,
  },
  offer: {flexDirection: 'row', alignItems: 'center', columnGap: 12, padding: 16, borderRadius: 16},
})
