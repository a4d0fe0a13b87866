import { act, renderHook } from '@testing-library/react-native';
import { BackHandler, DeviceEventEmitter } from 'react-native';
import { useAppActionSheet } from './use-app-action-sheet';

const mockShow = jest.fn();
jest.mock('@expo/react-native-action-sheet', () => ({
  useActionSheet: () => ({ showActionSheetWithOptions: mockShow }),
}));
const mockLight = jest.fn();
jest.mock('../feedback/use-haptic', () => ({ useHaptic: () => ({ light: mockLight }) }));

const options = [
  { label: 'Camera', value: 'camera' },
  { label: 'Delete', value: 'delete', destructive: true },
  { label: 'Erase', value: 'erase', destructive: true },
];

/** Shows the sheet and presses the entry at `index`. */
async function pick(index: number | undefined, request: { showCancel?: boolean; cancelText?: string } = {}) {
  const { result } = await renderHook(useAppActionSheet);
  const answer = result.current.showActionSheet({ options, ...request });
  const [shown, onPress] = mockShow.mock.lastCall;
  await act(async () => onPress(index));
  return { answer: await answer, shown };
}

test('resolves with the chosen value and vibrates', async () => {
  const { answer, shown } = await pick(1);
  expect(answer).toBe('delete');
  expect(mockLight).toHaveBeenCalledTimes(1);
  expect(shown).toMatchObject({
    options: ['Camera', 'Delete', 'Erase', 'Cancel'],
    cancelButtonIndex: 3,
    destructiveButtonIndex: 1,
  });
});

test('resolves a second request with null while the sheet is open, as after a double press', async () => {
  const { result } = await renderHook(useAppActionSheet);
  const first = result.current.showActionSheet({ options });
  await expect(result.current.showActionSheet({ options })).resolves.toBeNull();
  const [, onPress] = mockShow.mock.lastCall;
  await act(async () => onPress(0));
  await expect(first).resolves.toBe('camera');
});

test('resolves with null and does not vibrate when cancelled, even without a cancel entry', async () => {
  expect((await pick(3)).answer).toBeNull();
  expect((await pick(undefined)).answer).toBeNull();
  const { answer, shown } = await pick(3, { showCancel: false });
  expect(answer).toBeNull();
  expect(shown.options).toHaveLength(3);
  // Without this index the sheet ignores the back button and a tap outside.
  expect(shown.cancelButtonIndex).toBe(3);
  expect(mockLight).not.toHaveBeenCalled();
});

test('the back button does not reach the page below while the sheet is open', async () => {
  const leavePage = jest.fn(() => true);
  BackHandler.addEventListener('hardwareBackPress', leavePage);
  const pressBack = () => DeviceEventEmitter.emit('hardwareBackPress');
  const { result } = await renderHook(useAppActionSheet);
  const answer = result.current.showActionSheet({ options });
  pressBack();
  expect(leavePage).not.toHaveBeenCalled();
  const [, onPress] = mockShow.mock.lastCall;
  await act(async () => onPress(3));
  await answer;
  pressBack();
  expect(leavePage).toHaveBeenCalledTimes(1);
});
