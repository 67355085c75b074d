/* Replaces the native side of React Native: its modules, and the surface on which it renders. */
module.exports = host => {
  const isAndroid = host.platform === 'android'
  const tell = (event, body) => globalThis.__rctDeviceEventEmitter.emit(event, body)
  const nothing = () => {}
  const later = async value => value
  const listens = {addListener: nothing, removeListeners: nothing}
  const constants = values => ({getConstants: () => values})

  const size = {...host.frame, scale: 3, fontScale: 1, densityDpi: 480}
  const sockets = new Map()
  const blobs = new Map()
  const modules = {
    NativeMicrotasksCxx: {queueMicrotask: run => void Promise.resolve().then(run)},
    NativeIdleCallbacksCxx: {
      requestIdleCallback: run => setTimeout(() => run({didTimeout: false, timeRemaining: () => 40})),
      cancelIdleCallback: clearTimeout,
    },
    NativeReactNativeFeatureFlagsCxx: {
      enableIntersectionObserverByDefault: () => false,
      enableMutationObserverByDefault: () => false,
      enableNativeCSSParsing: () => false,
    },
    NativeDOMCxx: {
      linkRootNode: () => ({tag: 1, type: 'Root', props: {}, children: []}),
      measure: (node, tell) =>
        setTimeout(() => tell(0, 0, box(node).width, box(node).height, box(node).x, box(node).y)),
      measureInWindow: (node, tell) =>
        setTimeout(() => tell(box(node).x, box(node).y, box(node).width, box(node).height)),
      measureLayout: (node, _other, _failed, tell) => setTimeout(() => tell(0, 0, box(node).width, box(node).height)),
      getBoundingClientRect: node => [box(node).x, box(node).y, box(node).width, box(node).height],
      getScrollPosition: () => [0, 0],
      getChildNodes: node => latest(node, surface.roots)?.children.map(({handle}) => handle) ?? [],
      getTextContent: node => textOf(latest(node, surface.roots)),
      compareDocumentPosition: (node, other) => (isBefore(node, other, surface.roots) ? 4 : 2),
      setNativeProps: nothing,
    },
    NativeAnimatedModule: animations(),
    NativeAnimatedTurboModule: animations(),
    PlatformConstants: constants({
      ...(isAndroid ? {Version: 35, Release: '15', Model: 'Modelo', uiMode: 'normal'} : {osVersion: '18.2'}),
      systemName: 'iOS',
      interfaceIdiom: 'phone',
      forceTouchAvailable: false,
      isTesting: false,
      reactNativeVersion: {major: 0, minor: 86, patch: 3},
    }),
    DeviceInfo: constants({
      Dimensions: isAndroid
        ? {windowPhysicalPixels: physical(size), screenPhysicalPixels: physical(size)}
        : {window: size, screen: size},
    }),
    SourceCode: constants({scriptURL: 'file:///app/main.bundle'}),
    I18nManager: constants({isRTL: false, doLeftAndRightSwapInRTL: true, localeIdentifier: 'es_CL'}),
    AppState: {
      ...constants({initialAppState: 'active'}),
      ...listens,
      getCurrentAppState: tell => tell({app_state: 'active'}),
    },
    ExceptionsManager: {
      reportException({message, originalMessage, isFatal, stack}) {
        if (!isFatal) return host.onLog(originalMessage ?? message, 3)
        host.onError(new Error(`${message}\n${stack.map(({methodName}) => methodName).join('\n')}`))
      },
      dismissRedbox: nothing,
    },
    Appearance: {getColorScheme: () => 'light', setColorScheme: nothing, ...listens},
    KeyboardObserver: listens,
    SettingsManager: {...constants({settings: {}}), setValues: nothing, deleteValues: nothing},
    StatusBarManager: {
      ...constants({HEIGHT: 47, DEFAULT_BACKGROUND_COLOR: 0}),
      ...listens,
      getHeight: tell => tell({height: 47}),
      setColor: nothing,
      setHidden: nothing,
      setNetworkActivityIndicatorVisible: nothing,
      setStyle: nothing,
      setTranslucent: nothing,
    },
    // Screens change without animations, as with the phone's setting for reduced motion.
    AccessibilityInfo: {
      ...listens,
      isReduceMotionEnabled: tell => tell(true),
      isTouchExplorationEnabled: tell => tell(false),
      announceForAccessibility: host.onAnnounced,
      setAccessibilityFocus: nothing,
    },
    AccessibilityManager: {
      ...listens,
      getCurrentReduceMotionState: tell => tell(true),
      getCurrentVoiceOverState: tell => tell(false),
      announceForAccessibilityWithOptions: host.onAnnounced,
      setAccessibilityFocus: nothing,
    },
    DeviceEventManager: {invokeDefaultBackPressHandler: host.onExit},
    IntentAndroid: {
      getInitialURL: () => later(host.link ?? null),
      canOpenURL: url => later(host.canOpen(url)),
      openURL: url => later(host.open(url)),
      openSettings: () => later(),
      sendIntent: () => later(),
    },
    LinkingManager: {
      ...listens,
      getInitialURL: () => later(host.link ?? null),
      canOpenURL: url => later(host.canOpen(url)),
      openURL: url => later(host.open(url)),
      openSettings: () => later(),
    },
    ShareModule: {share: ({message}) => later(host.share(message)).then(() => ({action: 'sharedAction'}))},
    ActionSheetManager: {
      showShareActionSheetWithOptions: ({message}, _failed, done) => done(true, host.share(message)),
    },
    Vibration: {vibrate: nothing, vibrateByPattern: nothing, cancel: nothing},
    SoundManager: {playTouchSound: nothing},
    ImageLoader: imageLoader(),
    BlobModule: {
      ...constants({BLOB_URI_SCHEME: 'content', BLOB_URI_HOST: 'blobs'}),
      addNetworkingHandler: nothing,
      addWebSocketHandler: nothing,
      removeWebSocketHandler: nothing,
      sendOverSocket: nothing,
      createFromParts: (parts, id) => blobs.set(id, parts),
      release: id => blobs.delete(id),
    },
    FileReaderModule: {readAsText: () => later(''), readAsDataURL: () => later('')},
    Networking: {...listens, sendRequest: nothing, abortRequest: nothing, clearCookies: nothing},
    WebSocketModule: {
      ...listens,
      connect(url, protocols, {headers}, id) {
        const events = {
          open: protocol => tell('websocketOpen', {id, protocol}),
          message: data => tell('websocketMessage', {id, type: 'text', data}),
          close: (code, reason) => tell('websocketClosed', {id, code, reason}),
          error: message => tell('websocketFailed', {id, message}),
        }
        sockets.set(id, host.connect(url, protocols ?? [], headers ?? {}, events))
      },
      send: (message, id) => sockets.get(id)?.send(message),
      sendBinary: (base64, id) => sockets.get(id)?.send(base64),
      ping: nothing,
      close: (code, reason, id) => sockets.get(id)?.close(code, reason),
    },
    RNCSafeAreaContext: constants({initialWindowMetrics: {frame: {x: 0, y: 0, ...host.frame}, insets: host.insets}}),
    RNSModule: {},
    RNSVGSvgViewModule: {toDataURL: (_tag, _options, tell) => tell('')},
    RNSVGRenderableModule: {getBBox: () => ({x: 0, y: 0, width: 10, height: 10})},
    RNMapsAirModule: {},
    RNCWebViewModule: {isFileUploadSupported: () => later(true), shouldStartLoadWithLockIdentifier: nothing},
  }
  globalThis.__turboModuleProxy = name => modules[name] ?? null
  globalThis.nativeModuleProxy = {}
  globalThis.__nativeComponentRegistry__hasComponent = () => true
  globalThis.RN$registerCallableModule = nothing

  function physical({width, height, scale, fontScale, densityDpi}) {
    return {width: width * scale, height: height * scale, scale, fontScale, densityDpi}
  }

  /** Ends every native animation at once. */
  function animations() {
    const known = ['createAnimatedNode', 'updateAnimatedNodeConfig', 'startListeningToAnimatedNodeValue']
    known.push('stopListeningToAnimatedNodeValue', 'connectAnimatedNodes', 'disconnectAnimatedNodes', 'stopAnimation')
    known.push(
      'setAnimatedNodeValue',
      'setAnimatedNodeOffset',
      'flattenAnimatedNodeOffset',
      'extractAnimatedNodeOffset',
    )
    known.push(
      'connectAnimatedNodeToView',
      'disconnectAnimatedNodeFromView',
      'restoreDefaultValues',
      'dropAnimatedNode',
    )
    known.push('addAnimatedEventToView', 'removeAnimatedEventFromView', 'startOperationBatch', 'finishOperationBatch')
    return {
      ...listens,
      ...Object.fromEntries(known.map(name => [name, nothing])),
      getValue: (_tag, tell) => tell(0),
      startAnimatingNode: (_id, _tag, {toValue}, ended) => setTimeout(() => ended({finished: true, value: toValue})),
    }
  }

  function imageLoader() {
    const size = {width: 320, height: 240}
    return {
      getSize: () => later(isAndroid ? size : [size.width, size.height]),
      getSizeWithHeaders: () => later(size),
      prefetchImage: () => later(true),
      prefetchImageWithMetadata: () => later(true),
      queryCache: () => later({}),
      abortRequest: nothing,
    }
  }

  /* The surface: for each change React Native passes a whole new tree. */
  const surface = {roots: [], dispatch: nothing, focused: undefined}
  const clone = (node, props, children) => ({...node, props: {...node.props, ...props}, children})
  const box = node => host.boxOf(node)
  globalThis.nativeFabricUIManager = {
    createNode: (tag, type, _root, props, handle) => ({tag, type, props: props ?? {}, handle, children: []}),
    cloneNode: node => clone(node, {}, [...node.children]),
    cloneNodeWithNewChildren: (node, children = []) => clone(node, {}, children),
    cloneNodeWithNewProps: (node, props) => clone(node, props, [...node.children]),
    cloneNodeWithNewChildrenAndProps: (node, props, children = []) => clone(node, props, children),
    createChildSet: () => [],
    appendChild: (parent, child) => (parent.children.push(child), parent),
    appendChildToSet: (set, child) => void set.push(child),
    completeRoot(_root, children) {
      surface.roots = children
      host.onDrawn()
    },
    registerEventHandler: dispatch => (surface.dispatch = dispatch),
    dispatchCommand: (node, name, args) => host.onCommand(node, name, args),
    sendAccessibilityEvent: host.onReaderFocus,
    setIsJSResponder: nothing,
    configureNextLayoutAnimation: nothing,
    findShadowNodeByTag_DEPRECATED: () => null,
    unstable_DefaultEventPriority: 0,
    unstable_DiscreteEventPriority: 1,
    unstable_ContinuousEventPriority: 2,
    unstable_IdleEventPriority: 3,
    unstable_getCurrentEventPriority: () => 0,
  }
  return {surface, tell}
}

/** Returns the current version of a node. React Native replaces nodes when they change. */
function latest(node, nodes) {
  for (const other of nodes) {
    const found = other.tag === node.tag ? other : latest(node, other.children)
    if (found) return found
  }
}

const textOf = node => node?.props.text ?? node?.children.map(textOf).join('') ?? ''

/** Returns whether a node comes before another in the tree. */
function isBefore(node, other, nodes) {
  const tags = tagsOf(nodes)
  return tags.indexOf(node.tag) < tags.indexOf(other.tag)
}

const tagsOf = nodes => nodes.flatMap(({tag, children}) => [tag, ...tagsOf(children)])
