import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { DeviceEventEmitter } from 'react-native';
import { PortalProvider } from '../modal/portal-provider';
import { useUnsavedChangesWarning } from './use-unsaved-changes-warning';

jest.useFakeTimers();

const mockPreventRemove = jest.fn();
let mockIsFocused = true;
jest.mock('expo-router', () => ({
  useIsFocused: () => mockIsFocused,
  usePreventRemove: (...args: unknown[]) => mockPreventRemove(...args),
}));

const actions = { goBack: jest.fn(), onSaveAndExit: jest.fn() };
function Guarded(props: { isChanged: boolean; skip?: boolean }) {
  useUnsavedChangesWarning({ ...actions, ...props });
  return null;
}
const renderGuard = (props: { isChanged: boolean; skip?: boolean }) =>
  render(
    <PortalProvider>
      <Guarded {...props} />
    </PortalProvider>,
  );
const pressBack = () => act(async () => DeviceEventEmitter.emit('hardwareBackPress'));

test('asks before unsaved changes are lost, by the back button or by navigation', async () => {
  await renderGuard({ isChanged: true });
  await pressBack();
  await fireEvent.press(screen.getByRole('button', { name: 'Discard' }));
  expect(actions.goBack).toHaveBeenCalledTimes(1);
  await act(async () => void jest.advanceTimersByTime(1500));
  expect(screen.queryByTestId('modal-root')).toBeNull();

  const [isArmed, onRemove] = mockPreventRemove.mock.lastCall ?? [];
  expect(isArmed).toBe(true);
  await act(async () => void onRemove());
  await fireEvent.press(screen.getByRole('button', { name: 'Save and Exit' }));
  expect(actions.onSaveAndExit).toHaveBeenCalledTimes(1);
});

test('ignores the back button while another screen is above this one', async () => {
  mockIsFocused = false;
  await renderGuard({ isChanged: true });
  await pressBack();
  expect(screen.queryByTestId('modal-root')).toBeNull();
  mockIsFocused = true;
});

test.each([{ isChanged: false }, { isChanged: true, skip: true }])('does not ask with %p', async (props) => {
  await renderGuard(props);
  await pressBack();
  expect(screen.queryByTestId('modal-root')).toBeNull();
  expect(mockPreventRemove).toHaveBeenLastCalledWith(false, expect.any(Function));
});
