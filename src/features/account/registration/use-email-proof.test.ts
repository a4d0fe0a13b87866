import { act, renderHook } from '@testing-library/react-native';
import { useEmailProof } from './use-email-proof';

jest.mock('expo-router', () => ({ useRouter: jest.fn(), useIsFocused: () => true }));
jest.mock('@/shell/session/use-auth-session', () => ({ useAuthSession: () => ({ status: 'anonymous' }) }));
jest.mock('../data/use-auth-register', () => ({}));
jest.mock('../use-login', () => ({ useLogin: () => ({}) }));
const mockAskUser = jest.fn(async () => true);
jest.mock('@/ui/dialogs/use-question', () => ({ useQuestion: () => mockAskUser }));
const mockCheck = Promise.withResolvers<void>();
jest.mock('../server/private-servers', () => ({
  verifyCurrentPrivateServer: (askAboutHttp: () => Promise<boolean>) => mockCheck.promise.then(askAboutHttp),
}));

const open = () => renderHook(() => useEmailProof({ requestCode: jest.fn(), setPassword: jest.fn() }));

test('asks about a server without https, but not when the user has left the page during the check', async () => {
  const left = await open();
  const current = await open();
  const searches = [left, current].map(({ result }) => result.current.findServer());
  await left.unmount();
  await act(async () => mockCheck.resolve());
  await Promise.all(searches);
  expect(mockAskUser).toHaveBeenCalledTimes(1);
});
