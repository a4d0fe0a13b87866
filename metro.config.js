const fs = require('node:fs');
const path = require('node:path');
const { withSentryConfig } = require('@sentry/react-native/metro');
const { getConfig } = require('expo/config');
const { getDefaultConfig } = require('expo/metro-config');
const { withUniwindConfig } = require('uniwind/metro');

const ATTRIBUTES = '@sentry/conventions/attributes';

/** Replaces a module of Sentry by its constants. Its 280 KB of descriptions would otherwise be bundled. */
function withoutAttributeTexts(config) {
  const names = Object.entries(require(ATTRIBUTES)).filter(([, value]) => typeof value === 'string');
  const filePath = path.join(__dirname, 'node_modules/.cache/attribute-names.js');
  fs.mkdirSync(path.dirname(filePath), { recursive: true });
  fs.writeFileSync(filePath, `module.exports = ${JSON.stringify(Object.fromEntries(names))};`);

  const { resolveRequest } = config.resolver;
  config.resolver.resolveRequest = (context, name, platform) =>
    name === ATTRIBUTES
      ? { type: 'sourceFile', filePath }
      : (resolveRequest ?? context.resolveRequest)(context, name, platform);
  return config;
}

const config = withSentryConfig(getDefaultConfig(__dirname), {
  includeWebReplay: false,
  includeWebFeedback: false,
});

// The QR code reader for browsers.
config.resolver.assetExts.push('wasm');

// In a build, modules run when they are first used, because most of them aren't needed at the start. Not in
// development, where Expo's error overlay would lose its styles.
config.transformer.getTransformOptions = async (_entries, { dev }) => ({
  transform: { experimentalImportSupport: true, inlineRequires: !dev },
});

// Compiled modules contain the app's configuration, so the cache has to depend on it.
config.cacheVersion = JSON.stringify(getConfig(__dirname, { isPublicConfig: true }).exp);

module.exports = withUniwindConfig(withoutAttributeTexts(config), {
  cssEntryFile: './src/global.css',
  dtsFile: './uniwind-types.d.ts',
});
