// Packages that ship modern modules only, besides the usual React Native and Expo names.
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
    // Tests stand on the browser side of each outside facility: it needs no phone.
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
  // The first run on a machine compiles React Native and Expo inside the tests.
  testTimeout: 60_000,
};
