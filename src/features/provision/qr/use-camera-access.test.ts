import { act, renderHook } from '@testing-library/react-native';
import { Linking } from 'react-native';
import { useCameraAccess } from './use-camera-access';

const mockRequest = jest.fn();
let mockPermission: object | null;
jest.mock('expo-camera', () => ({ useCameraPermissions: () => [mockPermission, mockRequest, jest.fn()] }));

async function open(permission: object | null) {
  mockPermission = permission;
  const onRefused = jest.fn();
  const { result } = await renderHook(() => useCameraAccess(onRefused));
  return { onRefused, current: () => result.current };
}

test.each([
  [null, false],
  [{ granted: true }, false],
  [{ granted: false, canAskAgain: true }, true],
])(
  'opens the question only when the permission is known to be missing: %j',
  async (permission, isQuestionOpen) => {
    expect((await open(permission)).current()).toMatchObject({ isQuestionOpen });
  },
);

test('closes the question and calls onRefused when the user denies the permission', async () => {
  const { current, onRefused } = await open({ granted: false, canAskAgain: true });
  mockRequest.mockResolvedValue({ granted: false });
  await act(() => current().allow());
  expect(onRefused).toHaveBeenCalledTimes(1);
  expect(current().isQuestionOpen).toBe(false);
});

test('opens the settings when the phone no longer asks for the permission', async () => {
  const openSettings = jest.spyOn(Linking, 'openSettings').mockResolvedValue();
  const { current, onRefused } = await open({ granted: false, canAskAgain: false });
  await act(() => current().allow());
  expect(openSettings).toHaveBeenCalledTimes(1);
  expect([mockRequest.mock.calls, onRefused.mock.calls]).toEqual([[], []]);
  expect(current().isQuestionOpen).toBe(true);
});
