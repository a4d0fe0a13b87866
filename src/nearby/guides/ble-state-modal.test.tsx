import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { GestureHandlerRootView } from 'react-native-gesture-handler';
import type { BleAdapterState } from '@/ble/adapter/ble-state-manager';
import { i18n as mockI18n } from '@/i18n/i18n';
import { resolveBleStateContent as mockContentOf } from './ble-state-content';
import { BleStateModal } from './ble-state-modal';

jest.useFakeTimers();

let mockState: BleAdapterState | null;
const mockGoToSettings = jest.fn();
jest.mock('../use-ble-state', () => ({
  useBleState: () => ({
    bleState: mockState,
    stateContent: mockContentOf(mockState, mockI18n.t),
    goToSettings: mockGoToSettings,
  }),
}));

async function renderAt(first: BleAdapterState | null, ignoreStates?: BleAdapterState[]) {
  mockState = first;
  const modal = () => (
    <GestureHandlerRootView>
      <BleStateModal ignoreStates={ignoreStates} />
    </GestureHandlerRootView>
  );
  const { rerender } = await render(modal());
  return async (next: BleAdapterState | null) => {
    mockState = next;
    await rerender(modal());
  };
}

const title = () => screen.queryByRole('heading')?.props.children;
const settle = () => act(async () => void jest.advanceTimersByTime(1500));

test('opens once for each new state that has a message', async () => {
  const switchTo = await renderAt(null);
  expect(title()).toBeUndefined();
  await switchTo('off');
  expect(title()).toBe('Bluetooth is off');
  await switchTo('on');
  expect(title()).toBeUndefined();
  await switchTo('off');
  expect(title()).toBeUndefined();
  await switchTo('unauthorized');
  expect(title()).toBeDefined();
});

test('the button opens the settings and closes the sheet, which then stays closed', async () => {
  const switchTo = await renderAt('off');
  await fireEvent.press(screen.getByRole('button', { name: 'Go to Settings' }));
  expect(mockGoToSettings).toHaveBeenCalledTimes(1);
  await settle();
  await switchTo('off');
  expect(title()).toBeUndefined();
});

test('shows no settings button for an unsupported phone, and no sheet for an ignored state', async () => {
  const switchTo = await renderAt('unauthorized', ['unauthorized']);
  expect(title()).toBeUndefined();
  await switchTo('unsupported');
  expect(title()).toBeDefined();
  expect(screen.getAllByRole('button')).toHaveLength(1);
});
