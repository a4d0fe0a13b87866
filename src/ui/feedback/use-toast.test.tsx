import { act, renderHook, screen } from '@testing-library/react-native';
import { notificationAsync } from 'expo-haptics';
import { UIKitProvider } from '../kit/ui-kit-provider';
import { useToast } from './use-toast';

jest.mock('expo-haptics', () => ({
  ...jest.requireActual('expo-haptics'),
  notificationAsync: jest.fn().mockResolvedValue(undefined),
}));

beforeEach(() => {
  jest.useFakeTimers();
  jest.mocked(notificationAsync).mockResolvedValue(undefined);
});
afterEach(() => jest.useRealTimers());

async function renderToasts() {
  const { result } = await renderHook(useToast, { wrapper: UIKitProvider });
  return result.current;
}

const pass = (milliseconds: number) => act(() => jest.advanceTimersByTime(milliseconds));

describe('useToast', () => {
  it.each([
    ['success', 'success'],
    ['info', 'success'],
    ['warning', 'warning'],
    ['error', 'error'],
  ] as const)('%s shows its text for five seconds and vibrates for %s', async (kind, vibration) => {
    const toast = await renderToasts();
    await act(() => void toast[kind]('Saved'));
    expect(notificationAsync).toHaveBeenCalledWith(vibration);
    await pass(4999);
    expect(screen.getByText('Saved')).toBeTruthy();
    await pass(1);
    expect(screen.queryByText('Saved')).toBeNull();
  });

  it('shows a separate card for every call', async () => {
    const toast = await renderToasts();
    await act(() => {
      toast.error('Refused', 'Update failed');
      toast.error('Refused');
    });
    expect(screen.getAllByText('Refused')).toHaveLength(2);
    expect(screen.getByRole('alert')).toHaveTextContent('Update failed');
  });

  it('keeps only one of several cards with the same text visible, until the last of them has closed', async () => {
    const toast = await renderToasts();
    let last = '';
    await act(() => {
      toast.error('No network');
      toast.error('Refused');
      last = toast.error('No network');
    });
    const [older, newer] = screen.getAllByText('No network');
    expect(older).not.toBeVisible();
    expect(newer).toBeVisible();
    expect(screen.getByText('Refused')).toBeTruthy();
    expect(notificationAsync).toHaveBeenCalledTimes(3);
    await act(() => toast.hide(last));
    await pass(200);
    expect(older).toBeVisible();
    expect(newer).not.toBeOnTheScreen();
  });

  it('keeps a loading toast until it is hidden, without vibrating', async () => {
    const toast = await renderToasts();
    let id = '';
    await act(() => {
      id = toast.loading(undefined, 30000);
    });
    expect(screen.getByText('Loading...')).toBeTruthy();
    await pass(10000);
    await act(() => toast.hide(undefined));
    expect(screen.getByText('Loading...')).toBeTruthy();
    await act(() => toast.hide(id));
    expect(screen.queryByText('Loading...')).toBeNull();
    expect(notificationAsync).not.toHaveBeenCalled();
  });

  it('renders only what `render` returns', async () => {
    const toast = await renderToasts();
    await act(() => void toast.show({ title: 'Title', render: () => null }));
    expect(screen.queryByText('Title')).toBeNull();
  });
});
