import { act, renderHook } from '@testing-library/react-native';
import { FileService } from '@/core/files/file-service';
import { type PictureSource, pickPicture } from '@/core/files/pick-picture';
import type { Size } from '@/core/helpers/fit-into';
import { QueryWrapper } from '@/core/queries/query-client.fixture';
import { uploadDeviceImage } from './upload-device-image';
import { useDeviceImageUpload } from './use-device-image-upload';

jest.mock('@/core/files/pick-picture', () => ({ pickPicture: jest.fn() }));
jest.mock('./upload-device-image', () => ({ uploadDeviceImage: jest.fn() }));
jest.mock('@/ui/feedback/use-toast', () => {
  const toast = { success: jest.fn(), error: jest.fn() };
  return { useToast: () => toast };
});
let mockSource: PictureSource;
jest.mock('@/ui/dialogs/use-app-action-sheet', () => ({
  useAppActionSheet: () => ({ showActionSheet: async () => mockSource }),
}));

const files = new Set<string>();
beforeEach(() => {
  files.clear();
  jest.spyOn(FileService, 'deleteFile').mockImplementation(async (uri) => void files.delete(uri));
});

async function startFlow(source: PictureSource) {
  mockSource = source;
  const options = { deviceId: '7', resolution: { width: 400, height: 300 } };
  const { result, unmount } = await renderHook(() => useDeviceImageUpload(options), {
    wrapper: QueryWrapper,
  });
  const pick = (fileSizeBytes = 5) => {
    files.add(source);
    jest.mocked(pickPicture).mockResolvedValueOnce({ uri: source, width: 8, height: 6, fileSizeBytes });
    return act(() => result.current.handleSendImage());
  };
  const crop = (uri = 'result', width = 400) => {
    files.add(uri);
    const cropped = { uri, width, height: 300, mimeType: 'image/png' };
    return act(async () => result.current.cropScreenProps?.onConfirm(cropped as never));
  };
  return { hook: result, pick, crop, unmount };
}

type Flow = Awaited<ReturnType<typeof startFlow>>;

const endings: [string, (flow: Flow) => Promise<unknown>, string[]][] = [
  ['it is sent', (flow) => act(async () => flow.hook.current.confirmSend()), []],
  ['it is not to be sent', (flow) => act(async () => flow.hook.current.cancelSend()), []],
  ['the page is left', async (flow) => flow.unmount(), []],
  [
    'sending fails',
    (flow) => {
      jest.mocked(uploadDeviceImage).mockRejectedValueOnce({ message: 'no' });
      return act(async () => flow.hook.current.confirmSend());
    },
    ['result'],
  ],
];

describe.each(['album', 'camera'] as const)('of a picture from the %s', (source) => {
  /** What the album has is the user's own. */
  const kept = source === 'album' ? ['album'] : [];

  test.each(endings)('only what is still needed is left when %s', async (_, end, results) => {
    const flow = await startFlow(source);
    await flow.pick();
    await flow.crop();
    expect([...files]).toEqual([...kept, 'result']);
    await end(flow);
    expect([...files]).toEqual([...kept, ...results]);
  });

  test('nothing is left when it is too large, not cropped, or cropped too large', async () => {
    const { hook, pick, crop } = await startFlow(source);
    await pick(5 * 1024 * 1024 + 1);
    expect(hook.current.cropVisible).toBe(false);
    expect([...files]).toEqual(kept);
    await pick();
    await act(async () => hook.current.cropScreenProps?.onCancel());
    expect([...files]).toEqual(kept);
    await pick();
    await crop('result', 4097);
    expect(hook.current.confirmModalVisible).toBe(false);
    expect([...files]).toEqual(kept);
  });

  test('nothing is left of a flow that a newer one has overtaken', async () => {
    const { hook, pick, crop } = await startFlow(source);
    await pick();
    jest.mocked(pickPicture).mockResolvedValueOnce(null);
    await act(() => hook.current.handleSendImage());
    await crop();
    expect(hook.current.confirmModalVisible).toBe(false);
    expect([...files]).toEqual(kept);
  });
});

test('the crop frame has the resolution that arrived while the picture was chosen, and keeps it', async () => {
  mockSource = 'album';
  const picked = { uri: 'album', width: 8, height: 6, fileSizeBytes: 5 };
  jest.mocked(pickPicture).mockResolvedValueOnce(picked);
  const refreshResolution = async () => ({ width: 400, height: 300 });
  const { result, rerender } = await renderHook(
    (resolution: Size | null) => useDeviceImageUpload({ deviceId: '7', resolution, refreshResolution }),
    { wrapper: QueryWrapper, initialProps: { width: 900, height: 900 } as Size | null },
  );
  await act(() => result.current.handleSendImage());
  await rerender(null);
  expect(result.current.cropScreenProps).toMatchObject({
    deviceResolution: { width: 400, height: 300 },
    initialPreset: 'device',
  });
});

test('a picture is sent once, however often it is confirmed', async () => {
  const { hook, pick, crop } = await startFlow('camera');
  await pick();
  await crop();
  await act(async () => {
    hook.current.confirmSend();
    hook.current.confirmSend();
  });
  expect(uploadDeviceImage).toHaveBeenCalledTimes(1);
});
