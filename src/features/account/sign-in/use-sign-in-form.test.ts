import { act, renderHook } from '@testing-library/react-native';
import { useAppStore } from '@/core/stores/app-store';
import { useSignInForm } from './use-sign-in-form';

let mockPathname = '/login';
jest.mock('expo-router', () => ({
  useIsFocused: () => mockPathname === '/login',
  usePathname: () => mockPathname,
}));
jest.mock('@/shell/session/use-auth-session', () => ({ useAuthSession: () => ({ status: 'anonymous' }) }));
const mockLogin = jest.fn(async (_attempt: { leaving: AbortSignal }) => false);
jest.mock('../use-login', () => ({ useLogin: () => ({ isLoading: false, login: mockLogin }) }));

test('gives up a sign-in when the user opens another screen, except for the diagnostics page', async () => {
  useAppStore.getState().setRememberedEmail('ada@qel.example');
  const { result, rerender } = await renderHook(useSignInForm);
  await act(async () => result.current.submit());
  const leaving = mockLogin.mock.calls[0]?.[0].leaving;
  for (const [pathname, isGivenUp] of [
    ['/diagnostics', false],
    ['/register', true],
  ] as const) {
    mockPathname = pathname;
    await rerender(undefined);
    expect(leaving?.aborted).toBe(isGivenUp);
  }
});
