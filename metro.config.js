/**
 * Builds the Metro bundler's configuration from Expo's defaults, once the settings have been
 * packed, and changes which folders are left out and how two modules are resolved.
 */
const {getDefaultConfig} = require('expo/metro-config')

module.exports = (async () => {
  ;(await import('./tools/settings.mjs')).packSettings()
  const config = getDefaultConfig(__dirname)
  // The folder's path goes into a regular expression, where an unescaped dot would match any
  // character and a bracket could break the pattern.
  const ours = __dirname.replace(/[\\/^$.*+?()[\]{}|-]/g, '\\$&')
  config.resolver.blockList = [new RegExp(`^${ours}/(backend|journeys|dist|\\.local|test-results)/.*`)]
  /** Replaces `Text` and `View` by those of `src/platform/phone`, but not inside React Native. */
  config.resolver.resolveRequest = (context, name, platform) => {
    const [, replaced] = /^\.\/Libraries\/(?:Text|Components\/View)\/(Text|View)$/.exec(name) ?? []
    return replaced && /react-native.index\.js$/.test(context.originModulePath)
      ? {type: 'sourceFile', filePath: `${__dirname}/src/platform/phone/${replaced}.tsx`}
      : context.resolveRequest(context, name, platform)
  }
  config.transformer.getTransformOptions = async () => ({
    transform: {experimentalImportSupport: true, inlineRequires: true},
  })
  return config
})()
