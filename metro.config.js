const { withSentryConfig } = require('@sentry/react-native/metro');
const { getDefaultConfig } = require('expo/metro-config');
const { withUniwindConfig } = require('uniwind/metro');

// Crash reports need neither session replay nor feedback forms.
const config = withSentryConfig(getDefaultConfig(__dirname), {
  includeWebReplay: false,
  includeWebFeedback: false,
});

module.exports = withUniwindConfig(config, {
  cssEntryFile: './src/global.css',
  dtsFile: './uniwind-types.d.ts',
});
