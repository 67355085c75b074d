import {
  createNavigatorFactory,
  StackRouter,
  useNavigationBuilder,
  type ParamListBase,
  type StackActionHelpers,
  type StackNavigationState,
  type StackRouterOptions,
} from '@react-navigation/native'
import {Suspense, useEffect, useLayoutEffect, useRef, useState, type ComponentType, type ReactNode} from 'react'
import type {ScreenStackProps, StackScreen} from './screenStack'

/*
 * The toolkit's own stack shows screens in a browser without any movement, and brings headers that nobody uses. This
 * one moves them as a phone does.
 */

type Kind = NonNullable<StackScreen['kind']>
type Scene = {key: string; kind: Kind; content: ReactNode}

const duration = 300
const away: Record<Kind, Keyframe> = {
  page: {transform: 'translateX(100%)'},
  bottomPage: {transform: 'translateY(100%)'},
  overlay: {opacity: 0},
}

const isStill = () => matchMedia('(prefers-reduced-motion: reduce)').matches

type BuilderOptions = Parameters<
  typeof useNavigationBuilder<
    StackNavigationState<ParamListBase>,
    StackRouterOptions,
    StackActionHelpers<ParamListBase>,
    {kind?: Kind},
    Record<string, never>
  >
>[1]

function StackNavigator(props: BuilderOptions) {
  const {state, descriptors, render} = useNavigationBuilder(StackRouter, props)
  const scenes = state.routes.map(({key}): Scene => {
    const {options, render: draw} = descriptors[key]!
    return {key, kind: (options as {kind?: Kind}).kind ?? 'page', content: draw()}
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
    />
  ))
  if (last) {
    const {scene, isAbove} = last
    drawn.splice(isAbove ? drawn.length : -1, 0, <SceneView key={scene.key} scene={scene} isVisible leaves={isAbove} />)
  }
  return render(<>{drawn}</>)
}

type LastScene = {scene: Scene; isAbove: boolean}

/** The screen that has just been closed, or over which another one is coming: it stays until the movement ends. */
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

type SceneViewProps = {scene: Scene; isVisible: boolean; isTop?: boolean; enters?: boolean; leaves?: boolean}

function SceneView({scene: {kind, content}, isVisible, isTop = false, enters = false, leaves = false}: SceneViewProps) {
  const frame = useRef<HTMLDivElement>(null)
  useLayoutEffect(() => {
    if (enters && !isStill()) frame.current?.animate([away[kind], {}], {duration, easing: 'ease-out'})
    // Only its first appearance is a movement.
    // eslint-disable-next-line react-hooks/exhaustive-deps
  }, [])
  useLayoutEffect(() => {
    if (leaves) frame.current?.animate([{}, away[kind]], {duration, easing: 'ease-in', fill: 'forwards'})
  }, [leaves, kind])
  return (
    <div
      ref={frame}
      // Screens below keep their place and their scrolling, but neither fingers nor screen readers reach them.
      inert={!isTop}
      style={{
        position: 'absolute',
        inset: 0,
        display: 'flex',
        flexDirection: 'column',
        overflow: 'hidden',
        visibility: isVisible ? 'visible' : 'hidden',
      }}
    >
      {content}
    </div>
  )
}

const {Navigator, Screen} = createNavigatorFactory(StackNavigator)()

/** The app's screens, one on top of the other; the first one of the list is where it begins. */
export function Stack({screens}: ScreenStackProps) {
  return (
    <Navigator
      initialRouteName={screens[0]?.name}
      screenLayout={({children}: {children: ReactNode}) => <Suspense fallback={null}>{children}</Suspense>}
    >
      {screens.map(({name, screen, kind}) => (
        <Screen key={name} name={name} component={screen as ComponentType<object>} options={{kind}} />
      ))}
    </Navigator>
  )
}
