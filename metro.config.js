const { getDefaultConfig } = require('expo/metro-config');

module.exports = (async () => {
  (await import('./tools/settings.mjs')).packSettings();
  const config = getDefaultConfig(__dirname);
  config.resolver.assetExts.push('wasm');
  config.resolver.blockList = [/\/(backend|journeys|dist|\.local)\/.*/];
  config.transformer.getTransformOptions = async () => ({
    transform: { experimentalImportSupport: true, inlineRequires: true },
  });
  return config;
})();
