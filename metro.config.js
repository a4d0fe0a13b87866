const { withSentryConfig } = require('@sentry/react-native/metro');
const { getDefaultConfig } = require('expo/metro-config');
const { withUniwindConfig } = require('uniwind/metro');
const settings = require('./settings.json');

// Crash reports need neither session replay nor feedback forms.
const config = withSentryConfig(getDefaultConfig(__dirname), {
  includeWebReplay: false,
  includeWebFeedback: false,
});

// The build settings end up inside a compiled module: without them in its name the cache would hand out old ones.
config.cacheVersion = JSON.stringify(Object.values(settings).map(({ env }) => process.env[env]));

module.exports = withUniwindConfig(config, {
  cssEntryFile: './src/global.css',
  dtsFile: './uniwind-types.d.ts',
});
