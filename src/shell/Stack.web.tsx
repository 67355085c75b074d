import {
  createNavigatorFactory,
  StackRouter,
  useNavigationBuilder,
  type EventArg,
  type ParamListBase,
  type StackActionHelpers,
  type StackNavigationState,
  type StackRouterOptions,
} from '@react-navigation/native'
import {useEffect, useRef, useState, type ComponentType, type ReactNode} from 'react'
import {unstable_forceFrameRate as forceFrameRate} from 'scheduler'
import {ignoresSystemStep} from '@/design/overlays/holdBack'
import {duration, isStill, SceneView, type Scene} from './Scene'
import {ScreenGuard} from './ScreenGuard'
import type {ScreenStackProps} from './screenStack'

/*
 * React Navigation's own stack shows screens in browsers without animations, and brings headers that nobody uses. This
 * one animates them as phones do.
 */

// Pages are rendered in pieces. By default React pauses every 5 ms, and on slow phones the pauses take longer than the
// page. With this rate a touch waits for 33 ms at most.
forceFrameRate(30)

type BuilderOptions = Parameters<
  typeof useNavigationBuilder<
    StackNavigationState<ParamListBase>,
    StackRouterOptions,
    StackActionHelpers<ParamListBase>,
    {kind?: Scene['kind']},
    Record<string, never>
  >
>[1]

function StackNavigator(props: BuilderOptions) {
  const {state, descriptors, navigation, render} = useNavigationBuilder(StackRouter, props)
  const shield = useRef<HTMLDivElement>(null)
  const does = {
    onBack: () => navigation.goBack(),
    // A tap on a moving screen would hit the wrong element. In the last moments the screen is nearly in place.
    onMove: () => void shield.current?.animate({visibility: ['visible', 'visible']}, duration - 50),
  }
  const scenes = state.routes.map(({key}): Scene => {
    const {options, render: draw} = descriptors[key]!
    return {key, kind: (options as {kind?: Scene['kind']}).kind ?? 'page', content: draw()}
  })
  const last = useLastScene(scenes)
  const lowestVisible = scenes.findLastIndex(({kind}) => kind !== 'overlay')
  const drawn = scenes.map((scene, index) => (
    <SceneView
      key={scene.key}
      scene={scene}
      enters={index > 0}
      isVisible={index >= lowestVisible}
      isTop={scene === scenes.at(-1)}
      {...does}
    />
  ))
  if (last) {
    const {scene, isAbove} = last
    const leaving = <SceneView key={scene.key} scene={scene} isVisible leaves={isAbove} {...does} />
    drawn.splice(isAbove ? drawn.length : -1, 0, leaving)
  }
  return render(
    <>
      {drawn}
      <div
        ref={shield}
        onMouseDown={event => event.preventDefault()}
        style={{position: 'absolute', inset: 0, visibility: 'hidden'}}
      />
    </>,
  )
}

type LastScene = {scene: Scene; isAbove: boolean}

/** Returns the screen that was just closed or covered, which stays until the animation ends. */
function useLastScene(scenes: Scene[]): LastScene | undefined {
  const [{before, last}, remember] = useState<{before: Scene[]; last?: LastScene}>({before: scenes})
  const top = scenes.at(-1)
  const lastTop = before.at(-1)
  if (lastTop && lastTop.key !== top?.key) {
    const stays = !isStill() && !scenes.some(({key}) => key === lastTop.key)
    const isAbove = before.some(({key}) => key === top?.key)
    remember({before: scenes, last: stays ? {scene: lastTop, isAbove} : undefined})
  }
  useEffect(() => {
    if (!last) return
    const timer = setTimeout(() => remember(now => ({...now, last: undefined})), duration)
    return () => clearTimeout(timer)
  }, [last])
  return last
}

const {Navigator, Screen} = createNavigatorFactory(StackNavigator)()

/** Ignores a step of the browser while something is running. `browserHistory` then returns to the page's entry. */
function stay(event: EventArg<'beforeRemove', true, {action: object}>) {
  if (ignoresSystemStep(event.data.action)) event.preventDefault()
}

/** The stack of the app's screens. The first one of the list is the start. */
export function Stack({screens}: ScreenStackProps) {
  return (
    <Navigator
      initialRouteName={screens[0]?.name}
      screenListeners={{beforeRemove: stay}}
      screenLayout={({children}: {children: ReactNode}) => <ScreenGuard>{children}</ScreenGuard>}
    >
      {screens.map(({name, screen, kind}) => (
        <Screen key={name} name={name} component={screen as ComponentType<object>} options={{kind}} />
      ))}
    </Navigator>
  )
}
