const fs = require('node:fs');
const path = require('node:path');
const { withSentryConfig } = require('@sentry/react-native/metro');
const { getDefaultConfig } = require('expo/metro-config');
const { withUniwindConfig } = require('uniwind/metro');
const settings = require('./settings.json');

const ATTRIBUTES = '@sentry/conventions/attributes';

/** The names of telemetry attributes come with 280 KB of text about them, which the app would carry unread. */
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

// Crash reports need neither session replay nor feedback forms.
const config = withSentryConfig(getDefaultConfig(__dirname), {
  includeWebReplay: false,
  includeWebFeedback: false,
});

// What reads QR codes in the browser.
config.resolver.assetExts.push('wasm');

// A module is evaluated when it's first used, not when another one names it: most of the app isn't needed at the start.
// Not while somebody works on it: Expo's error overlay would stand there without its styles.
config.transformer.getTransformOptions = async (_entries, { dev }) => ({
  transform: { experimentalImportSupport: true, inlineRequires: !dev },
});

// The app's configuration ends up inside a compiled module: without it in its name the cache would hand out an old one.
const appConfig = fs.readFileSync(path.join(__dirname, 'app.config.ts'), 'utf8');
config.cacheVersion = JSON.stringify([appConfig, Object.values(settings).map(({ env }) => process.env[env])]);

module.exports = withUniwindConfig(withoutAttributeTexts(config), {
  cssEntryFile: './src/global.css',
  dtsFile: './uniwind-types.d.ts',
});
