import { act, renderHook } from '@testing-library/react-native';
import { useAppStore } from '@/core/stores/app-store';
import { useSignInForm } from './use-sign-in-form';

let mockIsFocused = true;
jest.mock('expo-router', () => ({ useIsFocused: () => mockIsFocused }));
jest.mock('@/shell/session/use-auth-session', () => ({ useAuthSession: () => ({ status: 'anonymous' }) }));
const mockLogin = jest.fn(async (_credentials: object, _leaving: AbortSignal) => false);
jest.mock('../use-login', () => ({ useLogin: () => ({ isLoading: false, login: mockLogin }) }));

test('gives up a sign-in when the user opens another screen', async () => {
  useAppStore.getState().setRememberedEmail('ada@qel.example');
  const { result, rerender } = await renderHook(useSignInForm);
  await act(async () => result.current.submit());
  const leaving = mockLogin.mock.calls[0]?.[1];
  expect(leaving?.aborted).toBe(false);
  mockIsFocused = false;
  await rerender(undefined);
  expect(leaving?.aborted).toBe(true);
});
