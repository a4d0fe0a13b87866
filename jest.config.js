// Packages that Babel has to compile, because they ship only ES modules or TypeScript.
const compiled = [
  '(jest-)?react-native',
  '@react-native(-community)?',
  'expo(nent)?',
  '@expo(nent)?/.*',
  'expo-.*',
  'standard-navigation',
  'uniwind',
  '@sentry/react-native',
];

module.exports = {
  preset: 'jest-expo/android',
  resolver: 'react-native-reanimated/jest/resolver',
  setupFiles: ['react-native-gesture-handler/jestSetup', './jest.setup.js'],
  moduleNameMapper: {
    // Tests use the browser variants, which need no native modules.
    '^@/platform/(.*)$': ['<rootDir>/src/platform/$1.web', '<rootDir>/src/platform/$1'],
    '^@/(.*)$': '<rootDir>/src/$1',
    '^@dev/(.*)$': '<rootDir>/dev/$1',
    '\\.css$': '<rootDir>/jest.empty.js',
  },
  transformIgnorePatterns: [`/node_modules/(?!(${compiled.join('|')}))`],
  testMatch: ['<rootDir>/src/**/*.test.{ts,tsx}', '<rootDir>/dev/**/*.test.{ts,tsx}'],
  cacheDirectory: '<rootDir>/.cache/jest',
  clearMocks: true,
  restoreMocks: true,
  // Without a cache, the first tests also compile React Native and Expo.
  testTimeout: 60_000,
};
