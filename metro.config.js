const {getDefaultConfig} = require('expo/metro-config')

module.exports = (async () => {
  ;(await import('./tools/settings.mjs')).packSettings()
  const config = getDefaultConfig(__dirname)
  const ours = __dirname.replace(/[\\/^$.*+?()[\]{}|-]/g, '\\$&')
  config.resolver.blockList = [new RegExp(`^${ours}/(backend|journeys|dist|\\.local|test-results)/.*`)]
  /** Replaces `Text` by one that ignores the phone's own text size. */
  config.resolver.resolveRequest = (context, name, platform) =>
    name === './Libraries/Text/Text' && /react-native.index\.js$/.test(context.originModulePath)
      ? {type: 'sourceFile', filePath: `${__dirname}/src/platform/phone/Text.tsx`}
      : context.resolveRequest(context, name, platform)
  config.transformer.getTransformOptions = async () => ({
    transform: {experimentalImportSupport: true, inlineRequires: true},
  })
  return config
})()
