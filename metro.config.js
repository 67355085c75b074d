const {getDefaultConfig} = require('expo/metro-config')

module.exports = (async () => {
  ;(await import('./tools/settings.mjs')).packSettings()
  const config = getDefaultConfig(__dirname)
  config.resolver.assetExts.push('wasm')
  const ours = __dirname.replace(/[\\/^$.*+?()[\]{}|-]/g, '\\$&')
  config.resolver.blockList = [new RegExp(`^${ours}/(backend|journeys|dist|\\.local|test-results)/.*`)]
  /** Who asks the toolkit for what, and which file of ours they get. */
  const ownModules = [
    [/react-native-web.dist.exports/, /^\.\.?\/(StyleSheet\/)?dom$/, 'pages/styleSheet.web.ts'],
    [/react-native.index\.js$/, /^\.\/Libraries\/Text\/Text$/, 'phone/Text.tsx'],
  ]
  config.resolver.resolveRequest = (context, name, platform) => {
    const own = ownModules.find(([asker, module]) => asker.test(context.originModulePath) && module.test(name))
    return own
      ? {type: 'sourceFile', filePath: `${__dirname}/src/platform/${own[2]}`}
      : context.resolveRequest(context, name, platform)
  }
  config.transformer.getTransformOptions = async () => ({
    transform: {experimentalImportSupport: true, inlineRequires: true},
  })
  return config
})()
