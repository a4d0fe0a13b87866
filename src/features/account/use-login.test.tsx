import { act, renderHook, screen } from '@testing-library/react-native';
import { authService } from '@/shell/services/services';
import { AppProvider } from '@/shell/start/app-provider';
import { useLogin } from './use-login';

test('shows no technical text when the phone can’t store the credentials', async () => {
  const error = { message: 'Could not encrypt the value for key auth-token' };
  jest.spyOn(authService, 'login').mockResolvedValue({ success: false, error });
  const { result } = await renderHook(useLogin, { wrapper: AppProvider });
  await act(() => result.current.login({ email: 'ada@qel.example', password: 'secret' }));
  expect(screen.getByText('Save failed')).toBeOnTheScreen();
});
