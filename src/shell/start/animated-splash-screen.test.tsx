import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { useFonts } from 'expo-font';
import { hideAsync } from 'expo-splash-screen';
import { Text } from 'react-native';
import { AnimatedSplashScreen } from './animated-splash-screen';

jest.mock('expo-font', () => ({ ...jest.requireActual('expo-font'), useFonts: jest.fn() }));
jest.mock('expo-splash-screen', () => ({ hideAsync: jest.fn(async () => {}) }));

const buildSplash = () => (
  <AnimatedSplashScreen>
    <Text>app</Text>
  </AnimatedSplashScreen>
);

test.each([
  ['have loaded', [true, null]],
  ['have failed to load', [false, new Error('damaged font')]],
] as const)('shows the app when the picture has loaded and the fonts %s', async (_name, fonts) => {
  jest.mocked(useFonts).mockReturnValue([false, null]);
  await render(buildSplash());
  await fireEvent(screen.getByTestId('splash-picture'), 'loadEnd');
  expect(screen.queryByText('app')).toBeNull();

  jest.mocked(useFonts).mockReturnValue([...fonts]);
  await screen.rerender(buildSplash());
  await act(async () => {});
  expect(screen.getByText('app')).toBeTruthy();
  expect(hideAsync).toHaveBeenCalledTimes(1);
});
