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
])('asks when it is known that the camera is not allowed: %j', async (permission, isQuestionOpen) => {
  expect((await open(permission)).current()).toMatchObject({ isQuestionOpen });
});

test('a refusal in the phone’s own question ends the matter', async () => {
  const { current, onRefused } = await open({ granted: false, canAskAgain: true });
  mockRequest.mockResolvedValue({ granted: false });
  await act(() => current().allow());
  expect(onRefused).toHaveBeenCalledTimes(1);
  expect(current().isQuestionOpen).toBe(false);
});

test('once refused for good, only the settings of the phone can change it', async () => {
  const openSettings = jest.spyOn(Linking, 'openSettings').mockResolvedValue();
  const { current, onRefused } = await open({ granted: false, canAskAgain: false });
  await act(() => current().allow());
  expect(openSettings).toHaveBeenCalledTimes(1);
  expect([mockRequest.mock.calls, onRefused.mock.calls]).toEqual([[], []]);
  expect(current().isQuestionOpen).toBe(true);
});
