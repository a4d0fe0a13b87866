import { act, renderHook, waitFor } from '@testing-library/react-native';
import { QueryWrapper } from '@/core/queries/query-client.fixture';
import { useAppStore } from '@/core/stores/app-store';
import { listWifiHistory, saveWifiHistory } from '@/features/devices/data/wifi/wifi-history';
import { httpClient, tokenManager } from '@/shell/services/services';
import { useUserInfo } from './use-user-info';

jest.mock('@/shell/services/services', () => ({
  httpClient: { get: jest.fn(), put: jest.fn(), post: jest.fn(), delete: jest.fn() },
  tokenManager: { getUserId: jest.fn() },
}));
const mockLogout = jest.fn();
let mockSessionNumber = 1;
jest.mock('@/shell/session/auth-session', () => ({ getSessionNumber: () => mockSessionNumber }));
jest.mock('@/shell/session/use-auth-session', () => ({ useAuthSession: () => ({ logout: mockLogout }) }));

const http = jest.mocked(httpClient);
const getUserId = jest.mocked(tokenManager.getUserId);

async function renderUser(record?: object) {
  getUserId.mockResolvedValue(record ? 'user 7' : null);
  http.get.mockResolvedValue({ data: record });
  const { result } = await renderHook(useUserInfo, { wrapper: QueryWrapper });
  await waitFor(() => expect(result.current.isLoading).toBe(false));
  return result;
}

it.each([
  ['𠮷田', '𠮷'],
  ['ada', 'A'],
  ['', ''],
  [undefined, 'U'],
])('the name %j has the initial %j', async (username, initial) => {
  const user = await renderUser({ username });
  expect(user.current.avatarFallbackText).toBe(initial);
});

it('sends no requests and rejects all changes while no user is signed in', async () => {
  const user = await renderUser();
  expect(user.current).toMatchObject({ userName: '-', userEmail: '-', avatarFallbackText: 'U' });
  const { updateUsername, updateAvatar, deleteUser } = user.current;
  for (const change of [() => updateUsername('x'), () => updateAvatar('AA', 'image/png'), deleteUser]) {
    await act(() => expect(change()).rejects.toThrow('User not authenticated'));
  }
  expect(mockLogout).not.toHaveBeenCalled();
  expect([http.get, http.put, http.post, http.delete].flatMap(({ mock }) => mock.calls)).toEqual([]);
});

it('uploads a Base64 picture as a file with the given MIME type', async () => {
  const append: jest.SpyInstance = jest.spyOn(FormData.prototype, 'append').mockReturnValue(undefined);
  const { updateAvatar } = (await renderUser({ username: 'ada' })).current;
  await act(() => expect(updateAvatar('AA')).rejects.toThrow('mimeType is required for base64 upload'));
  expect(http.post).not.toHaveBeenCalled();
  await act(() => updateAvatar('AA', 'image/webp'));
  await act(() => updateAvatar('AA', 'picture'));
  expect(append.mock.calls.map(([field, file, name]) => [field, Object(file).type, name])).toEqual([
    ['avatar', 'image/webp', 'avatar.webp'],
    ['avatar', 'picture', 'avatar.jpg'],
  ]);
  expect(http.post.mock.calls[0]?.[0]).toBe('/users/user%207/avatar');
});

it('signs out and deletes the saved data only after the account has been deleted', async () => {
  useAppStore.getState().setRememberedEmail('ada@qel.example');
  const { deleteUser } = (await renderUser({ username: 'ada' })).current;
  await saveWifiHistory({ ssid: 'Office', password: 'secret', securityMode: 2 });
  await saveWifiHistory({ ssid: 'Hall', password: '', securityMode: 0 });
  http.delete.mockRejectedValueOnce({ statusCode: 500, message: 'no' });
  await act(() => expect(deleteUser()).rejects.toMatchObject({ statusCode: 500 }));
  expect(useAppStore.getState().rememberedEmail).toBe('ada@qel.example');
  expect(mockLogout).not.toHaveBeenCalled();
  expect(await listWifiHistory()).toHaveLength(2);
  // The account is already deleted, so a failed sign-out must not make `deleteUser` reject.
  mockLogout.mockRejectedValueOnce(new Error('keychain'));
  await act(deleteUser);
  expect(useAppStore.getState().rememberedEmail).toBe('');
  expect(mockLogout).toHaveBeenCalledWith('accountDeleted');
  expect(await listWifiHistory()).toEqual([]);
});

it('does not sign out a user who has signed in before a late response', async () => {
  const { deleteUser } = (await renderUser({ username: 'ada' })).current;
  http.delete.mockImplementationOnce(async () => {
    mockSessionNumber += 1;
  });
  await act(deleteUser);
  expect(mockLogout).not.toHaveBeenCalled();
});
