const {getDefaultConfig} = require('expo/metro-config')

module.exports = (async () => {
  ;(await import('./tools/settings.mjs')).packSettings()
  const config = getDefaultConfig(__dirname)
  config.resolver.assetExts.push('wasm')
  const ours = __dirname.replace(/[\\/^$.*+?()[\]{}|-]/g, '\\$&')
  config.resolver.blockList = [new RegExp(`^${ours}/(backend|journeys|dist|\\.local|test-results)/.*`)]
  const ownSheet = {type: 'sourceFile', filePath: `${__dirname}/src/platform/pages/styleSheet.web.ts`}
  config.resolver.resolveRequest = (context, name, platform) =>
    /react-native-web.dist.exports/.test(context.originModulePath) && /^\.\.?\/(StyleSheet\/)?dom$/.test(name)
      ? ownSheet
      : context.resolveRequest(context, name, platform)
  config.serializer.createModuleIdFactory = (await import('./tools/split.mjs')).numberModules
  config.transformer.getTransformOptions = async () => ({
    transform: {experimentalImportSupport: true, inlineRequires: true},
  })
  return config
})()
