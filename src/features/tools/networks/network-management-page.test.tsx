import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { GestureHandlerRootView } from 'react-native-gesture-handler';
import { listWifiHistory, removeWifiHistory } from '@/features/devices/data/wifi/wifi-history';
import { NetworkManagementPage } from './network-management-page';

let mockComeBack: () => void;
jest.mock('expo-router', () => ({
  useRouter: jest.fn(),
  useFocusEffect: (effect: () => () => void) => {
    const { useEffect, useState } = jest.requireActual('react');
    const [visit, setVisit] = useState(0);
    mockComeBack = () => setVisit(visit + 1);
    useEffect(effect, [effect, visit]);
  },
}));
jest.mock('@/features/devices/data/wifi/wifi-history', () => ({
  listWifiHistory: jest.fn(),
  removeWifiHistory: jest.fn(),
}));
const mockToast = { success: jest.fn(), error: jest.fn() };
jest.mock('@/ui/feedback/use-toast', () => ({ useToast: () => mockToast }));

jest.useFakeTimers();

const save = (ssid: string, securityMode: number, band?: number) => ({
  ssid,
  securityMode,
  band,
  password: 's3cret',
  lastUsedAt: 1,
});
const saved = [save('Depot', 2, 0), save('Depot', 0), save('Yard', 12, 2)];

const open = () =>
  render(
    <GestureHandlerRootView>
      <NetworkManagementPage />
    </GestureHandlerRootView>,
  );
const comeBack = () => act(async () => mockComeBack());

/** Presses the topmost button, because the page and its confirmation dialog have buttons with the same name. */
async function press(name: RegExp) {
  const [button] = screen.getAllByRole('button', { name }).reverse();
  if (button) await fireEvent.press(button);
}

beforeEach(() => jest.mocked(listWifiHistory).mockResolvedValue(saved));

test('deletes only one of two networks with the same SSID, and can retry a failed deletion', async () => {
  await open();
  for (const text of ['WPA2 · 2.4G', 'Open (None)', 'Unknown (12) · 2.4G/5G']) screen.getByText(text);
  expect(screen.queryByText(/s3cret/)).toBeNull();
  await fireEvent.press(screen.getByText('Yard'));
  expect(screen.queryByRole('checkbox')).toBeNull();

  await fireEvent(screen.getByText('Open (None)'), 'longPress');
  await press(/Delete \(1\)/);
  screen.getByText(/^Confirm deletion of the selected 1 records/);
  jest.mocked(removeWifiHistory).mockRejectedValueOnce(new Error('keychain locked'));
  await press(/Delete \(1\)/);
  expect(mockToast.error).toHaveBeenCalledWith('Failed to delete networks. Please try again later.');
  await press(/Delete \(1\)/);
  expect(removeWifiHistory).toHaveBeenLastCalledWith([{ ssid: 'Depot', securityMode: 0 }]);
  expect(mockToast.success).toHaveBeenCalledWith('Deleted successfully');
  expect(screen.queryByText('Open (None)')).toBeNull();
  screen.getByText('Depot');
  expect(screen.queryByRole('checkbox')).toBeNull();
});

test('a list that was loading during a deletion does not restore the deleted network', async () => {
  await open();
  await fireEvent(screen.getByText('Yard'), 'longPress');
  let answer = (_: typeof saved) => {};
  jest.mocked(listWifiHistory).mockReturnValueOnce(new Promise((resolve) => (answer = resolve)));
  await comeBack();
  await fireEvent(screen.getByText('Yard'), 'longPress');
  await press(/Delete \(1\)/);
  await press(/Delete \(1\)/);
  await act(async () => answer(saved));
  expect(screen.queryByText('Yard')).toBeNull();
});

test('shows a load error with a retry button, but only while there are no networks to show', async () => {
  jest.mocked(listWifiHistory).mockRejectedValueOnce(new Error('keychain locked'));
  await open();
  screen.getByText(/^Failed to load network records/);
  await press(/Retry/);
  screen.getByText('Yard');
  jest.mocked(listWifiHistory).mockRejectedValueOnce(new Error('keychain locked'));
  await comeBack();
  screen.getByText('Yard');
});
