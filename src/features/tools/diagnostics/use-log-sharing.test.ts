import { act, renderHook } from '@testing-library/react-native';
import { Logger } from '@/core/log/logger';
import { loggerConfig } from '@/core/log/logger-config';
import { deleteFile, readFileText } from '@/platform/files';
import { canShareFiles, shareFile } from '@/platform/share-file';
import { getAppInfo } from '@/shell/services/app-info';
import { useLogSharing } from './use-log-sharing';

jest.mock('@/platform/share-file', () => ({ canShareFiles: jest.fn(), shareFile: jest.fn() }));
const mockError = jest.fn();
jest.mock('@/ui/feedback/use-toast', () => ({ useToast: () => ({ error: mockError }) }));

async function share() {
  const { result } = await renderHook(() => useLogSharing(getAppInfo()));
  await act(result.current);
}

beforeEach(() => {
  jest.mocked(canShareFiles).mockResolvedValue(true);
  Logger.warn('something to share');
});

test('ignores a second press while the share sheet opens, and writes the app info to the log', async () => {
  const { result } = await renderHook(() => useLogSharing(getAppInfo()));
  await act(() => Promise.all([result.current(), result.current()]));
  expect(shareFile).toHaveBeenCalledTimes(1);
  const { uri = '' } = jest.mocked(shareFile).mock.lastCall?.[0] ?? {};
  expect(uri).toMatch(/-crash-context\.log$/);
  expect(await readFileText(uri)).toMatch(/app info \n.*"appName":"Qel"/);
});

test('shows why the log cannot be shared', async () => {
  jest.mocked(canShareFiles).mockResolvedValueOnce(false);
  await share();
  expect(mockError).toHaveBeenLastCalledWith('Share failed');

  jest.mocked(shareFile).mockRejectedValueOnce(new Error('No room left'));
  await share();
  expect(mockError).toHaveBeenLastCalledWith('No room left', 'Share failed');

  await deleteFile(loggerConfig.getLogFilePath());
  await share();
  expect(mockError).toHaveBeenLastCalledWith('No log file is available to share', 'Share failed');
});
