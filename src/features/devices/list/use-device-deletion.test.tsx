import { act, renderHook } from '@testing-library/react-native';
import { useDeviceDeletion } from './use-device-deletion';

const mockToast = { success: jest.fn(), error: jest.fn() };
jest.mock('@/ui/feedback/use-toast', () => ({ useToast: () => mockToast }));
const mockDeleteDevices = jest.fn();
jest.mock('../data/use-batch-delete-devices', () => ({
  useBatchDeleteDevices: () => ({ deleteDevices: mockDeleteDevices, isDeleting: false }),
}));

/** `remainingKeys` are still selected when the user confirms the deletion. */
async function confirmDeletion(remainingKeys = ['a', 'b', 'c']) {
  const selection = {
    selectedKeys: ['a', 'b', 'c'],
    removeSelectedKeys: jest.fn(),
    exitSelection: jest.fn(),
  };
  const { result, rerender } = await renderHook(useDeviceDeletion, { initialProps: selection });
  await act(async () => result.current.ask());
  await rerender({ ...selection, selectedKeys: remainingKeys });
  await act(() => result.current.confirm());
  return { ...selection, isConfirming: result.current.isConfirming };
}

test('devices that could not be deleted stay selected', async () => {
  mockDeleteDevices.mockResolvedValue({ success: ['a', 'c'], results: { failed: 1 } });
  const { isConfirming, removeSelectedKeys, exitSelection } = await confirmDeletion();
  expect(mockDeleteDevices).toHaveBeenCalledWith(['a', 'b', 'c']);
  expect(mockToast.success).toHaveBeenCalledWith('Deleted successfully');
  expect(mockToast.error).toHaveBeenCalledWith('Device deletion failed');
  expect(removeSelectedKeys).toHaveBeenCalledWith(['a', 'c']);
  expect(exitSelection).not.toHaveBeenCalled();
  expect(isConfirming).toBe(false);
});

test('shows only an error when the response contains no deleted devices', async () => {
  mockDeleteDevices.mockResolvedValue({});
  const { exitSelection } = await confirmDeletion();
  expect(mockToast.success).not.toHaveBeenCalled();
  expect(mockToast.error).toHaveBeenCalledWith('Device deletion failed');
  expect(exitSelection).not.toHaveBeenCalled();
});

test('ends the selection without a request when other users have already deleted all selected devices', async () => {
  const { isConfirming, exitSelection } = await confirmDeletion([]);
  expect(mockDeleteDevices).not.toHaveBeenCalled();
  expect(exitSelection).toHaveBeenCalled();
  expect(isConfirming).toBe(false);
});

test.each([
  ['the request fails', { statusCode: 500, message: 'told already' }, 'Device deletion failed'],
  ['the app throws an error', new Error('Out of memory'), 'Out of memory'],
])('the sheet stays open when %s', async (_, failure, message) => {
  mockDeleteDevices.mockRejectedValue(failure);
  const { isConfirming, removeSelectedKeys, exitSelection } = await confirmDeletion();
  expect(mockToast.error).toHaveBeenCalledWith(message);
  expect(isConfirming).toBe(true);
  expect(removeSelectedKeys).not.toHaveBeenCalled();
  expect(exitSelection).not.toHaveBeenCalled();
});
